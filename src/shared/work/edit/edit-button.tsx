import { Pencil } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { WorkBooking } from '../work-booking';

interface EditButtonProps {
  work: WorkBooking;
  /** Whether the user's plan lets it happen; says so itself when not. */
  allowed?: () => boolean;
}

/** Leads to where services, time and more of a booking are changed. */
export const EditButton = observer(function EditButton({ work, allowed = () => true }: EditButtonProps) {
  return (
    <Button
      look="outlined"
      icon={<Pencil size={18} aria-hidden />}
      disabled={!work.isEditable}
      onClick={() => allowed() && navigator.to(side().links.editBooking?.(work.kind, work.id) ?? '/')}
    >
      {t('edit_booking')}
    </Button>
  );
});

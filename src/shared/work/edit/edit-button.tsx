import { Pencil } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import type { WorkBooking } from '../work-booking';

interface EditButtonProps {
  work: WorkBooking;
  /** Whether the user's plan lets it happen; says so itself when not. */
  allowed?: (() => boolean) | undefined;
}

/** Leads to where services, time and more of a booking are changed. */
export const EditButton = observer(function EditButton({ work, allowed = () => true }: EditButtonProps) {
  const page = side().links.editBooking?.(work.kind, work.id);
  if (!work.isEditable || !page) return null;
  return (
    <button
      type="button"
      aria-label={t('edit_booking')}
      onClick={() => allowed() && navigator.to(page)}
      className="icon-button"
    >
      <Pencil size={20} />
    </button>
  );
});

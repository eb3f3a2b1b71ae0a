import { Download, Pencil } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { openInvoice } from '#/shared/booking/invoice';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import type { WorkBooking } from './work-booking';

interface WorkActionsProps {
  work: WorkBooking;
  /** Returns whether the user's plan includes editing bookings. If not, it tells the user. */
  mayEdit?: (() => boolean) | undefined;
}

/** Buttons to edit a booking and to open its invoice. */
export const WorkActions = observer(function WorkActions({ work, mayEdit = () => true }: WorkActionsProps) {
  const { kind, id, booking } = work;
  if (!booking || booking.bookingStatus === 'pending') return null;
  const edit = () => mayEdit() && navigator.to(side().links.editBooking?.(kind, id) ?? '/');
  return (
    <div className="desktop:gap-2 desktop:py-1 flex">
      <WorkAction icon={<Pencil size={19} aria-hidden />} disabled={!work.isEditable} onClick={edit}>
        {t('edit_booking')}
      </WorkAction>
      {(kind !== 'series' || side().role !== 'serviceman') && (
        <WorkAction icon={<Download size={20} aria-hidden />} onClick={() => openInvoice(kind, id)}>
          {t('invoice')}
        </WorkAction>
      )}
    </div>
  );
});

interface WorkActionProps {
  icon: ReactNode;
  disabled?: boolean;
  onClick: () => unknown;
  children: string;
}

/** Button with a label on wide windows, and only an icon in the page's header on phones. */
const WorkAction = observer(function WorkAction({ icon, disabled, onClick, children }: WorkActionProps) {
  if (layout.isDesktop) {
    return (
      <Button small look="outlined" icon={icon} disabled={disabled ?? false} onClick={onClick}>
        {children}
      </Button>
    );
  }
  return (
    <button
      type="button"
      aria-label={children}
      disabled={disabled}
      onClick={onClick}
      className="icon-button disabled:opacity-35"
    >
      {icon}
    </button>
  );
});

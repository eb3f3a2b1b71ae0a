/*
 * Builds the actions that a booking offers straight from its card. Details and invoice are in
 * every menu, while cancelling and booking again are added only if `mayDo` allows them. The kind
 * is derived from the booking itself, and the permissions, the invoice and the cancelling all use
 * that same value.
 */
import { CircleX, Eye, FileText, RotateCcw } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { openInvoice } from '#/shared/booking/invoice';
import { navigator } from '#/ui/navigator';
import { MenuButton } from '#/ui/panels/menu';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { askToCancel } from './ask-to-cancel';
import { bookingPage } from './booking-page';
import { mayDo } from './may-do';
import { ServiceBookingController } from './service-booking-controller';

/** Menu on a booking's card in the list. */
export const BookingMenu = observer(function BookingMenu({ booking }: { booking: BookingDetailsContent }) {
  const { id, readableId = '', bookingStatus, isRepeated } = booking;
  // Without a status there is no menu at all, not even the entries that need no permission.
  if (!bookingStatus) return null;
  // A list entry counts either as a whole series or as a regular booking; the kind `occurrence`,
  // for a single date of a series, does not arise here.
  const kind = isRepeated ? 'series' : 'regular';
  const may = mayDo(booking, kind);
  return (
    <MenuButton
      label={`${t('booking')} #${digits(readableId)}`}
      actions={[
        {
          label: t('booking_details'),
          icon: <Eye size={20} aria-hidden />,
          onClick: () => navigator.to(bookingPage(booking)),
        },
        {
          label: t('download_invoice'),
          icon: <FileText size={20} aria-hidden />,
          onClick: () => openInvoice(kind, id),
        },
        ...(may.cancel
          ? [
              {
                label: t('cancel_booking'),
                icon: <CircleX size={20} aria-hidden />,
                danger: true,
                onClick: () => askToCancel(kind, booking),
              },
            ]
          : []),
        ...(may.rebookFromList
          ? [
              {
                label: t('rebook'),
                icon: <RotateCcw size={20} aria-hidden />,
                // The controller is looked up only on the tap. It may first ask the customer, as
                // when the cart holds another kind of service.
                onClick: () => find(ServiceBookingController).checkCartSubcategory(booking),
              },
            ]
          : []),
      ]}
    />
  );
});

import { Images } from '#/customer/images';
import { orSayWhy } from '#/shared/api/ask';
import { changeOnYes } from '#/shared/api/change-on-yes';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { cancelDateQuestion } from '#/shared/booking/cancel-date';
import { askForBooking, type BookingKind } from '#/shared/booking/shown-booking';
import { behindLoader } from '#/ui/panels/behind-loader';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { BookingDetailsController } from './booking-details-controller';
import { refundText } from './what-now';

const consequences = {
  regular: 'your_order_will_be_cancel',
  series: 'once_cancel_full_booking',
  occurrence: 'once_you_cancel_the_request',
} as const;

/**
 * Returns the question whether to cancel. It names the booking, because the dialog may appear above a list.
 */
function questionAbout(kind: BookingKind, booking: BookingDetailsContent) {
  if (kind === 'occurrence') return cancelDateQuestion(booking);
  const id = digits(booking.readableId ?? '');
  return t(kind === 'series' ? 'are_you_sure_to_cancel_this_full_booking' : 'cancel_booking_of_number', {
    id,
  });
}

/** Asks whether to cancel a booking, and says what is refunded. */
export async function askToCancel(kind: BookingKind, known: BookingDetailsContent, onYes?: () => unknown) {
  const { id = '' } = known;
  const controller = find(BookingDetailsController);
  // A booking from a list comes without its payments, so load it to know what is refunded.
  const booking = known.bookingPartialPayments
    ? known
    : await orSayWhy(behindLoader(askForBooking(kind, id)));
  if (!booking) return false;
  const refund = refundText(booking, 'cancel_refunds');
  return changeOnYes({
    picture: Images.warning,
    title: questionAbout(kind, booking),
    description: [refund, t(consequences[kind])].filter(Boolean).join(' '),
    yes: t('yes_cancel'),
    no: t('not_now'),
    danger: true,
    run() {
      onYes?.();
      return kind === 'occurrence' ? controller.subBookingCancel(id) : controller.bookingCancel(id);
    },
  });
}

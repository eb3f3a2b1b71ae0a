import { Images } from '#/customer/images';
import { Refusal } from '#/shared/api/ask';
import { changeOnYes } from '#/shared/api/change-on-yes';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { askForBooking, type BookingKind } from '#/shared/booking/shown-booking';
import { behindLoader } from '#/ui/behind-loader';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { BookingDetailsController } from './booking-details-controller';
import { refundText } from './what-now';

const questions = {
  regular: ['are_you_sure_to_cancel_your_order', 'your_order_will_be_cancel'],
  series: ['are_you_sure_to_cancel_this_full_booking', 'once_cancel_full_booking'],
  occurrence: ['are_you_sure_to_cancel_this_booking', 'once_you_cancel_the_request'],
} as const;

/** Cancels a booking once the customer has said yes, knowing what becomes of the money. */
export async function askToCancel(kind: BookingKind, known: BookingDetailsContent, onYes?: () => unknown) {
  const { id = '' } = known;
  const controller = find(BookingDetailsController);
  const [title, description] = questions[kind];
  // Lists don't say what is paid of a booking.
  const booking = known.bookingPartialPayments ? known : await behindLoader(askForBooking(kind, id));
  if (booking instanceof Refusal) {
    booking.tell();
    return false;
  }
  const refund = refundText(booking, 'cancel_refunds');
  return changeOnYes({
    picture: Images.warning,
    title: t(title),
    description: [refund, t(description)].filter(Boolean).join(' '),
    yes: t('yes_cancel'),
    no: t('not_now'),
    danger: true,
    run() {
      onYes?.();
      return kind === 'occurrence' ? controller.subBookingCancel(id) : controller.bookingCancel(id);
    },
  });
}

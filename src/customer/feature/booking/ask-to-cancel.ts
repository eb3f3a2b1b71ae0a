import { Images } from '#/customer/images';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { confirm } from '#/ui/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { BookingDetailsController } from './booking-details-controller';

const questions = {
  regular: ['are_you_sure_to_cancel_your_order', 'your_order_will_be_cancel'],
  series: ['are_you_sure_to_cancel_this_full_booking', 'once_cancel_full_booking'],
  occurrence: ['are_you_sure_to_cancel_this_booking', 'once_you_cancel_the_request'],
} as const;

/** Cancels a booking once the customer has said yes. */
export function askToCancel(kind: BookingKind, id = '') {
  const controller = find(BookingDetailsController);
  const [title, description] = questions[kind];
  return confirm({
    picture: Images.warning,
    title: t(title),
    description: t(description),
    yes: t('yes_cancel'),
    no: t('not_now'),
    danger: true,
    run: () => (kind === 'occurrence' ? controller.subBookingCancel(id) : controller.bookingCancel(id)),
  });
}

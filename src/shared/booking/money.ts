import { poisha } from '#/shared/money/poisha';

import type { BookingDetailsContent } from './booking-model';

type Priced = Pick<BookingDetailsContent, 'totalBookingAmount' | 'bookingPartialPayments'>;

/** What an unpaid booking, or one date of a series, still costs after the part payments. */
export function dueOf({ totalBookingAmount, bookingPartialPayments = [] }: Priced) {
  const paid = bookingPartialPayments.reduce((sum, { paidAmount }) => sum + poisha(paidAmount), 0);
  return Math.max(0, poisha(totalBookingAmount) - paid) / 100;
}

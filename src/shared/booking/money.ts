import type { BookingDetailsContent } from './booking-model';

type Priced = Pick<BookingDetailsContent, 'totalBookingAmount' | 'bookingPartialPayments'>;

/** In the smallest unit, since sums of fractions go astray. */
const cents = (amount = 0) => Math.round(amount * 100);

/** What an unpaid booking, or one date of a series, still costs after the part payments. */
export function dueOf({ totalBookingAmount, bookingPartialPayments = [] }: Priced) {
  const paid = bookingPartialPayments.reduce((sum, { paidAmount }) => sum + cents(paidAmount), 0);
  return Math.max(0, cents(totalBookingAmount) - paid) / 100;
}

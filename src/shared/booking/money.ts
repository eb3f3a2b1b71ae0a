import { poisha } from '#/shared/money/poisha';

import type { BookingDetailsContent, PartialPayment } from './booking-model';

type Priced = Pick<BookingDetailsContent, 'totalBookingAmount' | 'bookingPartialPayments'>;
type Paid = Priced &
  Pick<BookingDetailsContent, 'additionalCharge' | 'paymentMethod' | 'isPaid' | 'bookingStatus'>;

const cash = 'cash_after_service';

const sumOf = (payments: readonly PartialPayment[]) =>
  payments.reduce((sum, { paidAmount }) => sum + poisha(paidAmount), 0);

/** What an unpaid booking, or one date of a series, still costs after the part payments. */
export const dueOf = ({ totalBookingAmount, bookingPartialPayments = [] }: Priced) =>
  Math.max(0, poisha(totalBookingAmount) - sumOf(bookingPartialPayments)) / 100;

/** What is paid by the booking's own way of paying: all that the wallet didn't pay. */
export const ownPartOf = ({ totalBookingAmount, bookingPartialPayments = [] }: Priced) =>
  dueOf({
    totalBookingAmount,
    bookingPartialPayments: bookingPartialPayments.filter(({ paidWith }) => paidWith === 'wallet'),
  });

/**
 * What was paid before the work is done, and what that leaves: money to come, money that has come in cash since, or, below
 * zero, money to give back.
 */
export function paymentsOf(booking: Paid) {
  const { bookingPartialPayments: parts = [], paymentMethod, isPaid, bookingStatus } = booking;
  const total = poisha(booking.totalBookingAmount);
  // Wallet and gateways are paid when the booking is placed, before anything can be added to it.
  const isPrepaid = paymentMethod !== cash && (paymentMethod !== 'offline_payment' || isPaid === true);
  const paid = parts.length > 0 ? sumOf(parts) : isPrepaid ? total - poisha(booking.additionalCharge) : 0;
  const rest = paid === 0 || bookingStatus === 'canceled' ? 0 : total - paid;
  return {
    parts,
    paid: paid / 100,
    refund: Math.min(0, rest) / 100,
    rest: Math.max(0, rest) / 100,
    /** The work is done: who did it has taken the rest in cash. */
    isRestPaid: bookingStatus === 'completed',
  };
}

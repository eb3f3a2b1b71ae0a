import { sumOf } from '#/shared/money/poisha';

import type { BookingDetailsContent, PartialPayment, RepeatBooking } from './booking-model';

type Priced = Pick<BookingDetailsContent, 'totalBookingAmount' | 'bookingPartialPayments'>;
type TransferInfo = Pick<
  BookingDetailsContent,
  'bookingOfflinePayment' | 'offlinePaymentId' | 'offlinePaymentDeniedNote'
>;
type Paid = Priced &
  TransferInfo &
  Pick<BookingDetailsContent, 'additionalCharge' | 'paymentMethod' | 'isPaid' | 'bookingStatus'>;

const cash = 'cash_after_service';
const transfer = 'offline_payment';

const paidBy = (payments: readonly PartialPayment[]) =>
  sumOf(...payments.map(({ paidAmount }) => paidAmount));

/** What an unpaid booking, or one date of a series, still costs after the part payments. */
export const dueOf = ({ totalBookingAmount, bookingPartialPayments = [] }: Priced) =>
  Math.max(0, sumOf(totalBookingAmount, -paidBy(bookingPartialPayments)));

/** What was to be paid before anything changed the price. */
const firstDueOf = (booking: Paid) =>
  dueOf({
    ...booking,
    totalBookingAmount: sumOf(booking.totalBookingAmount, -(booking.additionalCharge ?? 0)),
  });

/**
 * Wallet and gateways are paid when the booking is placed, before anything can be added to it. Cash that was taken early may
 * be followed by more; at the end all of it is there.
 */
const isPrepaid = ({ paymentMethod, isPaid, bookingStatus }: Paid) =>
  paymentMethod === cash
    ? isPaid === true && bookingStatus !== 'completed'
    : paymentMethod !== transfer || isPaid === true;

/**
 * What was paid before the work is done, and what that leaves: money to come, money that has come in cash since, or, below
 * zero, money that was given back.
 */
export function paymentsOf(booking: Paid) {
  const { bookingPartialPayments: parts = [], bookingStatus } = booking;
  const total = booking.totalBookingAmount ?? 0;
  const before = isPrepaid(booking) ? sumOf(total, -(booking.additionalCharge ?? 0)) : 0;
  const paid = parts.length > 0 ? paidBy(parts) : before;
  const sent = transferOf(booking);
  const isBegun = parts.length > 0 || sent > 0 || isPrepaid(booking);
  const rest = isBegun && bookingStatus !== 'canceled' ? sumOf(total, -paid, -sent) : 0;
  return {
    parts,
    paid,
    /** On its way by the customer's own transfer. */
    sent,
    refund: sent > 0 ? 0 : Math.min(0, rest),
    /** What is given back once the transfer is found. */
    refundToCome: sent > 0 ? Math.min(0, rest) : 0,
    rest: Math.max(0, rest),
    /** The work is done: who did it has taken the rest in cash. */
    isRestPaid: bookingStatus === 'completed',
  };
}

/** What whoever does the job still takes in cash: all of it, or what was added after it had been paid or transferred. */
export function cashDueOf(booking: Paid) {
  if (booking.isPaid || transferOf(booking) > 0) return paymentsOf(booking).rest;
  return booking.paymentMethod === cash ? dueOf(booking) : 0;
}

/**
 * Whether the customer has said that he transferred the money. Where no proof is wanted its list stays empty. What wasn't
 * found is asked for again.
 */
export const hasToldOfTransfer = (booking: TransferInfo) => {
  const { bookingOfflinePayment: proof, offlinePaymentId, offlinePaymentDeniedNote } = booking;
  return !!proof && (proof.length > 0 || (!!offlinePaymentId && !offlinePaymentDeniedNote));
};

/** What the customer transfers: all that is due, until he tells of it. The price may change after that, what he sent doesn't. */
export const amountToTransfer = (booking: Paid) =>
  hasToldOfTransfer(booking) ? firstDueOf(booking) : dueOf(booking);

/** What an unpaid booking still costs. What was added beside a transfer was taken in cash at the end of the job. */
export const leftOf = (booking: Paid) =>
  booking.bookingStatus === 'completed'
    ? Math.min(dueOf(booking), amountToTransfer(booking))
    : dueOf(booking);

/** What the customer has transferred, as far as nobody has looked for it yet. */
export const transferOf = (booking: Paid) =>
  booking.paymentMethod === transfer &&
  !booking.isPaid &&
  !booking.offlinePaymentDeniedNote &&
  hasToldOfTransfer(booking)
    ? amountToTransfer(booking)
    : 0;

/** Whether the customer is to transfer money, and none was sent or found so far. */
export const awaitsTransfer = (booking: Paid) =>
  booking.paymentMethod === transfer && !booking.isPaid && transferOf(booking) === 0 && dueOf(booking) > 0;

/** What is paid by the booking's own way of paying: all that the wallet didn't pay, and nothing that was added since. */
export function ownPartOf(booking: Paid) {
  const { parts, paid } = paymentsOf(booking);
  if (parts.length === 0 && isPrepaid(booking)) return paid;
  const online = parts.filter(({ paidWith }) => paidWith === 'digital');
  if (online.length > 0) return paidBy(online);
  return dueOf({ ...booking, bookingPartialPayments: parts.filter(({ paidWith }) => paidWith === 'wallet') });
}

/** What whoever did the job has taken in cash at its end. */
export const cashTakenOf = (booking: Paid) =>
  booking.paymentMethod === cash ? ownPartOf(booking) : cashDueOf(booking);

/** Cash that counts as received though the job isn't done. If it is cancelled, the marketplace gives that back. */
export const earlyCashOf = (booking: Paid & Pick<BookingDetailsContent, 'isGuest'>) =>
  booking.paymentMethod === cash && booking.isPaid && !booking.isGuest
    ? sumOf(ownPartOf(booking), paymentsOf(booking).refund)
    : 0;

const totalOf = (dates: readonly RepeatBooking[]) =>
  sumOf(...dates.map(({ totalBookingAmount }) => totalBookingAmount));

/** What the dates of a series have brought so far. One that was paid and then canceled has been given back. */
export function seriesPaymentsOf({ totalBookingAmount, repeats = [] }: BookingDetailsContent) {
  const canceled = repeats.filter(({ bookingStatus }) => bookingStatus === 'canceled');
  const paid = repeats.filter((one) => one.isPaid && !canceled.includes(one));
  const [forPaid, forCanceled] = [totalOf(paid), totalOf(canceled)];
  return {
    paid: { count: paid.length, amount: forPaid },
    canceled: { count: canceled.length, amount: forCanceled },
    due: Math.max(0, sumOf(totalBookingAmount, -forPaid, -forCanceled)),
  };
}

/** What a booking costs. A date that is called off costs nothing, unless the whole series is. */
export const costOf = (booking: BookingDetailsContent) =>
  booking.bookingStatus === 'canceled'
    ? booking.totalBookingAmount
    : sumOf(booking.totalBookingAmount, -seriesPaymentsOf(booking).canceled.amount);

/** Whether all of it is paid: of a series each date is by itself. */
export function isAllPaid(booking: BookingDetailsContent) {
  if (!booking.repeats?.length) return booking.isPaid === true;
  const { paid, due } = seriesPaymentsOf(booking);
  return paid.count > 0 && due === 0;
}

/** What the services cost by themselves, reckoned back from the sum. */
export function servicesAloneOf(booking: BookingDetailsContent) {
  const { totalDiscountAmount, totalCampaignDiscountAmount, totalCouponDiscountAmount } = booking;
  const pro = booking.proBenefitType === 'discount' ? booking.proDiscountAmount : 0;
  const off = [totalDiscountAmount, totalCampaignDiscountAmount, totalCouponDiscountAmount, pro];
  const on = sumOf(booking.extraFee, booking.totalTaxAmount);
  return sumOf(booking.totalBookingAmount, ...off, booking.totalReferralDiscountAmount, -on);
}

/** Something is paid, and something is still to come. */
export function isPartlyPaid(booking: BookingDetailsContent) {
  if (booking.repeats?.length) {
    const { paid, due } = seriesPaymentsOf(booking);
    return paid.amount > 0 && due > 0;
  }
  const { paid, sent, rest } = paymentsOf(booking);
  return paid > 0 && sent + rest > 0;
}

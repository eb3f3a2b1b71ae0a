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

/** Returns what is left to pay of an unpaid booking, after partial payments. */
export const dueOf = ({ totalBookingAmount, bookingPartialPayments = [] }: Priced) =>
  Math.max(0, sumOf(totalBookingAmount, -paidBy(bookingPartialPayments)));

/** Returns the amount due without later price changes (`additionalCharge`). */
const firstDueOf = (booking: Paid) =>
  dueOf({
    ...booking,
    totalBookingAmount: sumOf(booking.totalBookingAmount, -(booking.additionalCharge ?? 0)),
  });

/**
 * Returns whether the customer paid before the end of the job. Cash for a completed job counts as paid at the
 * end.
 */
const isPrepaid = ({ paymentMethod, isPaid, bookingStatus }: Paid) =>
  paymentMethod === cash
    ? isPaid === true && bookingStatus !== 'completed'
    : paymentMethod !== transfer || isPaid === true;

/**
 * Splits the price into what was paid before the end of the job, and the `rest`. If nothing was paid before,
 * the price isn't split, and `rest` is 0.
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
    /** Amount of the customer's money transfer that Morvane's staff hasn't checked yet. */
    sent,
    refund: sent > 0 ? 0 : Math.min(0, rest),
    /** Refund that the customer gets once Morvane's staff has confirmed the money transfer; 0 or negative. */
    refundToCome: sent > 0 ? Math.min(0, rest) : 0,
    rest: Math.max(0, rest),
    /** Whether the `rest` is paid. Customers pay it in cash at the end of the job. */
    isRestPaid: bookingStatus === 'completed',
  };
}

/**
 * Returns the cash to take from the customer. If the original price is already paid or transferred, this is
 * only the price of later additions.
 */
export function cashDueOf(booking: Paid) {
  if (booking.isPaid || transferOf(booking) > 0) return paymentsOf(booking).rest;
  return booking.paymentMethod === cash ? dueOf(booking) : 0;
}

/**
 * Returns whether the customer has reported a money transfer. For a method that needs no proof, choosing it
 * is enough.
 */
export const hasToldOfTransfer = (booking: TransferInfo) => {
  const { bookingOfflinePayment: proof, offlinePaymentId, offlinePaymentDeniedNote } = booking;
  return !!proof && (proof.length > 0 || (!!offlinePaymentId && !offlinePaymentDeniedNote));
};

/**
 * Returns how much the customer has to pay by money transfer. Once the transfer is reported, later changes of
 * the price don't count.
 */
export const amountToTransfer = (booking: Paid) =>
  hasToldOfTransfer(booking) ? firstDueOf(booking) : dueOf(booking);

/**
 * Returns what is left to pay. Price increases after a money transfer are paid in cash at the end of the job.
 */
export const leftOf = (booking: Paid) =>
  booking.bookingStatus === 'completed'
    ? Math.min(dueOf(booking), amountToTransfer(booking))
    : dueOf(booking);

/** Returns the amount of a reported money transfer that Morvane's staff hasn't checked yet, else 0. */
export const transferOf = (booking: Paid) =>
  booking.paymentMethod === transfer &&
  !booking.isPaid &&
  !booking.offlinePaymentDeniedNote &&
  hasToldOfTransfer(booking)
    ? amountToTransfer(booking)
    : 0;

/**
 * Returns whether the customer still has to make a money transfer: none was reported, or Morvane's staff
 * couldn't find it.
 */
export const awaitsTransfer = (booking: Paid) =>
  booking.paymentMethod === transfer && !booking.isPaid && transferOf(booking) === 0 && dueOf(booking) > 0;

/**
 * Returns the part of the price that is paid by the booking's `paymentMethod`. A partial payment from the
 * wallet and price increases after the payment don't count.
 */
export function ownPartOf(booking: Paid) {
  const { parts, paid } = paymentsOf(booking);
  if (parts.length === 0 && isPrepaid(booking)) return paid;
  const online = parts.filter(({ paidWith }) => paidWith === 'digital');
  if (online.length > 0) return paidBy(online);
  return dueOf({ ...booking, bookingPartialPayments: parts.filter(({ paidWith }) => paidWith === 'wallet') });
}

/** Returns how much cash was taken at the end of the job. */
export const cashTakenOf = (booking: Paid) =>
  booking.paymentMethod === cash ? ownPartOf(booking) : cashDueOf(booking);

/** Returns the cash that was received before the end of the job. Morvane refunds it after a cancellation. */
export const earlyCashOf = (booking: Paid & Pick<BookingDetailsContent, 'isGuest'>) =>
  booking.paymentMethod === cash && booking.isPaid && !booking.isGuest
    ? sumOf(ownPartOf(booking), paymentsOf(booking).refund)
    : 0;

const totalOf = (dates: readonly RepeatBooking[]) =>
  sumOf(...dates.map(({ totalBookingAmount }) => totalBookingAmount));

/**
 * Adds up what is paid, cancelled and due in a repeated booking. A cancelled visit is refunded, so it isn't
 * counted as paid.
 */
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

/**
 * Returns the price of a booking. In a repeated booking, cancelled visits don't count, unless the whole
 * booking is cancelled.
 */
export const costOf = (booking: BookingDetailsContent) =>
  booking.bookingStatus === 'canceled'
    ? booking.totalBookingAmount
    : sumOf(booking.totalBookingAmount, -seriesPaymentsOf(booking).canceled.amount);

/** Returns whether everything is paid. In a repeated booking, each visit is paid separately. */
export function isAllPaid(booking: BookingDetailsContent) {
  if (!booking.repeats?.length) return booking.isPaid === true;
  const { paid, due } = seriesPaymentsOf(booking);
  return paid.count > 0 && due === 0;
}

/** Returns the price of the services alone, calculated back from the total. */
export function servicesAloneOf(booking: BookingDetailsContent) {
  const { totalDiscountAmount, totalCampaignDiscountAmount, totalCouponDiscountAmount } = booking;
  const pro = booking.proBenefitType === 'discount' ? booking.proDiscountAmount : 0;
  const off = [totalDiscountAmount, totalCampaignDiscountAmount, totalCouponDiscountAmount, pro];
  const on = sumOf(booking.extraFee, booking.totalTaxAmount);
  return sumOf(booking.totalBookingAmount, ...off, booking.totalReferralDiscountAmount, -on);
}

/** Returns whether a part of the price is paid and another part is still due. */
export function isPartlyPaid(booking: BookingDetailsContent) {
  if (booking.repeats?.length) {
    const { paid, due } = seriesPaymentsOf(booking);
    return paid.amount > 0 && due > 0;
  }
  const { paid, sent, rest } = paymentsOf(booking);
  return paid > 0 && sent + rest > 0;
}

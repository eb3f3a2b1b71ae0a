import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { servicesAloneOf } from '#/shared/booking/money';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { sumOf } from '#/shared/money/poisha';

const figures = [
  'totalBookingAmount',
  'totalDiscountAmount',
  'totalCampaignDiscountAmount',
  'totalCouponDiscountAmount',
  'totalReferralDiscountAmount',
  'totalTaxAmount',
  'extraFee',
] as const;

/** Where all of his dates are over, others may still be to come. */
function statusOf({ bookingStatus, repeats = [] }: BookingDetailsContent) {
  const states = repeats.map((date) => date.bookingStatus);
  const isOver = states.every((status) => status === 'completed' || status === 'canceled');
  return isOver
    ? (states.find((status) => status === 'completed') ?? states[0] ?? bookingStatus)
    : bookingStatus;
}

/** A series as the serviceman has it: of its dates he gets only his own, yet the sums and the status of all. */
export function ofOwnDates(booking: BookingDetailsContent): BookingDetailsContent {
  const { repeats = [], proBenefitType } = booking;
  const sums = Object.fromEntries(figures.map((name) => [name, sumOf(...repeats.map((date) => date[name]))]));
  const own = { ...booking, ...sums, bookingStatus: statusOf(booking) };
  if (proBenefitType !== 'discount') return own;
  // No date says what the customer's plan takes off. It is what the other figures leave.
  const services = sumOf(...repeats.map((date) => BookingHelper.getSubTotalCost(date)));
  return { ...own, proDiscountAmount: sumOf(services, -servicesAloneOf({ ...own, proDiscountAmount: 0 })) };
}

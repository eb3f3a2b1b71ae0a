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

/**
 * Returns the status of a repeated booking for the serviceman. Once all of his own visits are over, the
 * booking counts as over, even if other servicemen still have visits.
 */
function statusOf({ bookingStatus, repeats = [] }: BookingDetailsContent) {
  const states = repeats.map((date) => date.bookingStatus);
  const isOver = states.every((status) => status === 'completed' || status === 'canceled');
  return isOver
    ? (states.find((status) => status === 'completed') ?? states[0] ?? bookingStatus)
    : bookingStatus;
}

/** Replaces the sums and the status of a repeated booking by those of the serviceman's own visits. */
export function ofOwnDates(booking: BookingDetailsContent): BookingDetailsContent {
  const { repeats = [], proBenefitType } = booking;
  const sums = Object.fromEntries(figures.map((name) => [name, sumOf(...repeats.map((date) => date[name]))]));
  const own = { ...booking, ...sums, bookingStatus: statusOf(booking) };
  if (proBenefitType !== 'discount') return own;
  // The server doesn't send the subscription plan's discount for each visit.
  const services = sumOf(...repeats.map((date) => BookingHelper.getSubTotalCost(date)));
  return { ...own, proDiscountAmount: sumOf(services, -servicesAloneOf({ ...own, proDiscountAmount: 0 })) };
}

import { pages } from '#/serviceman/pages';
import type { BookingDetailsContent, BookingStatus } from '#/shared/booking/booking-model';

/** A booking, or one visit of a repeated booking, that the serviceman has to do. */
export interface Job {
  readonly id: string;
  readonly isDate: boolean;
  readonly booking: BookingDetailsContent;
}

/**
 * Returns the serviceman's jobs in a booking: the booking itself or, if it is repeated, each of his visits.
 * Data that a visit lacks comes from the repeated booking.
 */
export function jobsIn(series: BookingDetailsContent, status: BookingStatus | 'all' = 'all'): readonly Job[] {
  const { repeats = [], ...common } = series;
  if (repeats.length === 0) return [{ id: series.id ?? '', isDate: false, booking: series }];
  const { subCategory, isRepeated = true } = series;
  return repeats
    .filter(({ bookingStatus }) => status === 'all' || bookingStatus === status)
    .map((date) => ({
      id: date.id ?? '',
      isDate: true,
      booking: { ...common, ...date, subCategory, isRepeated },
    }));
}

export const jobPage = ({ id, isDate }: Job) =>
  pages.bookingDetails(isDate ? { subBookingId: id } : { bookingId: id });

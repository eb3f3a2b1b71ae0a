import { pages } from '#/serviceman/pages';
import type { BookingDetailsContent, BookingStatus } from '#/shared/booking/booking-model';

/** What a serviceman is sent to do: a booking, or one date of a series. */
export interface Job {
  readonly id: string;
  readonly isDate: boolean;
  readonly booking: BookingDetailsContent;
}

/** A series stands for those of its dates that are his. What a date lacks it has from its series. */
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

import type { RepeatBooking } from './booking-model';

/** The dates of a series: what runs or comes next, what is over, and what is still to come. */
export function groupDates(repeats: readonly RepeatBooking[] = []) {
  const over = repeats.filter(({ bookingStatus = '' }) => ['completed', 'canceled'].includes(bookingStatus));
  const ongoing = repeats.filter(({ bookingStatus }) => bookingStatus === 'ongoing');
  const open = repeats.filter((one) => !over.includes(one) && !ongoing.includes(one));
  const [next, ...later] = open;
  // Where nothing runs, the first date that somebody has taken is the one that counts now.
  const isNext = ongoing.length === 0 && next && next.bookingStatus !== 'pending';
  return { now: isNext ? [next] : ongoing, upcoming: isNext ? later : open, over };
}

import type { RepeatBooking } from './booking-model';

/** Splits the visits of a series into `now` (ongoing, or else next), `over` and `upcoming`. */
export function groupDates(repeats: readonly RepeatBooking[] = []) {
  const over = repeats.filter(({ bookingStatus = '' }) => ['completed', 'canceled'].includes(bookingStatus));
  const ongoing = repeats.filter(({ bookingStatus }) => bookingStatus === 'ongoing');
  const open = repeats.filter((one) => !over.includes(one) && !ongoing.includes(one));
  const [next, ...later] = open;
  // If no visit is ongoing, the next one counts as current, unless nobody has accepted it yet.
  const isNext = ongoing.length === 0 && next && next.bookingStatus !== 'pending';
  return { now: isNext ? [next] : ongoing, upcoming: isNext ? later : open, over };
}

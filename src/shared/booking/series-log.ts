import type { RepeatBooking } from './booking-model';

/**
 * Splits the visits of a repeated booking into `now` (the ongoing visits, or else the next one), `upcoming`
 * and `over`.
 */
export function groupDates(repeats: readonly RepeatBooking[] = []) {
  const over = repeats.filter(({ bookingStatus = '' }) => ['completed', 'canceled'].includes(bookingStatus));
  const ongoing = repeats.filter(({ bookingStatus }) => bookingStatus === 'ongoing');
  const open = repeats.filter((one) => !over.includes(one) && !ongoing.includes(one));
  const [next, ...later] = open;
  // If no visit is ongoing, the next visit counts as current once a provider has accepted it.
  const isNext = ongoing.length === 0 && next && next.bookingStatus !== 'pending';
  return { now: isNext ? [next] : ongoing, upcoming: isNext ? later : open, over };
}

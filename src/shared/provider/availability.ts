import { clock } from '#/platform/clock';
import { addDays } from '#/shared/time/calendar';
import { readTimeOfDay } from '#/shared/time/read';
import { writeDate } from '#/shared/time/write';

import type { ProviderData } from './provider-model';

type Hours = Pick<ProviderData, 'timeSchedule' | 'weekends'>;

const minutesOf = (time: Date) => time.getHours() * 60 + time.getMinutes();

/** Returns whether the provider is open at the time `now`. */
export function isUnderTime({ timeSchedule, weekends = [] }: Hours, now = clock.now) {
  const [start, end] = [readTimeOfDay(timeSchedule?.startTime), readTimeOfDay(timeSchedule?.endTime)];
  if (!start || !end) return false;
  const minutes = minutesOf(now);
  const [isAfterStart, isBeforeEnd] = [minutes > minutesOf(start), minutes < minutesOf(end)];
  // If a provider closes after midnight, the hours after midnight still belong to the day before.
  const isOvernight = minutesOf(end) <= minutesOf(start);
  const day = writeDate(isOvernight && isBeforeEnd ? addDays(now, -1) : now, 'EEEE').toLowerCase();
  const isWithin = isOvernight ? isAfterStart || isBeforeEnd : isAfterStart && isBeforeEnd;
  return isWithin && !weekends.includes(day);
}

/**
 * Returns whether a provider takes no bookings at all now, even during opening hours. Missing values count as
 * available.
 */
export const isUnavailable = ({ serviceAvailability, isActive, nextBookingEligibility }: ProviderData) =>
  serviceAvailability === false || isActive === false || nextBookingEligibility === false;

/*
 * Names the day of a booking's visit relative to today on the device's clock, and gives undefined
 * if there is no readable schedule.
 */
import { daysBetween } from '#/shared/time/calendar';
import { readWallClock } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { t } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { BookingHelper } from './repeat-figures';

/**
 * Starts with Sunday, since `getDay` returns 0 for it.
 */
const weekdays = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;

/** The day on which somebody comes, as people call it: "tomorrow", "Friday", "5 Mar". */
export function visitDay(booking: BookingDetailsContent) {
  const visit = readWallClock(BookingHelper.getRepeatBookingCurrentSchedule(booking));
  if (!visit) return undefined;
  const daysAhead = daysBetween(new Date(), visit);
  return { isOver: daysAhead < 0, name: nameOf(visit, daysAhead) };
}

/**
 * Weekday names cover 2 to 6 days ahead. At 7 the name would be today's own, so a date is shown
 * from there on, as for past days.
 */
function nameOf(day: Date, daysAhead: number) {
  if (daysAhead === 0) return t('today');
  if (daysAhead === 1) return t('tomorrow');
  return daysAhead > 1 && daysAhead < 7 ? t(weekdays[day.getDay() as 0]) : showDay(day, 'd MMM');
}

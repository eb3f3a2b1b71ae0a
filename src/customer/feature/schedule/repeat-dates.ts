import { clock } from '#/platform/clock';
import { addDays, type DateRange, daysBetween, daysList, type Weekday } from '#/shared/time/calendar';

export const weekdayOf = (date: Date) => daysList[(date.getDay() + 1) % 7] as Weekday;

export const repeatBookingTypes = ['daily', 'weekly', 'custom'] as const;
export type RepeatBookingType = (typeof repeatBookingTypes)[number];

/**
 * Days and times of a series: every day of a range, some weekdays in a range or in the coming week, or single
 * dates, each with its own time.
 */
export interface Repetition {
  readonly type: RepeatBookingType;
  readonly range: DateRange | undefined;
  readonly weekdays: readonly Weekday[];
  /** Time of day of the visits, except for those in `dates`, which have their own times. */
  readonly time: Date | undefined;
  readonly dates: readonly Date[];
}

export function atTime(day: Date, time: Date | undefined) {
  const moment = new Date(day);
  moment.setHours(time?.getHours() ?? 0, time?.getMinutes() ?? 0, 0, 0);
  return moment;
}

/** Hours between now and the first time that the app suggests, because providers need some notice. */
const noticeHours = 3;

/** Returns the time that a time picker shows first. */
export function usualTime(now = clock.now) {
  const hour = now.getHours() + noticeHours;
  return atTime(now, new Date(1970, 0, 1, hour > 8 && hour < 20 ? hour : 10));
}

/** Returns `time` on the given day, or a later full hour if `time` is already over. */
export function timeToCome(day: Date, time: Date, now = clock.now) {
  const moment = atTime(day, time);
  if (!isOver(moment, now)) return moment;
  const hour = now.getHours() + noticeHours;
  return atTime(day, new Date(1970, 0, 1, Math.min(hour, 23), hour > 23 ? 59 : 0));
}

const daysOf = ({ start, end }: DateRange) =>
  Array.from({ length: daysBetween(start, end) + 1 }, (_, day) => addDays(start, day));

/** Returns the times of all visits of a repeated booking, the earliest first. */
export function datesOf({ type, range, weekdays, time, dates }: Repetition, now = clock.now): Date[] {
  if (type === 'custom') return dates.toSorted((a, b) => a.getTime() - b.getTime());
  if (type === 'daily') return range ? daysOf(range).map((day) => atTime(day, time)) : [];
  // Leave out today if the chosen time is already over.
  const isTooLate = (day: Date) => time !== undefined && isOver(atTime(day, time), now);
  const first = isTooLate(now) ? 1 : 0;
  return daysOf(range ?? { start: addDays(now, first), end: addDays(now, first + 6) })
    .filter((day) => weekdays.includes(weekdayOf(day)) && !isTooLate(day))
    .map((day) => atTime(day, time));
}

/** Whether a time is over. The current minute isn't over yet, so it can still be chosen. */
export const isOver = (moment: Date, now = clock.now) => moment.getTime() < new Date(now).setSeconds(0, 0);

/*
 * Turns the server's date strings into local dates and writes dates as texts for the customer's
 * app. It adds its own formats to the shared `dateTexts`, and those that show a time go through
 * `withTime`, which follows the configured clock.
 */
import { daysBetween, rangeOf } from '#/shared/time/calendar';
import { dateTexts } from '#/shared/time/date-texts';
import { readTimeOfDay, readWallClock } from '#/shared/time/read';

import { configuration } from './configuration';

/**
 * `timeFormat` is a function because this runs when the module loads, perhaps before the
 * configuration has come; a plain value would stay as it was then.
 */
const texts = dateTexts({
  timeFormat: () => configuration().timeFormat,
  dateBeforeTime: 'd MMM, y, ',
  range: { format: 'dd / MM / yy', between: '   -   ' },
});

interface TimeOfDay {
  readonly hour: number;
  readonly minute: number;
}

export const DateConverter = {
  ...texts,

  isoStringToLocalDate: readWallClock,
  isoStringToLocalDateOnly: (text: string | undefined) => texts.write(readWallClock(text), 'dd MMM yyyy'),
  dateTimeStringToDate: readWallClock,
  stringToLocalDateOnly: (text: string | undefined) => texts.write(readWallClock(text), 'dd MMM, yyyy'),
  convertTimeToDateTime: readTimeOfDay,
  convertStringDateTimeToTime: (text: string | undefined) => texts.withTime(readTimeOfDay(text)),

  /** Like `dateMonthYearTime`, a little tighter; it follows the configured clock too. */
  dateMonthYearTimeTwentyFourFormat: (date: Date | undefined) => texts.withTime(date, 'd MMM,y '),
  dateToWeek: (date: Date | undefined) => texts.write(date, 'EEEE'),
  formatDate: (date: Date | undefined) => texts.write(date, 'yyyy-MM-dd hh:mm:ss a'),

  /** 0 for today and 1 for yesterday, whatever the hour. */
  countDays: (date: Date) => daysBetween(date, new Date()),
  convertDateTimeListToDateTimeRange: rangeOf,
  // Takes the day from one value and the time from the other, in local time: 5 March 2025,
  // 09:30:20 with 14:15 gives 5 March 2025, 14:15:00. The first value's own time is dropped.
  combineDateTimeAndTimeOfDay: (date: Date, { hour, minute }: TimeOfDay) =>
    new Date(date.getFullYear(), date.getMonth(), date.getDate(), hour, minute),
  convertDateTimeToTimeOfDay: (date: Date): TimeOfDay => ({
    hour: date.getHours(),
    minute: date.getMinutes(),
  }),
};

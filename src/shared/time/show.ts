import { configuration } from '#/shared/side/side';

import { writeDate } from './write';

// A date that is missing or couldn't be read gives an empty text.

/** A line may end between day and time, but not within one of them. */
const whole = (text: string) => text.replace(/(?<=\d) (?=[A-Z/])|(?<=\/) |(?<=[a-z],?) (?=\d{4})/g, '\u00a0');

/** "5 Mar, 2025" */
export const showDay = (date: Date | undefined, pattern = 'd MMM, y') =>
  date ? whole(writeDate(date, pattern)) : '';

/** "02:15 PM", or "14:15" where the business wants it so; behind a pattern for the day, if one is given. */
export const showTime = (date: Date | undefined, day = '') =>
  showDay(date, day + (configuration().timeFormat === '24' ? 'HH:mm' : 'hh:mm a'));

/** "5 Mar, 2025, 02:15 PM" */
export const showDayAndTime = (date: Date | undefined) => showTime(date, 'd MMM, y, ');

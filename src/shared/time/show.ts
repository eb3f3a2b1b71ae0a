import { configuration } from '#/shared/side/side';

import { writeDate } from './write';

// Functions in this file return an empty text for a missing or unreadable date.

/** Makes the spaces within a date or a time non-breaking, so that a line only breaks between date and time. */
const withFixedSpaces = (text: string) =>
  text.replace(/(?<=\d) (?=[A-Z/])|(?<=\/) |(?<=[a-z],?) (?=\d{4})/g, '\u00a0');

/** Formats a date as "5 Mar, 2025", or by another pattern. */
export const showDay = (date: Date | undefined, pattern = 'd MMM, y') =>
  date ? withFixedSpaces(writeDate(date, pattern)) : '';

/**
 * Returns "02:15 PM", or "14:15" if the server's settings say so. `day` is a pattern for a date before the
 * time.
 */
export const showTime = (date: Date | undefined, day = '') =>
  showDay(date, day + (configuration().timeFormat === '24' ? 'HH:mm' : 'hh:mm a'));

/** Formats a moment as "5 Mar, 2025, 02:15 PM". */
export const showDayAndTime = (date: Date | undefined) => showTime(date, 'd MMM, y, ');

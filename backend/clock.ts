export const minute = 60_000;
export const hour = 60 * minute;
export const day = 24 * hour;

// Bangladesh has kept UTC+6 without summer time since 2010.
const dhaka = 6 * hour;

/** Formats a timestamp as the API does: in UTC with six decimals and "Z". */
export const at = (time: number) => new Date(time).toISOString().replace('Z', '000Z');

/** Formats a timestamp as local time in Dhaka, such as "2025-01-31 14:15:00". */
export const wall = (time: number) => new Date(time + dhaka).toISOString().slice(0, 19).replace('T', ' ');

export const dayOf = (time: number) => wall(time).slice(0, 10);

/** Parses a local time in Dhaka. Returns NaN if it is invalid. */
export const instant = (reading: string) =>
  /^\d{4}-\d{2}-\d{2}([ T]\d{2}:\d{2}(:\d{2})?)?$/.test(reading)
    ? Date.parse(`${reading.replace(' ', 'T')}${reading.length === 10 ? 'T00:00:00' : ''}Z`) - dhaka
    : Number.NaN;

/** Returns the last millisecond of a day in Dhaka. */
export const endOfDay = (time: number) => instant(dayOf(time)) + day - 1;

const weekdays = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;
export type Weekday = (typeof weekdays)[number];

export const weekdayOf = (time: number): Weekday => weekdays[new Date(time + dhaka).getUTCDay()] ?? 'sunday';

/*
 * Checks how server texts become dates and how days are counted and ranged. Dates are compared as
 * written text, so each expected value shows the local clock of the zone that is stubbed at that
 * moment. Each test that depends on the zone therefore sets it before reading or writing.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { addDays, daysBetween, rangeOf } from './calendar';
import { readCrmTime, readInstant, readTimeOfDay, readWallClock } from './read';
import { writeDate, writeWallClock } from './write';

const inZone = (zone: string) => vi.stubEnv('TZ', zone);
afterEach(() => {
  vi.unstubAllEnvs();
});

const show = (date: Date | undefined) => date && writeWallClock(date);

// The offset is subtracted first: 22:30 at +02:00 is 20:30 UTC, thus 02:30 the next day in Dhaka.
// The minutes of -0330 take the sign of the hours, so 00:15:09 becomes 03:45:09 UTC.
test.each([
  // A text, then the results of `readInstant`, `readWallClock` and `readCrmTime`. In New York the last two
  // are the same.
  ['2025-03-05T22:30:00.000000Z', '2025-03-06 04:30:00', '2025-03-05 22:30:00', '2025-03-06 04:30:00'],
  ['2025-03-05 22:30:00', '2025-03-06 04:30:00', '2025-03-05 22:30:00', '2025-03-05 22:30:00'],
  ['2025-03-05T22:30:00+02:00', '2025-03-06 02:30:00', '2025-03-05 22:30:00', '2025-03-06 02:30:00'],
  ['2025-03-05T00:15:09.5-0330', '2025-03-05 09:45:09', '2025-03-05 00:15:09', '2025-03-05 09:45:09'],
  ['2025-03-05', '2025-03-05 06:00:00', '2025-03-05 00:00:00', '2025-03-05 00:00:00'],
  ['0000-00-00 00:00:00', undefined, undefined, undefined],
  ['2025-02-30', undefined, undefined, undefined],
  ['soon', undefined, undefined, undefined],
  [undefined, undefined, undefined, undefined],
])('%s is read as an instant, as written, or on the CRM clock', (text, instant, wallClock, crm) => {
  inZone('Asia/Dhaka');
  expect([readInstant(text), readWallClock(text), readCrmTime(text)].map(show)).toEqual([
    instant,
    wallClock,
    crm,
  ]);
  // `readInstant` is left out here, because its local clock time changes with the device's zone.
  inZone('America/New_York');
  expect([readWallClock(text), readCrmTime(text)].map(show)).toEqual([wallClock, crm]);
});

test.each([
  ['9:05', '09:05'],
  ['21:30:00', '21:30'],
  ['12:15 AM', '00:15'],
  ['01:00 pm', '13:00'],
  ['24:00', undefined],
  ['', undefined],
])('"%s" is a time of day', (text, shown) => {
  const time = readTimeOfDay(text);
  expect(time && writeDate(time, 'HH:mm')).toBe(shown);
});

// London skips an hour on 30 March 2025, so only 8 real hours separate the first two dates, yet
// they count as one day. Adding 48 hours instead of two calendar days would give midnight on 1
// April.
test('days are counted on the calendar, also where one has 23 hours', () => {
  inZone('Europe/London');
  const evening = new Date(2025, 2, 29, 23);
  expect(daysBetween(evening, new Date(2025, 2, 30, 8))).toBe(1);
  expect(daysBetween(evening, new Date(2025, 2, 29, 1))).toBe(0);
  expect(daysBetween(evening, new Date(2025, 2, 22))).toBe(-7);
  expect(show(addDays(evening, 2))).toBe('2025-03-31 23:00:00');
});

test('a range reaches from the earliest date to the latest', () => {
  const [first, middle, last] = [new Date(2025, 1, 1), new Date(2025, 1, 2), new Date(2025, 1, 3)];
  expect(rangeOf([middle, last, first])).toEqual({ start: first, end: last });
  expect(rangeOf([middle])).toEqual({ start: middle, end: middle });
  expect(rangeOf([])).toBeUndefined();
});

/*
 * Checks how `BookingHelper` picks a date from a series and adds up service costs. Repeats are
 * reduced to a status and a schedule, which is all the lookups read.
 */
import { expect, test } from 'vitest';

import { BookingHelper } from './repeat-figures';

const day = (bookingStatus: string, serviceSchedule?: string) => ({ bookingStatus, serviceSchedule });

// Status order decides before list order. In the second row the ongoing day is found first but has
// no schedule, so the search goes on to the pending day, `a`.
test.each([
  ['the accepted day before a completed one', [day('completed', 'a'), day('accepted', 'b')], 'b'],
  [
    'the next status when a day has no schedule',
    [day('ongoing'), day('pending', 'a'), day('canceled', 'b')],
    'a',
  ],
  ['the first of several', [day('pending', 'a'), day('pending', 'b')], 'a'],
  ['its own without repeats', [], 'own'],
])('a booking shows %s', (_, repeats, schedule) => {
  expect(BookingHelper.getRepeatBookingCurrentSchedule({ serviceSchedule: 'own', repeats })).toBe(schedule);
});

test('the next day is the one that runs, else the first accepted', () => {
  const [accepted, ongoing] = [day('accepted'), day('ongoing')];
  const next = (bookingStatus: string, ...repeats: object[]) =>
    BookingHelper.getNextUpcomingRepeatBooking({ bookingStatus, repeats });
  // `toBe` compares identity: the result has to be the very object from `repeats`, not a copy.
  expect(next('accepted', accepted, ongoing)).toBe(ongoing);
  expect(next('accepted', day('completed'), accepted)).toBe(accepted);
  expect(next('pending', accepted)).toBeUndefined();
  expect(next('accepted')).toBeUndefined();
});

test('services add up to the poisha', () => {
  const detail = [
    { serviceCost: 100, quantity: 2 },
    { serviceCost: 5.1 },
    { serviceCost: 0.2 },
    { quantity: 3 },
  ];
  // A missing quantity counts as 1 and a missing cost as 0, so this is 200 + 5.1 + 0.2 + 0.
  expect(BookingHelper.getSubTotalCost({ detail })).toBe(205.3);
});

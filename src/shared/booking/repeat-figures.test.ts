import { expect, test } from 'vitest';

import { BookingHelper } from './repeat-figures';

const day = (bookingStatus: string, serviceSchedule?: string) => ({ bookingStatus, serviceSchedule });

test.each([
  ['the accepted day before a completed one', [day('completed', 'a'), day('accepted', 'b')], 'b'],
  [
    'the next status when a day has no schedule',
    [day('ongoing'), day('pending', 'a'), day('canceled', 'b')],
    'b',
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
  expect(next('accepted', accepted, ongoing)).toBe(ongoing);
  expect(next('accepted', day('completed'), accepted)).toBe(accepted);
  expect(next('pending', accepted)).toBeUndefined();
  expect(next('accepted')).toBeUndefined();
});

test('sums invent no money', () => {
  const booking = {
    detail: [{ serviceCost: 100, quantity: 2 }, { serviceCost: 5 }, { quantity: 3 }],
    repeats: [
      { bookingStatus: 'canceled', isPaid: true, totalBookingAmount: 50 },
      { bookingStatus: 'completed', isPaid: true, totalBookingAmount: 70 },
      { bookingStatus: 'canceled' },
      { bookingStatus: 'pending', totalBookingAmount: 90 },
    ],
  };
  expect(BookingHelper.getSubTotalCost(booking)).toBe(205);
  expect(BookingHelper.getRepeatCanceledBookingCount(booking)).toBe(2);
  expect(BookingHelper.getRepeatPaidBookingCount(booking)).toBe(2);
  expect(BookingHelper.getRepeatBookingCanceledAmount(booking)).toBe(50);
  expect(BookingHelper.getRepeatBookingPaidAmount(booking)).toBe(120);
});

import { expect, test } from 'vitest';

import { dueOf } from './money';

test.each([
  [100, undefined, 100],
  [1234.56, [1000.1, 0.26], 234.2],
  [100, [100], 0],
  [90, [100], 0],
])('of %d with %j paid so far the rest is due', (totalBookingAmount, paid, due) => {
  const bookingPartialPayments = paid?.map((paidAmount) => ({ paidAmount }));
  expect(dueOf({ totalBookingAmount, bookingPartialPayments })).toBe(due);
});

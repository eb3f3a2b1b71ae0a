/*
 * Checks when a pending offer expires, with the clock fixed at ten in the morning in Dhaka.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { startApp } from '#/test-app';

import { effectiveStatus } from './crm-offer-model';

afterEach(() => vi.useRealTimers());

// The third time is midnight of 5 May in Dhaka, so like a bare date it holds all day.
test.each([
  ['2027-05-05', 'pending'],
  ['2027-05-05 00:00:00', 'pending'],
  ['2027-05-04T18:00:00.000000Z', 'pending'],
  ['2027-05-05 09:59:00', 'expired'],
  ['2027-05-04 00:00:00', 'expired'],
])('at ten in the morning of 5 May an offer that holds until %s is %s', async (validUntil, status) => {
  await startApp();
  vi.useFakeTimers({ now: new Date('2027-05-05T10:00:00+06:00'), toFake: ['Date'] });
  expect(effectiveStatus({ validUntil })).toBe(status);
});

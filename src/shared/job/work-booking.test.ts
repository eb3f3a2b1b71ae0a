/*
 * Checks which statuses a booking can move to, when it can be edited, and how `WorkBooking` loads
 * a booking and names it in requests. The two tables pass plain objects to the rule functions. The
 * other tests start an app, pick bookings from its backend's state and load them through the
 * model.
 */
import { expect, test } from 'vitest';

import { providerApp, servicemanApp } from '#/test-app';

import { WorkBooking, workBookingFor } from './work-booking';
import { mayEdit, nextSteps } from './work-rules';

const all = { cancel: true, edit: true };

// The order of the expected steps counts, as `toEqual` compares arrays by position. A paid,
// accepted booking can be cancelled if it is regular, but not if it is an occurrence, even though
// `all` grants the right.
test.each([
  [{ bookingStatus: 'pending' }, 'regular', all, []],
  [{ bookingStatus: 'accepted', isPaid: true }, 'regular', all, ['ongoing', 'completed', 'canceled']],
  [{ bookingStatus: 'accepted', isPaid: true }, 'occurrence', all, ['ongoing', 'completed']],
  [{ bookingStatus: 'accepted' }, 'occurrence', { ...all, cancel: false }, ['ongoing', 'completed']],
  [{ bookingStatus: 'accepted' }, 'series', all, []],
  [{ bookingStatus: 'ongoing' }, 'regular', all, ['completed']],
  [{ bookingStatus: 'completed' }, 'regular', all, []],
] as const)('a booking %o (%s) with %o can become %o', (booking, kind, rights, steps) => {
  expect(nextSteps(booking, kind, rights)).toEqual(steps);
});

// Being paid blocks editing for an ongoing occurrence, but not for an ongoing regular booking. An
// accepted series depends on its next visit: an unpaid one allows editing, and none at all forbids
// it.
test.each([
  [{ bookingStatus: 'accepted' }, 'regular', undefined, true],
  [{ bookingStatus: 'ongoing', isPaid: true }, 'regular', undefined, true],
  [{ bookingStatus: 'ongoing', isPaid: true }, 'occurrence', undefined, false],
  [{ bookingStatus: 'completed' }, 'regular', undefined, false],
  [{ bookingStatus: 'accepted', bookingPartialPayments: [{}] }, 'regular', undefined, false],
  [
    { bookingStatus: 'accepted', isGuest: true, paymentMethod: 'wallet_payment' },
    'regular',
    undefined,
    false,
  ],
  [
    { bookingStatus: 'accepted', isGuest: true, paymentMethod: 'cash_after_service' },
    'regular',
    undefined,
    true,
  ],
  [{ bookingStatus: 'accepted' }, 'series', { isPaid: false }, true],
  [{ bookingStatus: 'accepted' }, 'series', undefined, false],
] as const)('a booking %o (%s, next %o) can be edited: %s', (booking, kind, next, expected) => {
  expect(mayEdit(booking, kind, all, next)).toBe(expected);
});

test.each([
  ['provider', providerApp],
  ['serviceman', servicemanApp],
])("a date of a series goes out with its series, on the %s's side", async (_, start) => {
  const { backend } = await start({});
  const series = backend.state.bookings.all((one) => one.repeat !== null)[0];
  const date = backend.state.bookings.all(
    (one) => one.series_id === series?.id && one.booking_status === 'accepted',
  )[0];
  const [whole, single] = [
    new WorkBooking('series', series?.id ?? ''),
    new WorkBooking('occurrence', date?.id ?? ''),
  ];
  // Both must be loaded before `ids` is read: until then, `zoneId` is an empty string, and so is
  // the visit's `bookingId`.
  await Promise.all([whole.load(), single.load()]);
  const zoneId = series?.zone_id;
  expect(whole.ids).toEqual({ bookingId: series?.id, occurrenceId: null, zoneId });
  expect(single.ids).toEqual({ bookingId: series?.id, occurrenceId: date?.id, zoneId });
});

test('a date of a series is found by those who take it for any booking', async () => {
  const { backend } = await providerApp();
  const date = backend.state.bookings.first((one) => one.series_id !== null);
  // With only `bookingId` given, the work starts out as "regular". Loading has to correct the
  // kind, or `occurrenceId` would stay null and requests would name the visit as a whole booking.
  const work = workBookingFor({ bookingId: date?.id });
  await work?.load();
  expect(work?.kind).toBe('occurrence');
  expect(work?.ids.occurrenceId).toBe(date?.id);
});

test('who waits for a booking gets it, also when it is asked for again meanwhile', async () => {
  const { backend } = await providerApp();
  const { id = '' } = backend.state.bookings.first((one) => one.series_id !== null) ?? {};
  const work = new WorkBooking('occurrence', id);
  // The second call begins while the first is still running. `toBe` requires both to get the very
  // same object, not just equal content.
  const [first, second] = await Promise.all([work.load(), work.load()]);
  expect(first?.id).toBe(id);
  expect(second).toBe(first);
});

/*
 * Checks the table of what a customer may do with a booking, for statuses, kinds and owners. The
 * first test runs each row as a signed-in customer and turns the permissions into a string of
 * names; the second covers a visitor who isn't signed in.
 */
import { expect, test } from 'vitest';

import { preferences } from '#/platform/preferences';
import type { BookingStatus } from '#/shared/booking/booking-model';
import type { BookingKind } from '#/shared/booking/shown-booking';
import { guestIdKey } from '#/shared/session/guest-id';
import { morvaneSession } from '#/shared/session/session';
import { customerApp } from '#/test-app';

import { mayDo } from './may-do';

// The last column lists the permitted steps in the order in which `mayDo` returns them, so
// reordering its keys breaks rows. Rows without `chat` also rely on a window that isn't desktop
// wide, since `chat` is open there for any status.
test.each<[BookingStatus, BookingKind, string]>([
  ['pending', 'regular', 'cancel'],
  ['pending', 'series', 'cancel'],
  ['accepted', 'regular', 'chat handOverCode'],
  ['accepted', 'occurrence', 'cancel chat handOverCode'],
  ['ongoing', 'occurrence', 'chat handOverCode'],
  ['completed', 'regular', 'rebook rebookFromList review'],
  ['completed', 'series', 'rebook review'],
  ['completed', 'occurrence', ''],
  ['canceled', 'regular', 'rebookFromList'],
  ['canceled', 'series', ''],
])('with what is %s, a %s booking, the customer may: %s', async (bookingStatus, kind, steps) => {
  // Both settings must be on, or no row could contain `rebook` or `handOverCode`.
  const settings = { is_rebooking_feature_enabled: 1, confirm_otp_for_complete_service: 1 };
  await customerApp({ as: 'customer', settings });
  const may = (booking: object) =>
    Object.entries(mayDo({ bookingStatus, ...booking }, kind))
      .filter(([, is]) => is)
      .map(([name]) => name)
      .join(' ');
  // With neither `customerId` nor `isGuest`, the booking counts as the customer's own.
  expect(may({})).toBe(steps);
  expect(may({ isCustomizeBooking: true })).not.toContain('rebook');
  // Needed for the two checks below: as long as the own id is empty, `isOwn` accepts every
  // booking.
  morvaneSession.setUserId('me');
  expect(may({ customerId: 'somebody else' }), 'found by its number').toBe('');
  expect(may({ customerId: '', isGuest: true }), 'a guest’s, found by its number').toBe('');
});

test('only an account’s booking, found by its number, can be changed after signing in', async () => {
  await customerApp();
  preferences.set(guestIdKey, 'this phone');
  const may = (booking: object) => mayDo({ bookingStatus: 'pending', ...booking }, 'regular').signIn;
  // The first has another owner's id and no guest mark, so signing in may help. The second is a
  // guest's, which no sign-in opens.
  expect([may({ customerId: 'an account' }), may({ isGuest: true })]).toEqual([true, false]);
});

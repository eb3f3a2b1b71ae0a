/*
 * Checks that the request list, its counts, the dashboard and the obstacles agree after bookings
 * change. Each test starts its own app and works on the controllers without a screen, so follow
 * takes the part of the screen's hook and reloads the list on booking news. Where a change comes
 * from elsewhere, the test edits the backend's state directly.
 */
import { expect, test, vi } from 'vitest';

import { PvBookingDetailsController } from '#/provider/feature/booking/pv-booking-details-controller';
import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { follow } from '#/shared/news/follow';
import { news } from '#/shared/news/news';
import { providerApp } from '#/test-app';

import { obstacles } from './obstacles';
import { PvBookingRequestController } from './pv-booking-request-controller';

/**
 * Loads list and dashboard before it follows the news, so that a later reload comes from news. The
 * returned ids is a function, because each check needs the list as it is at that moment.
 */
async function withRequests() {
  const app = await providerApp();
  const list = app.find(PvBookingRequestController);
  const dashboard = app.find(PvDashboardController);
  await Promise.all([list.getBookingRequestList(), dashboard.getDashboardData()]);
  follow(['booking'], () => list.getBookingRequestList());
  const ids = () => list.requests.items?.map(({ id = '' }) => id) ?? [];
  return { ...app, list, dashboard, ids, answers: app.find(PvBookingDetailsController) };
}

test('an answered request leaves the list, and all figures follow', async () => {
  const { list, dashboard, ids, answers } = await withRequests();
  const [first = '', second = ''] = ids();
  // Later figures are compared with these as differences, so the test doesn't depend on how many
  // bookings the test data holds.
  const before = { waiting: dashboard.pendingCount, accepted: list.countOf('accepted') ?? 0 };
  // The two figures come from different requests and must agree from the start.
  expect(list.countOf('pending')).toBe(before.waiting);

  expect(await answers.acceptBookingRequest(first)).toBe(true);
  // Checked without waiting: the request must be gone as soon as the answer is accepted, not only
  // after the reload.
  expect(ids(), 'before the fresh list is here').not.toContain(first);
  expect(dashboard.pendingCount).toBe(before.waiting - 1);
  expect(await answers.ignoreBookingRequest(second)).toBe(true);
  // The count of accepted bookings comes only with a reloaded list, so it has to be waited for. It
  // rises by 1 and not 2, since the second request was ignored.
  await vi.waitFor(() => {
    expect(ids()).not.toContain(first);
    expect(ids()).not.toContain(second);
    expect(dashboard.pendingCount).toBe(before.waiting - 2);
    expect(list.countOf('accepted')).toBe(before.accepted + 1);
  });
});

test('what changes while the first list is on its way shows too, and a late answer changes nothing', async () => {
  const { backend, find } = await providerApp();
  const list = find(PvBookingRequestController);
  follow(['booking'], () => list.getBookingRequestList());
  // Keeps the first list's answer back, so that a booking can change while it is still on its way.
  const late = backend.holdNext('/api/v1/provider/booking');
  const first = list.getBookingRequestList();
  const asked = () => backend.requests.some(({ path }) => path === '/api/v1/provider/booking');
  // Goes on only when the held request has reached the backend. Otherwise the reload further down
  // might be the one held.
  await vi.waitFor(() => expect(asked()).toBe(true));
  const waiting = find(PvDashboardController);
  await waiting.getDashboardData();
  const id = waiting.dashboard.value?.bookings?.find((one) => one.bookingStatus === 'pending')?.id ?? '';
  // One pending booking is about to be canceled: of 4 waiting, 3 must be left.
  const left = waiting.pendingCount - 1;
  Object.assign(backend.state.bookings.get(id) ?? {}, { booking_status: 'canceled' });
  // The edit of the backend's state tells the app nothing. This news starts the second load.
  news.tell('booking', { bookingId: id });
  await vi.waitFor(() => expect(list.requests.items).toHaveLength(left));
  // The first answer arrives last. Its call has a lower number than latest, so its counts must be
  // dropped.
  late.release();
  await first;
  expect(list.countOf('pending')).toBe(left);
});

test.each([
  ['that another provider has taken', false],
  ['whose answer was lost', true],
])('a request %s is no success, and nobody taps it twice', async (_, isLost) => {
  const { backend, find, ids, answers } = await withRequests();
  const [id = ''] = ids();
  const own = find(PvUserProfileController).providerInfo?.id;
  // In the lost case the accept call itself fails. In the other case the backend answers it for a
  // booking that is already taken.
  if (isLost) backend.failNext('/api/v1/provider/booking/request-accept/*');
  const other = backend.state.businesses.first((business) => business.id !== own)?.id ?? '';
  // Both cases give the booking to another business, so a reloaded list no longer contains it.
  Object.assign(backend.state.bookings.get(id) ?? {}, { provider_id: other, booking_status: 'accepted' });
  expect(await answers.acceptBookingRequest(id)).toBe(false);
  await vi.waitFor(() => expect(ids()).not.toContain(id));
});

// Each phone number belongs to a test provider in a different state. The first has no obstacle and
// proves that the result can be empty.
test.each([
  ['01711000002', []],
  ['01711000005', ['no_service_is_offered']],
  ['01711000047', ['bookings_are_switched_off']],
  ['01711000050', ['dues_stop_requests']],
])('%s is told what keeps requests away: %j', async (phone, expected) => {
  const { find } = await providerApp({ phone });
  await find(PvDashboardController).getDashboardData();
  find(PvUserProfileController).updateNumberOfTimeShowingDialog();
  expect(obstacles().map(({ text }) => text)).toEqual(expected);
});

// Here the obstacles are read without the call of updateNumberOfTimeShowingDialog that the table
// above makes, and the dues must show already. With digital_payment at 0, the link names support
// instead of payment.
test('where nothing can be paid online, who is over his limit reads so at once, and whom to ask', async () => {
  const { find } = await providerApp({ phone: '01711000050', settings: { digital_payment: 0 } });
  await find(PvDashboardController).getDashboardData();
  expect(obstacles()).toMatchObject([{ text: 'dues_stop_requests', label: 'contact_us' }]);
});

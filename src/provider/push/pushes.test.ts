/*
 * Tests the provider's push messages from both ends: which pages a tap opens, and what the app
 * does when messages and live events arrive. The later tests run the whole app against a test
 * backend, wait until the push topic is subscribed, and then send messages through it. Their order
 * of steps matters, because RequestBell remembers what earlier steps announced.
 */
import { expect, test, vi } from 'vitest';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { providerSide } from '#/provider/side';
import { pagesFor } from '#/shared/push/hear-pushes';
import { NotificationBody } from '#/shared/push/notification-body';
import { morvanePush } from '#/shared/push/push-hub';
import { morvaneSession } from '#/shared/session/session';
import { enterSide } from '#/shared/side/side';
import { providerApp } from '#/test-app';
import { bannerPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';

import { NotificationHelper, pushTable } from './notification-helper';

// Each row holds the raw data of a message and the URL expected for it. The last row has a type
// that pageFor doesn't know, so it expects the list of notifications.
test.each([
  [{ type: 'booking', booking_id: 'b' }, '/booking-details?booking_id=b&fromPage=fromNotification'],
  [
    { type: 'booking', booking_id: 'b', booking_type: 'repeat' },
    '/repeat-booking-details?booking_id=b&fromPage=fromNotification',
  ],
  [
    { type: 'booking', booking_id: 'b', booking_type: 'repeat', repeat_type: 'single' },
    '/booking-details?sub_booking_id=b&fromPage=fromNotification',
  ],
  [{ type: 'withdraw' }, '/transactions?page=fromNotification'],
  [{ type: 'crm', crm_type: 'job_status', job_id: 'j' }, '/crm-job?id=j'],
  [{ type: 'crm', crm_type: 'job_reminder' }, '/crm-jobs'],
  [{ type: 'general' }, '/notification'],
])('a tap on %o opens %s', (data, page) => {
  enterSide(providerSide);
  // The second URL is the home from pushTable, which lies beneath the opened page.
  expect(pagesFor(NotificationBody.fromJson(data), pushTable)).toEqual([page, '/?pageIndex=0']);
});

test('a new request is told once, by whichever way it comes first, and what becomes of it is told too', async () => {
  const { backend, push, find } = await providerApp();
  await NotificationHelper.initialize();
  await vi.waitFor(() => expect(push.topics).toContain('provider-admin'));
  const channel = `private-provider.${find(PvUserProfileController).providerInfo?.id}`;
  const banner = vi.spyOn(bannerPlace, 'show');
  const notification = vi.spyOn(morvanePush, 'show').mockResolvedValue();
  // Counts so far as a pair: banners from live events first, then notifications from push
  // messages.
  const told = () => [banner.mock.calls.length, notification.mock.calls.length];
  const sendPush = (booking_id: string) =>
    backend.push({ type: 'booking', title: 'A', body: '', booking_id }, { topic: 'provider-admin' });

  // An event emitted before the app listens on the channel would be lost.
  await vi.waitFor(() => expect(backend.socket.listeners(channel)).toBe(1));
  backend.socket.emit(channel, 'booking.requested', { booking_id: 'first' });
  await vi.waitFor(() => expect(told()).toEqual([1, 0]));
  // Loads the reactions ahead of time, so that their import on demand doesn't have to finish while
  // the timers are faked.
  await import('./push-reactions');
  // Only setTimeout is faked. RequestBell measures age with performance.now, which stays real, so
  // the advanced seconds don't use up its 60 seconds of memory.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  sendPush('first');
  // 3000 ms is well past the 1500 ms that hasRung waits for a live event.
  await vi.advanceTimersByTimeAsync(3000);
  expect(told()).toEqual([1, 0]);
  // The first push used up the remembered event, so a second one about the same booking finds
  // nothing, waits in vain and is shown.
  sendPush('first');
  await vi.advanceTimersByTimeAsync(3000);
  expect(told(), 'the customer has canceled').toEqual([1, 1]);

  // Now the push comes first: it is shown after the wait and remembered, so the later event finds
  // it and shows no banner.
  sendPush('second');
  await vi.advanceTimersByTimeAsync(3000);
  backend.socket.emit(channel, 'booking.requested', { booking_id: 'second' });
  await vi.advanceTimersByTimeAsync(100);
  expect(told()).toEqual([1, 2]);

  // With the booking's page open, neither the event nor the push adds to the counts.
  navigator.to('/booking-details?booking_id=third');
  backend.socket.emit(channel, 'booking.requested', { booking_id: 'third' });
  sendPush('third');
  await vi.advanceTimersByTimeAsync(3000);
  expect(told(), 'the provider is looking at it').toEqual([1, 2]);
  vi.useRealTimers();
});

test('an application that is approved no longer waits', async () => {
  const { backend, push, find } = await providerApp();
  const id = find(PvUserProfileController).providerInfo?.id ?? '';
  backend.administration.decideProvider(id, 'pending');
  // Makes the session see the pending state. After the approval below, nothing in the test
  // refreshes the roles itself, so the change has to come from the reaction to the push message.
  await morvaneSession.refreshRoles();
  expect(morvaneSession.providerStatus).toBe('pending');
  await NotificationHelper.initialize();
  await vi.waitFor(() => expect(push.topics).toContain('provider-admin'));
  backend.administration.decideProvider(id, 'approved');
  backend.push({ type: 'verified', title: 'A', body: '' }, { topic: 'provider-admin' });
  await vi.waitFor(() => expect(morvaneSession.providerStatus).toBe('approved'));
});

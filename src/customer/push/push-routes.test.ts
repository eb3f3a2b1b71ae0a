import { expect, test, vi } from 'vitest';

import type { PushMessage } from '#/platform/push';
import { news } from '#/shared/realtime/news';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { RealtimeContract } from '#/shared/realtime/realtime-event';
import { morvaneSession } from '#/shared/session/session';
import { startApp } from '#/test-app';
import { bannerPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { CuRealtime } from './cu-realtime';
import { NotificationHelper } from './notification-helper';

const notFound = () => null;

async function start() {
  const app = await startApp({ as: 'customer' });
  navigator.enter({ pages: [], notFound });
  navigator.replaceAll('/home');
  await NotificationHelper.initialize();
  await vi.waitFor(() => expect(app.push.topics).toContain('customer'));
  return app;
}

const about = (address: string) => {
  const { pathname, searchParams } = new URL(address, 'http://app');
  searchParams.forEach((value, name) => {
    if (!value || value === 'null' || value === 'fromNotification') searchParams.delete(name);
  });
  return `${pathname}?${searchParams}`;
};

const push = (data: Record<string, string>): PushMessage => ({ data: { title: 'Title', body: '', ...data } });

test.each([
  [{ type: 'booking', booking_id: 'b1' }, '/booking-details?booking_id=b1'],
  [{ type: 'booking' }, '/notification?'],
  [{ type: 'booking', booking_id: 'b1', booking_type: 'repeat' }, '/repeat-booking?booking_id=b1'],
  [
    { type: 'booking', booking_id: 'b1', booking_type: 'repeat', repeat_type: 'single' },
    '/booking-details?sub_booking_id=b1',
  ],
  [{ type: 'booking_extra', booking_id: 'b1' }, '/booking-details?booking_id=b1'],
  [{ type: 'booking_ignored', booking_id: 'b1' }, '/booking-details?booking_id=b1'],
  [{ type: 'bid-withdraw', post_id: 'p1' }, '/my-post?'],
  [{ type: 'wallet' }, '/my-wallet?'],
  [{ type: 'privacy_policy' }, '/privacy-policy?'],
  [{ type: 'subscription_expired' }, '/subscriptions?'],
  [
    {
      type: 'chatting',
      channel_id: 'c1',
      user_name: 'ক & খ',
      user_phone: '+8801711000002',
      crm_type: 'offer',
    },
    `/chat-screen?${new URLSearchParams({ channelID: 'c1', name: 'ক & খ', phone: '+8801711000002', userType: 'provider-admin' })}`,
  ],
  [{ type: 'chatting' }, '/chat-inbox?'],
  [{ type: 'something new' }, '/notification?'],
])('a tap on %j opens %s', async (data, address) => {
  const app = await start();
  app.push.tap(push(data));
  expect(about(navigator.address)).toBe(address);
});

test('a tap on what is already open loads it again, and a chat takes the place of the one before', async () => {
  const app = await start();
  const seen: unknown[] = [];
  const stop = news.on('booking', (booking) => seen.push(booking.bookingId));
  app.push.tap(push({ type: 'booking', booking_id: 'b1' }));
  app.push.tap(push({ type: 'booking_extra', booking_id: 'b1' }));
  stop();
  expect(seen).toEqual(['b1']);
  expect(navigator.pages).toHaveLength(2);

  app.push.tap(push({ type: 'chatting', channel_id: 'c1' }));
  app.push.tap(push({ type: 'chatting', channel_id: 'c2' }));
  expect(navigator.pages).toHaveLength(3);
});

test('a booking’s change shows a banner that leads to it, unless it is being looked at', async () => {
  const app = await start();
  const id = app.backend.accountOf(morvaneSession.token ?? '')?.id ?? '';
  const channel = RealtimeContract.userChannel(id);
  morvaneRealtime.configure({ key: 'morvane', host: 'localhost' });
  CuRealtime.identify(id);
  await vi.waitFor(() => expect(app.backend.socket.listeners(channel)).toBe(1));

  app.backend.socket.emit(channel, 'booking.updated', { booking_id: 'b1', booking_status: 'CANCELLED' });
  app.backend.socket.emit(channel, 'notification', { id: 'n1' });
  await vi.waitFor(() => expect(find(CuRealtime).unreadNotifications).toBe(1));
  const banner = bannerPlace.shown?.content as { props: { title: string; action: { run(): void } } };
  expect(banner.props.title).toBe('আপনার বুকিং বাতিল হয়েছে');
  banner.props.action.run();
  expect(about(navigator.address)).toContain('booking_id=b1');

  bannerPlace.hide();
  app.backend.socket.emit(channel, 'booking.updated', { booking_id: 'b1', booking_status: 'accepted' });
  app.backend.socket.emit(channel, 'notification', { id: 'n2' });
  await vi.waitFor(() => expect(find(CuRealtime).unreadNotifications).toBe(2));
  expect(bannerPlace.shown).toBeUndefined();
});

/*
 * Checks where push messages and realtime events lead the customer, and when a realtime event
 * stays without a banner. The start helper signs in and initializes the push handling; tests of
 * realtime events then also call hear, which connects the account's own channel. Events are
 * emitted through the backend's socket or caused by real requests, and the results are read from
 * the navigator, the banner place and the unread counter.
 */
import { expect, test, vi } from 'vitest';

import { BookingDetailsController } from '#/customer/feature/booking/booking-details-controller';
import { CheckoutRepo } from '#/customer/feature/checkout/checkout-repo';
import { pause } from '#/platform/pause';
import type { PushMessage } from '#/platform/push';
import { change } from '#/shared/api/change';
import { news } from '#/shared/news/news';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { RealtimeContract } from '#/shared/realtime/realtime-event';
import { morvaneSession } from '#/shared/session/session';
import { loseLine, startApp } from '#/test-app';
import { bannerPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { notify } from '../../../backend/notify';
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

/**
 * Reduces an address to what the table compares:
 * '/booking-details?booking_id=b1&fromPage=fromNotification' becomes
 * '/booking-details?booking_id=b1'. The question mark stays even without parameters, hence
 * '/notification?'.
 */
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
    '/chat-screen?channelID=c1',
  ],
  [{ type: 'chatting' }, '/chat-inbox?'],
  [{ type: 'something new' }, '/notification?'],
])('a tap on %j opens %s', async (data, address) => {
  const app = await start();
  app.push.tap(push(data));
  // Read without waiting, so the tap has to navigate synchronously.
  expect(about(navigator.address)).toBe(address);
});

test('a tap on what is already open loads it again, and a chat takes the place of the one before', async () => {
  const app = await start();
  const seen: unknown[] = [];
  const stop = news.on('booking', (booking) => seen.push(booking.bookingId));
  app.push.tap(push({ type: 'booking', booking_id: 'b1' }));
  app.push.tap(push({ type: 'booking_extra', booking_id: 'b1' }));
  stop();
  // The first tap opens the page and announces nothing. The second finds the same address open and
  // announces the booking instead, which gives a single entry.
  expect(seen).toEqual(['b1']);
  // The home page and the booking.
  expect(navigator.pages).toHaveLength(2);

  app.push.tap(push({ type: 'chatting', channel_id: 'c1' }));
  app.push.tap(push({ type: 'chatting', channel_id: 'c2' }));
  // Home, the booking and one chat: c2 has replaced c1 instead of lying above it.
  expect(navigator.pages).toHaveLength(3);
});

/** Waits until the realtime connection is open, and returns the account that listens. */
async function hear({ backend }: Awaited<ReturnType<typeof start>>) {
  const account = backend.accountOf(morvaneSession.token ?? '');
  const id = account?.id ?? '';
  const channel = RealtimeContract.userChannel(id);
  morvaneRealtime.configure({ key: 'morvane', host: 'localhost' });
  CuRealtime.identify(id);
  // An event emitted before the channel has its listener would be lost, so the tests may only go
  // on after this.
  await vi.waitFor(() => expect(backend.socket.listeners(channel)).toBe(1));
  return { account, id, channel };
}

test('the customer’s bell leaves out what is for their business', async () => {
  const app = await start();
  const { account } = await hear(app);
  // For a customer who isn't a provider, every new notification counts without a look at the list,
  // so the test needs this flag.
  morvaneSession.isProvider = true;
  notify(app.backend, account, 'provider-admin', { type: 'withdraw', title: 'Paid out', body: '' });
  notify(app.backend, account, 'customer', { type: 'wallet', title: 'New money', body: '' });
  // Both notifications arrive, but the one about the payout isn't in the customer's list, so the
  // counter shows 1 and not 2.
  await vi.waitFor(() => expect(find(CuRealtime).unreadNotifications).toBe(1));
});

test('a booking’s change shows one banner that leads to it, unless the customer made it or looks at it', async () => {
  const app = await start();
  const { id, channel } = await hear(app);
  // Emits one event for each id without a pause between them, so they are collected and handled
  // together as one batch.
  const changed = (booking_status: string, ...ids: string[]) => {
    for (const booking_id of ids)
      app.backend.socket.emit(channel, 'booking.updated', { booking_id, booking_status });
  };
  // Waits for whichever banner is shown at the moment. Each banner has to be hidden before the
  // next change, or this would return the old one.
  const banner = () =>
    vi.waitFor(() => {
      const { content } = bannerPlace.shown ?? {};
      if (!content) throw new Error('No banner');
      return (content as { props: { title: string; action: { run(): void } } }).props;
    });
  const shown = vi.spyOn(bannerPlace, 'show');
  const { bookings } = app.backend.state;
  // One visit of a repeated booking, as opposed to the ordinary booking below, which neither
  // belongs to a series nor is one.
  const occurrence = bookings.first((one) => one.customer_id === id && one.series_id !== null);
  const ordinary = bookings.first((one) => one.customer_id === id && !one.series_id && !one.repeat);
  const series = occurrence?.series_id ?? '';

  const now = new Date().toISOString();
  // Only the booking's own time is new. No entry of its status history lies within 5 seconds of
  // it, so the banner has the general title although the event says 'accepted'.
  Object.assign(ordinary ?? {}, { updated_at: now });
  changed('accepted', ordinary?.id ?? '');
  expect((await banner()).title, 'only its time').toBe('বুকিং বদলেছে');
  bannerPlace.hide();
  // Now the last status entry has the same time as the booking, a difference of 0 ms, so the next
  // event counts as a new status.
  Object.assign(ordinary?.status_histories.at(-1) ?? {}, { created_at: now });

  for (const [status, ids, page] of [
    ['CANCELLED', [ordinary?.id ?? ''], `/booking-details?booking_id=${ordinary?.id}`],
    // A booking that can't be loaded.
    ['CANCELLED', ['unknown'], '/booking-details?booking_id=unknown'],
    ['ongoing', [occurrence?.id ?? '', series], `/booking-details?sub_booking_id=${occurrence?.id}`],
    ['accepted', [series], `/repeat-booking?booking_id=${series}`],
  ] as const) {
    // In the round with two ids, the visit names its series, so the series itself gets no banner
    // and the one shown leads to the visit.
    changed(status, ...ids);
    const { title, action } = await banner();
    // The status is compared in lower case, and both spellings, with one L or two, have the same
    // title.
    if (status === 'CANCELLED') expect(title).toBe('বুকিং বাতিল হয়েছে');
    action.run();
    expect(navigator.address).toBe(`${page}&fromPage=realtime`);
    bannerPlace.hide();
  }
  const pending = bookings.first((one) => one.customer_id === id && one.booking_status === 'pending');
  expect(await find(BookingDetailsController).bookingCancel(pending?.id ?? '')).toBe(true);
  // The last round has left the series' page open. The visit belongs to that series and the series
  // is on screen, so neither gets a banner; only 'another' does.
  changed('completed', occurrence?.id ?? '', series, 'another');
  await banner();
  // One banner for the new time, four from the loop and one for 'another'. The customer's own
  // cancellation adds none.
  expect(shown).toHaveBeenCalledTimes(6);
});

test('whoever takes an offer isn’t told that somebody has taken the job', async () => {
  const app = await start();
  const { id } = await hear(app);
  const { bids, posts } = app.backend.state;
  // Looks for an open offer on one of this customer's own posts, since only those can be accepted
  // here.
  const { post_id, provider_id } =
    bids.first((bid) => bid.status === 'pending' && posts.get(bid.post_id)?.customer_user_id === id) ?? {};
  const service_address = JSON.stringify(posts.get(post_id ?? '')?.address);
  const shown = vi.spyOn(bannerPlace, 'show');
  const taken = find(CheckoutRepo).acceptOffer({ post_id, provider_id, service_address, status: 'accept' });
  // The booking that results has an id the app doesn't know yet, so it can't be recognized as an
  // own change by id. It takes a running change, together with the customer as the author of the
  // status, to hold the banner back.
  expect(await change(taken, { about: { post: {} } })).toBe(true);
  // Events are collected for 300 ms before banners appear, so an earlier check would pass without
  // proving anything.
  await pause(600);
  expect(shown).not.toHaveBeenCalled();
});

test('a date that the customer cancels isn’t announced, though nobody can tell whose series it is', async () => {
  const app = await start();
  const { id } = await hear(app);
  const date = app.backend.state.bookings.first(
    (one) => one.customer_id === id && one.series_id !== null && one.booking_status === 'accepted',
  );
  const shown = vi.spyOn(bannerPlace, 'show');
  // Until mend is called, the bookings of incoming events can't be loaded, so their series stay
  // unknown. One failed booking that the customer has just changed must then silence all failed
  // ones of the same batch, including the series.
  const mend = loseLine();
  // Awaited only after mend, so that the pause below passes while the line is still lost.
  const canceled = find(BookingDetailsController).subBookingCancel(date?.id ?? '');
  await pause(600);
  mend();
  expect(await canceled).toBe(true);
  expect(shown).not.toHaveBeenCalled();
});

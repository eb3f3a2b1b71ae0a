/*
 * Checks how the app keeps its realtime connection and which events reach the running role.
 * Settings and event names are tested with plain tables, while the other tests start the app
 * against a test backend whose socket can emit events, refuse connections and cut them. A
 * connection needs settings, a token and at least one channel, so these tests call configure and
 * registerMode before setIdentity, which supplies the account's channel. Timers are faked, so
 * pauses of minutes pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { network } from '#/platform/network';
import { news } from '#/shared/news/news';
import { signedIn, forgetOnDevice } from '#/shared/session/account';
import { startApp } from '#/test-app';

import { notify } from '../../../backend/notify';
import { morvaneRealtime, RealtimeConfig } from './realtime';
import { RealtimeContract, type RealtimeEvent } from './realtime-event';

// With a random part of 0, the pauses before reconnecting are exactly 1000, 2000, 4000 ms and so
// on, which the tests below count on.
beforeEach(() => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.useFakeTimers();
  vi.spyOn(Math, 'random').mockReturnValue(0);
});

afterEach(() => {
  vi.restoreAllMocks();
});

/**
 * Lets pending promises run while moving the clock by just 1 ms, far less than the shortest
 * reconnect pause of 1000 ms.
 */
const settled = () => vi.advanceTimersByTimeAsync(1);
const block = { key: 'morvane', host: 'localhost', port: 80, scheme: 'http' };

async function connectedCustomer() {
  const app = await startApp({ as: 'customer' });
  const { backend } = app;
  const id = backend.accountOf(backend.signIn('customer'))?.id ?? '';
  // The spy must exist before setIdentity opens the first line, so that this line is counted as
  // well.
  const opened = vi.spyOn(network, 'openSocket');
  const events: RealtimeEvent[] = [];
  morvaneRealtime.configure(block);
  morvaneRealtime.registerMode('customer', (event) => events.push(event));
  morvaneRealtime.setIdentity({ userId: id });
  await settled();
  return { ...app, events, opened, id, channel: RealtimeContract.userChannel(id) };
}

// Without a scheme the line is secure and the port falls back to 443; with http it falls back to
// 80. A blank key is trimmed to nothing, which makes the whole block unusable.
test.each([
  [{ key: 'k', host: 'h' }, 'wss://h:443/app/k'],
  [{ key: 'k', host: 'h', scheme: 'http' }, 'ws://h:80/app/k'],
  [{ key: 'k', host: 'h', port: '6001', driver: 'PUSHER' }, 'wss://h:6001/app/k'],
  [{ key: 'k', host: 'h', driver: 'ably' }, undefined],
  [{ key: ' ', host: 'h' }, undefined],
  ['none', undefined],
])('the settings %j lead to %s', (settings, address) => {
  expect(RealtimeConfig.tryParse(settings)?.address.split('?')[0]).toBe(address);
});

// A refused endpoint leaves the other settings usable: the token then goes to the default URL on
// the app's own server. "/auth" is refused because it can't be parsed without a base.
test.each([
  ['https://other.example/auth', true],
  ['http://localhost:6001/auth', true],
  ['http://other.example/auth', false],
  ['/auth', false],
])('the token may go to %s: %s', (authEndpoint, allowed) => {
  const settings = { ...block, auth_endpoint: authEndpoint };
  expect(RealtimeConfig.tryParse(settings)?.authEndpoint).toBe(allowed ? authEndpoint : undefined);
});

// Names missing from the table keep only their last part, so "order.paid" becomes "paid".
test.each([
  ['.message.sent', 'MessageSent'],
  ['App\\Events\\MessageSent', 'MessageSent'],
  ['booking.updated', 'BookingStatusUpdated'],
  ['order.paid', 'paid'],
])('the event %s is called %s', (name, normal) => {
  expect(RealtimeContract.normalizeEventName(name)).toBe(normal);
});

test('an event arrives once, whichever channels it came on, and again when it happens again', async () => {
  const { backend } = await startApp({ as: 'provider' });
  const owner = backend.accountOf(backend.signIn('provider'))?.id ?? '';
  const providerId = backend.state.businesses.first(({ user_id }) => user_id === owner)?.id ?? '';
  const events: RealtimeEvent[] = [];
  morvaneRealtime.configure(block);
  morvaneRealtime.registerMode('provider', (event) => events.push(event));
  morvaneRealtime.setIdentity({ userId: owner, providerId });
  await settled();
  const change = { booking: { booking_id: 'b1', booking_status: 'accepted' } };
  // Both rounds fall within the 3000 ms in which equal events are compared. In round 2 the user
  // channel is already noted for this event, so it counts as new, and the provider channel's copy
  // is dropped again.
  for (let times = 1; times <= 2; times++) {
    for (const channel of [`private-user.${owner}`, `private-provider.${providerId}`])
      backend.socket.emit(channel, 'booking.updated', change);
    await settled();
    expect(events.map((event) => [event.event, event.bookingId])).toEqual(
      Array.from({ length: times }, () => ['BookingStatusUpdated', 'b1']),
    );
  }
});

test('what happens to a direct job or a post reaches the desk, where no push comes', async () => {
  const { backend } = await startApp({ as: 'provider' });
  const owner = backend.accountOf(backend.signIn('provider'))!;
  morvaneRealtime.configure(block);
  morvaneRealtime.registerMode('provider', () => {});
  morvaneRealtime.setIdentity({ userId: owner.id });
  await settled();
  const heard = vi.fn();
  news.on('crm', () => heard('crm'));
  news.on('post', () => heard('post'));
  notify(backend, owner, 'provider-admin', {
    type: 'crm',
    crm_type: 'job_status',
    title: 'Job ended',
    body: '',
  });
  await settled();
  // One notification tells both kinds, in the order in which tellNews goes through them.
  expect(heard.mock.calls).toEqual([['crm'], ['post']]);
});

test('a lost line comes back after 1, 2, 4 … 60 seconds, and at once when the app does', async () => {
  const { backend, opened, channel } = await connectedCustomer();
  expect(backend.socket.listeners(channel)).toBe(1);
  opened.mockClear();
  backend.socket.refuse();
  backend.socket.cutAll();
  await settled();
  let tries = 0;
  // The seventh pause would be 64 seconds, but is capped at 60. Checking 10 ms before each pause
  // ends shows that no attempt comes early.
  for (const seconds of [1, 2, 4, 8, 16, 32, 60, 60]) {
    await vi.advanceTimersByTimeAsync(seconds * 1000 - 10);
    expect(opened).toHaveBeenCalledTimes(tries);
    await vi.advanceTimersByTimeAsync(10);
    expect(opened).toHaveBeenCalledTimes(++tries);
  }
  backend.socket.refuse(false);
  // The next attempt is up to 60 seconds away; hurry() drops that wait and connects at once.
  morvaneRealtime.hurry();
  await settled();
  expect(backend.socket.listeners(channel)).toBe(1);

  const missed = vi.fn();
  news.on('chat', missed);
  backend.socket.cutAll();
  await vi.advanceTimersByTimeAsync(1010);
  expect(backend.socket.listeners(channel)).toBe(1);
  // Joining again after a loss tells "chat" once, because messages may have been missed meanwhile.
  expect(missed).toHaveBeenCalledOnce();
});

test('signing out silences it, and the next account hears its own events without a restart', async () => {
  const { backend, events, channel } = await connectedCustomer();
  forgetOnDevice();
  await settled();
  expect(backend.socket.listeners(channel)).toBe(0);

  const token = backend.signIn('01711000004');
  const other = backend.accountOf(token)?.id ?? '';
  await signedIn(token);
  // Settings and role survive the sign-out, so the new identity alone brings the connection back.
  morvaneRealtime.setIdentity({ userId: other });
  await settled();
  backend.socket.emit(channel, 'notification', { id: 'old account' });
  // Without the "client-" filter, this name would be normalised to "BookingStatusUpdated" and
  // reach the app.
  backend.socket.emit(RealtimeContract.userChannel(other), 'client-x.BookingStatusUpdated', { id: 'nobody' });
  backend.socket.emit(RealtimeContract.userChannel(other), 'notification', { id: 'new account' });
  await settled();
  expect(events.map((event) => event.data.id)).toEqual(['new account']);
});

test('the right to a channel is asked for again after a failure, and not after a refusal', async () => {
  const { backend, id, channel } = await connectedCustomer();
  const path = '/api/broadcasting/auth';
  const asked = () => backend.requests.filter((request) => request.path === path).length;
  // Without an identity there is no channel, so the line closes and the next setIdentity has to
  // ask for the right again.
  morvaneRealtime.setIdentity({});
  backend.failNext(path);
  backend.refuseNext(path, { status: 500 });
  morvaneRealtime.setIdentity({ userId: id });
  await vi.advanceTimersByTimeAsync(1010);
  expect(backend.socket.listeners(channel)).toBe(0);
  // The requests go out at 0, 1 and 3 seconds: the first two fail, and the third succeeds.
  await vi.advanceTimersByTimeAsync(2010);
  expect(backend.socket.listeners(channel)).toBe(1);

  const before = asked();
  morvaneRealtime.watchConversation('somebody-else');
  // If a refusal were retried like a failure, requests would follow after 1, 3, 7 and 15 seconds.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(asked()).toBe(before + 1);
});

test('a line that no longer answers counts as lost', async () => {
  const { backend, opened } = await connectedCustomer();
  await vi.advanceTimersByTimeAsync(200_000);
  expect(opened).toHaveBeenCalledTimes(1);

  const sent: string[] = [];
  opened.mockImplementation((_, { onMessage }) => {
    const data = JSON.stringify({ socket_id: '1.1', activity_timeout: 30 });
    // The greeting waits for a microtask, because the line's constructor stores its socket only
    // after openSocket has returned.
    queueMicrotask(() => onMessage(JSON.stringify({ event: 'pusher:connection_established', data })));
    return { send: (text) => sent.push(text), close: () => {} };
  });
  backend.socket.cutAll();
  await vi.advanceTimersByTimeAsync(1010);
  expect(opened).toHaveBeenCalledTimes(2);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(sent.at(-1)).toContain('pusher:ping');
  // The ping gets no reply for 30 seconds, then comes the 1 second pause, as the greeting had
  // reset the attempts. The third line therefore opens within 31.1 seconds.
  await vi.advanceTimersByTimeAsync(31_100);
  expect(opened).toHaveBeenCalledTimes(3);
});

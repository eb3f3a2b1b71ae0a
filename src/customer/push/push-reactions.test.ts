/*
 * Runs the customer's app against a test backend and checks how it reacts to push messages while
 * it is open. The start helper signs in, initializes the push handling and waits for the customer
 * topic, because the messages are sent to that topic. The tests then send messages by type and
 * compare the layers above the first page, the shown notifications or the session.
 */
import { expect, test, vi } from 'vitest';

import { pages } from '#/customer/pages';
import { morvanePush } from '#/shared/push/push-hub';
import { morvaneSession } from '#/shared/session/session';
import { startApp } from '#/test-app';
import { navigator } from '#/ui/navigator';

import { NotificationHelper } from './notification-helper';

/** Returns the URLs or titles of all layers above the first page. */
const opened = () => navigator.layers.slice(1).map(({ address, options }) => address ?? options?.title);
const opens = (...titles: string[]) => vi.waitFor(() => expect(opened()).toEqual(titles), 10_000);

async function start(address = '/home') {
  const app = await startApp({ as: 'customer' });
  navigator.enter({ pages: [], notFound: () => null });
  navigator.replaceAll(address);
  await NotificationHelper.initialize();
  await vi.waitFor(() => expect(app.push.topics).toContain('customer'));
  const bid = app.backend.state.bids.first(({ status }) => status === 'pending');
  const ids = { post_id: bid?.post_id ?? '', provider_id: bid?.provider_id ?? '' };
  const send = (type: string, data: Record<string, string> = {}) =>
    app.backend.push({ type, title: 'Title', body: '', ...data }, { topic: 'customer' });
  return { ...app, ids, send };
}

test('a new offer, an ignored booking and a plan that ends are shown at once', async () => {
  const { ids, send } = await start();
  send('bidding', ids);
  await opens('নতুন প্রস্তাব এসেছে');
  navigator.pressBack();
  send('subscription_expire_reminder');
  await opens('প্রো প্ল্যান রিনিউ করুন');
  navigator.pressBack();
  send('booking_ignored', { booking_id: 'b1' });
  await opens('প্রোভাইডার এখন কাজটি নিতে পারছেন না');
  navigator.pressBack();
  // Going back closed the two layers before, but this one stays open, so one layer is still there.
  expect(opened(), 'asks for an answer').toHaveLength(1);
});

test('a withdrawn offer ends only its own checkout', async () => {
  const { ids, send } = await start();
  const checkout = pages.customCheckout({
    postId: ids.post_id,
    providerId: ids.provider_id,
    amount: 500,
    bidId: 'bid',
  });
  navigator.to(checkout);
  send('bid-withdraw', { ...ids, provider_id: 'another' });
  // Acts as a marker: when the reminder lies directly above the checkout, the other provider's
  // withdrawal sent before it has opened nothing.
  send('subscription_expire_reminder');
  await opens(checkout, 'প্রো প্ল্যান রিনিউ করুন');
  navigator.pressBack();
  send('bid-withdraw', ids);
  await opens(checkout, 'প্রোভাইডার তাঁর প্রস্তাব তুলে নিয়েছেন');
});

test('a chat’s message shows unless that chat is open', async () => {
  const { send } = await start(pages.chats({}));
  const shown = vi.spyOn(morvanePush, 'show').mockResolvedValue();
  const texts = () => shown.mock.calls.map(([{ data }]) => data.body);
  // Without a channel id, the message can't be matched to an open chat, so it has to be shown.
  send('chatting', { body: 'without its id' });
  navigator.to(pages.chat({ channelId: 'c1' }));
  send('chatting', { channel_id: 'c1', body: 'of this chat' });
  // Sent last, so that its arrival in the list shows that the open chat's message was left out.
  send('chatting', { channel_id: 'c2', body: 'of another one' });
  await vi.waitFor(() => expect(texts()).toEqual(['without its id', 'of another one']));
});

test('an account that the server signs out is signed out here too', async () => {
  const { backend, push, send } = await start('/my-wallet');
  // Read before the logout, because the session no longer has the token afterwards, and the
  // backend is asked about it below.
  const token = morvaneSession.token ?? '';
  send('logout');
  await vi.waitFor(() => expect(navigator.address).toBe('/sign-in'), 10_000);
  expect(morvaneSession.isLoggedIn).toBe(false);
  await vi.waitFor(() => expect(backend.accountOf(token)).toBeUndefined());

  // From here on nobody is signed in, and a tap on an old logout message must still lead to the
  // sign-in page.
  navigator.replaceAll('/home');
  push.tap({ data: { type: 'logout', title: 'Title' } });
  expect(navigator.address).toBe('/sign-in');
});

/*
 * Exercises a chat end to end: the app's controllers run against a test backend whose tables are
 * read and changed directly. The shared `start` signs in a customer, opens the chat with a
 * provider and hands out helpers that write as the other person or look at what the server holds.
 * Passing an earlier result back into `start` stands for opening the app again, with the same
 * backend, the same device or both. Faults are set up just before the call that should meet them,
 * since they apply to the next matching request. The last tests cover the inbox, the unread count
 * and the rules of the other sides.
 */
import { expect, test, vi } from 'vitest';

import { UserController } from '#/customer/feature/profile/user-controller';
import { network } from '#/platform/network';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { servicemanSide } from '#/serviceman/side';
import { news } from '#/shared/news/news';
import { forgetOnDevice } from '#/shared/session/account';
import { enterSide } from '#/shared/side/side';
import { customerApp, type Device, loseLine, providerApp, servicemanApp, startApp } from '#/test-app';
import { find } from '#/ui/registry';

import type { Backend } from '../../../backend/backend';
import { write } from '../../../backend/rules/chat';
import type { Role } from '../../../backend/tables/chat';
import { summaryOf } from './channel-summary';
import { ChatInbox } from './chat-inbox';
import { chatRules } from './chat-rules';
import { ConversationController } from './conversation-controller';
import { partnersIn } from './open-booking-chat';
import type { Outbox, Outgoing } from './outbox';
import { nameOf } from './peer';
import { UnreadMessages } from './unread-messages';

/**
 * Has no method in front, unlike `reading`, because it is also searched for inside `request.url`.
 */
const sending = '/api/v1/customer/chat/send-message';
const reading = 'GET /api/v1/customer/chat/conversation';

/**
 * Resolves only after `restored`, so a stored draft and unsent messages are already in place when
 * a test begins. Without `again` there is nothing to restore.
 */
async function start(again: { backend?: Backend; device?: Device } = {}) {
  const app = await customerApp({ as: 'customer', ...again });
  const { backend, find } = app;
  await find(UserController).getUserInfo();
  // Finds a channel that has both a customer and the wanted role among its members, and throws if
  // the test data has none, so that a test doesn't go on with an undefined channel.
  const channelWith = (role: Role) => {
    const found = backend.state.channels.first(({ members }) =>
      ['customer', role].every((wanted) => members.some((member) => member.role === wanted)),
    );
    if (!found) throw new Error(`Nobody writes to a ${role}`);
    return found;
  };
  const provider = channelWith('provider-admin');
  const chat = find(ConversationController).conversation(provider.id);
  await chat.restored;
  // Reads the table anew at each call, oldest message first, whereas `shown` lists the newest
  // first.
  const onServer = () => backend.state.messages.all(({ channel_id: id }) => id === provider.id);
  const shown = () => chat.messages.items?.map(({ message }) => message);
  // Writes straight into the backend as the other member, so these messages don't pass through
  // this chat's outbox. `answers(2)` adds "answer 1" and then "answer 2".
  const answers = (count: number) => {
    const peer = provider.members.find(({ role }) => role !== 'customer')?.user_id ?? '';
    for (let number = 1; number <= count; number++)
      write(backend, provider, peer, { message: `answer ${number}` });
  };
  const say = (text: string) => {
    chat.draft.text = text;
    return chat.send();
  };
  return { ...app, channelWith, chat, onServer, shown, answers, say };
}

/**
 * Counts on the server and not on the screen, so a message that was delivered twice is noticed
 * even if the chat shows it once.
 */
const times = (text: string, { onServer }: Awaited<ReturnType<typeof start>>) =>
  onServer().filter(({ message }) => message === text).length;

test('two open chats never mix, however late an answer comes', async () => {
  const { backend, find, chat, channelWith } = await start();
  const other = find(ConversationController).conversation(channelWith('provider-serviceman').id);
  // Must be set before `chat.refresh()`, whose answer it holds back. By the time of the release
  // the second chat has loaded and has a draft, so an answer put into whichever chat was used last
  // would show up in the wrong list.
  const late = backend.holdNext(reading);
  const first = chat.refresh();
  await other.refresh();
  other.draft.text = 'for the other one';
  late.release();
  await first;
  for (const each of [chat, other])
    expect(new Set(each.messages.items?.map(({ channelId }) => channelId))).toEqual(new Set([each.id]));
  expect(chat.draft.text).toBe('');
});

test('what fails stays in its place, and is sent once when it is sent again', async () => {
  const app = await start();
  const { backend, chat, shown, answers, say } = app;
  await chat.refresh();
  // The newest message before the failure. The failed one must keep this id in `after` although
  // "answer 1" arrives later, or it would move down the chat with each new message.
  const before = chat.messages.items?.[0]?.id;
  backend.failNext(sending);
  await say('hello');
  answers(1);
  await chat.refresh();
  const [failed] = chat.outbox.items;
  expect([failed?.state, failed?.after, times('hello', app)]).toEqual(['failed', before, 0]);
  // Two repeats at once stand for a double tap: the server must still end up with one "hello". It
  // is then the newest message, above "answer 1", because it only arrived now.
  if (failed) await Promise.all([chat.outbox.repeat(failed), chat.outbox.repeat(failed)]);
  expect([chat.outbox.items.length, times('hello', app), shown()?.[0]]).toEqual([0, 1, 'hello']);
});

test.each([
  ['it is sent again', (outbox, unsure) => outbox.repeat(unsure)],
  ['it is left alone', () => vi.advanceTimersByTimeAsync(3000)],
] satisfies [string, (outbox: Outbox, unsure: Outgoing) => Promise<unknown>][])(
  'a message whose answer got lost is there once, whether %s',
  async (_, wait) => {
    const app = await start();
    // Only `setTimeout` is faked, and only once the app has started. The second case can then let
    // three seconds pass at once, in which the outbox has to settle the message without any tap.
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    const { chat, say } = app;
    await chat.refresh();
    const reach = network.fetch;
    // Lets the request reach the server and then drops the answer, so the message is stored though
    // the app sees a failure. That is why the state is "failed" while the count is already 1.
    network.fetch = async (request) => {
      const answer = await reach(request);
      if (!request.url.includes(sending)) return answer;
      // Cuts off all later requests too, so the app can't find out that the message arrived until
      // `reach` is put back.
      network.fetch = async () => Promise.reject(new TypeError('fetch failed'));
      throw new TypeError('fetch failed');
    };
    await say('hello');
    const [unsure] = chat.outbox.items;
    expect([unsure?.state, times('hello', app)]).toEqual(['failed', 1]);
    network.fetch = reach;
    if (unsure) await wait(chat.outbox, unsure);
    await vi.waitFor(() => expect([chat.outbox.items.length, times('hello', app)]).toEqual([0, 1]));
  },
);

test('the same words twice are two messages', async () => {
  const app = await start();
  const { backend, chat, say } = app;
  await chat.refresh();
  // Holds up the first of the two requests, so both messages are under way together. If the outbox
  // matched by text alone, one arrival could settle both, and the server would hold one "ok"
  // instead of two.
  backend.delayNext(sending, 5);
  await Promise.all([say('ok'), say('ok')]);
  expect([chat.outbox.items.length, times('ok', app)]).toEqual([0, 2]);
});

test('what is being written, and what could not be sent, outlives the app and a session that ran out, but no sign-out', async () => {
  const first = await start();
  await first.chat.refresh();
  first.backend.failNext(sending);
  await first.say('not sent');
  first.chat.draft.text = 'half a sen';

  // `first` carries both its backend and its device, so this start finds what the first one
  // stored.
  const second = await start(first);
  expect(second.chat.draft.text).toBe('half a sen');
  expect(second.chat.outbox.items.map(({ written, state }) => [written.text, state])).toEqual([
    ['not sent', 'failed'],
  ]);
  // A session that ran out keeps the stored texts, so the user finds them after signing in again.
  // The plain call further down is a sign-out and must leave neither the draft nor the unsent
  // message.
  forgetOnDevice({ ranOut: true });
  const third = await start(second);
  expect([third.chat.draft.text, third.chat.outbox.items.length]).toEqual(['half a sen', 1]);
  forgetOnDevice();
  const fourth = await start(first);
  expect([fourth.chat.draft.text, fourth.chat.outbox.items]).toEqual(['', []]);
});

test('what arrived unheard before the app was started anew isn’t said again', async () => {
  const first = await start();
  await first.chat.refresh();
  const mend = loseLine(sending);
  // The text holds a line break and an invisible direction mark, and comes back without the mark.
  // The outbox must still recognise it as the message that it kept, or it would stay there as
  // unsent.
  await first.say('once,\nin two\u200E lines');
  mend();
  const second = await start(first);
  await second.chat.refresh();
  expect([second.chat.outbox.items.length, second.shown()?.[0]]).toEqual([0, 'once,\nin two lines']);
});

test('words that never left are still there, though they were said before', async () => {
  const first = await start();
  await first.say('yes');
  // Passes on only the backend, so the earlier "yes" is known from the server and not from this
  // device.
  const second = await start({ backend: first.backend });
  // The chat hasn't been loaded here, and the failed read is enough to keep the second "yes" from
  // leaving. After the next start the old "yes" must not be taken for it: it stays in the outbox,
  // and the repeat brings the count to 2.
  second.backend.failNext(reading);
  await second.say('yes');

  const third = await start(second);
  await third.chat.refresh();
  const [unsent] = third.chat.outbox.items;
  expect(unsent?.written.text).toBe('yes');
  if (unsent) await third.chat.outbox.repeat(unsent);
  expect([third.chat.outbox.items.length, times('yes', third)]).toEqual([0, 2]);
});

test('a sentence of the app’s is no text of the user’s until he adds to it', async () => {
  const { chat } = await start();
  chat.beginWith('Booking 1: ');
  // The draft still equals the first sentence, so it is replaced and not added to. Once the user
  // has typed "nobody came", the third sentence goes on a line of its own below his text.
  chat.beginWith('Booking 2: ');
  expect(chat.draft.text).toBe('Booking 2: ');
  chat.draft.text += 'nobody came';
  chat.beginWith('Booking 3: ');
  expect(chat.draft.text).toBe('Booking 2: nobody came\nBooking 3: ');
});

test('new messages join what is read without a hole, and older pages come whole', async () => {
  const { chat, shown, answers, onServer } = await start();
  answers(90);
  await chat.refresh();
  await chat.messages.loadOlder();
  // Fifty more messages push all older ones further back while an older page and the newest one
  // are loaded together. Pages counted from the newest message would now overlap or leave a gap.
  answers(50);
  const [older, newer] = [chat.messages.loadOlder(), chat.refresh()];
  await Promise.all([older, newer]);
  while (chat.messages.hasOlder) await chat.messages.loadOlder();
  // Compares with the server's whole history, so a missing, doubled or misplaced message fails the
  // test. Entries whose `message` is no string only need something in their place.
  expect(shown()).toEqual(
    onServer()
      .toReversed()
      .map(({ message }) => (typeof message === 'string' ? message : expect.anything())),
  );
});

test('a chat that was opened by its address alone knows who it is with, and is read then', async () => {
  const { find, chat } = await start();
  const stop = chat.follow();
  await vi.waitFor(() => expect(chat.peer).toBeDefined());
  await vi.waitFor(() => expect(chat.messages.items).toBeDefined());
  expect(chat.bookingId).toBeTruthy();
  // Looks at the customer's own entry among the members, since that one says whether he has read
  // the chat. The messages and the channel are loaded side by side, so this must hold whichever
  // comes first.
  const own = find(ChatInbox)
    .channels.get(chat.id)
    ?.channelUsers?.find(({ user }) => user?.userType === 'customer');
  expect(own?.isRead).toBe(true);
  stop();
});

test('an open chat shows what has become of the extra work that it asks for', async () => {
  const { backend, find, channelWith } = await start();
  const chat = find(ConversationController).conversation(channelWith('provider-serviceman').id);
  const stop = chat.follow();
  const answer = () => chat.messages.items?.find((message) => message.extraRequest)?.extraRequest?.status;
  await expect.poll(answer).toBe('pending');
  for (const extra of backend.state.extras.all()) extra.status = 'approved';
  // The change in the backend alone doesn't reach the chat. This news names no channel, so the
  // filter in `follow` lets it through and the messages are loaded again.
  news.tell('booking', {});
  await expect.poll(answer).toBe('approved');
  stop();
});

test('a chat that is known is about the booking from which it was opened last', async () => {
  const { backend, find, chat, channelWith } = await start();
  await find(ChatInbox).load();
  const provider = channelWith('provider-admin');
  const business = provider.members.find(({ role }) => role !== 'customer')?.user_id ?? '';
  // Looks for another booking of the same customer with the same business. A booking holds the id
  // of the business while a channel holds the user id of its owner, hence the lookup in
  // `businesses`.
  const other = backend.state.bookings.first(
    ({ id, customer_id: customer, provider_id: by }) =>
      id !== provider.reference_id &&
      provider.members.some(({ user_id: member }) => member === customer) &&
      by === backend.state.businesses.first(({ user_id: owner }) => owner === business)?.id,
  );
  await find(ConversationController).createChannel({ id: business }, other?.id);
  expect([chat.bookingId, provider.reference_id]).toEqual([other?.id, other?.id]);
  // Opened without a booking, the chat stays with the one named last, both in the app and on the
  // server.
  await find(ConversationController).createChannel({ id: business });
  expect([chat.bookingId, provider.reference_id]).toEqual([other?.id, other?.id]);
});

test('who it is with is looked for again when the first try failed', async () => {
  const { backend, chat } = await start();
  const lists = '/api/v1/customer/chat/channel-list';
  // Two requests for the lists fail, so the first `catchUp` ends without the channel, from which
  // `bookingId` is read.
  backend.failNext(lists);
  backend.failNext(lists);
  await chat.catchUp();
  expect(chat.bookingId).toBeUndefined();
  await chat.catchUp();
  expect(chat.bookingId).toBeTruthy();
});

test('the business of a serviceman is known from the messages', async () => {
  const { find, channelWith } = await start();
  const chat = find(ConversationController).conversation(channelWith('provider-serviceman').id);
  await chat.catchUp();
  const [message] = chat.messages.items ?? [];
  const provider = { id: 'p', companyPhone: '+8801711000002' };
  expect([chat.peer?.userType, chat.provider]).toEqual(['provider-serviceman', undefined]);
  // The sender "owner" is not the customer, so the message counts as the other side's, and its
  // `user.provider` is used because the peer names none.
  chat.messages.items = [{ ...message, userId: 'owner', user: { provider } }];
  expect(chat.provider).toEqual(provider);
});

// Only an explicit 0 hides the number; a missing setting counts as allowed.
test.each([
  [0, false],
  [1, true],
  [undefined, true],
])('settings that say %j about phone numbers show a customer’s: %s', async (setting, isShown) => {
  await providerApp({ settings: { phone_number_visibility_for_chatting: setting } });
  const { shown } = chatRules().phonesOf({ userType: 'customer', phone: '+8801712345678' }, undefined);
  expect(shown !== undefined).toBe(isShown);
});

// The provider's inbox lower-cases what follows the first letter, so "B-7" becomes "b-7"; the
// serviceman's leaves the text as written. The parameter `start` hides the shared function of that
// name.
test.each([
  ['provider', providerApp, 'Gate b-7, code ab12'],
  ['serviceman', servicemanApp, 'Gate B-7, code Ab12'],
])('the inbox of a %s sums up what was written last', async (_, start, summary) => {
  await start();
  expect(summaryOf({ lastSentMessage: 'Gate B-7, code Ab12' })).toBe(summary);
  // Without a text the summary depends on the members: with a serviceman of the provider it names
  // extra work, otherwise a price. With no sender either, it is empty.
  const wordless = { lastMessageSentUser: 'Rahim Mia' };
  const channelUsers = [{ user: { userType: 'provider-serviceman' } }];
  expect(summaryOf({ ...wordless, channelUsers })).toBe('বাড়তি কাজ');
  expect(summaryOf(wordless)).toBe('কাজের দাম');
  expect(summaryOf({})).toBe('');
});

test('a serviceman sees how many chats hold something new', async () => {
  const { backend } = await startApp({ as: 'serviceman' });
  enterSide(servicemanSide);
  await find(SmUserController).getUserInfo();
  const isHis = ({ role }: { role: Role }) => role === 'provider-serviceman';
  const [channel, ...others] = backend.state.channels.all(({ members }) =>
    members.some((member) => isHis(member) && member.user_id === find(SmUserController).user?.id),
  );
  // Marks his other chats as read, so that the one message written below is all that can be
  // counted.
  for (const { members } of others) for (const member of members) member.is_read = 1;
  const peer = channel?.members.find((member) => !isHis(member))?.user_id ?? '';
  if (channel) write(backend, channel, peer, { message: 'new' });
  const unread = find(UnreadMessages);
  await unread.load();
  expect(unread.count).toBe(1);
  const inbox = find(ChatInbox);
  // A kind of partner with nothing new has no count at all, so undefined is expected and not 0.
  expect(chatRules().peers.map((kind) => inbox.countOf(kind))).toEqual([1, undefined]);
  // Lowers the unread count at once, without another `load`.
  inbox.markRead(channel?.id ?? '');
  expect(unread.count).toBe(0);
  expect(inbox.countOf('customer')).toBeUndefined();
});

test.each([
  [true, ['provider', 'serviceman']],
  [false, ['provider']],
])('a serviceman who works (%s) can be written to', async (isActive, kinds) => {
  await customerApp({ as: 'customer' });
  const booking = { provider: { userId: 'p' }, serviceman: { user: { id: 's', isActive } } };
  expect(partnersIn(booking).map(({ kind }) => kind)).toEqual(kinds);
});

test('who has closed the account is called so once the chat is here, and not before', async () => {
  const { backend, chat, channelWith } = await start();
  const { members } = channelWith('provider-admin');
  // Removed before the chat is loaded, so the channel arrives without its other member. `peer` is
  // undefined before loading as well, and only `isKnown` tells the two cases apart.
  backend.state.accounts.delete(members.find(({ role }) => role !== 'customer')?.user_id ?? '');
  expect(chat.isKnown).toBe(false);
  const stop = chat.follow();
  await vi.waitFor(() => expect(chat.isKnown).toBe(true));
  expect(nameOf(chat.peer)).toBe('অ্যাকাউন্ট বন্ধ করেছেন');
  expect(chat.isDeserted).toBe(true);
  stop();
});

// Here the account still exists, so the peer is found and only `is_active` decides: 0 makes the
// chat deserted, 1 doesn't.
test.each([1, 0] as const)('a chat says where nobody reads it (is_active: %s)', async (is_active) => {
  const { backend, chat, channelWith } = await start();
  const { members } = channelWith('provider-admin');
  const other = members.find(({ role }) => role !== 'customer')?.user_id ?? '';
  backend.state.accounts.get(other)!.is_active = is_active;
  const stop = chat.follow();
  await vi.waitFor(() => expect(chat.isKnown).toBe(true));
  expect(chat.isDeserted).toBe(is_active === 0);
  stop();
});

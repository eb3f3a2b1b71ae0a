/*
 * Keeps one channel for each pair of speakers, stores their messages and delivers them. A message
 * goes into a channel that `channelOf` has found or created. `sendMessage` builds on `write`: it
 * stores the message first, then tells the other member by socket and notification. `write` alone
 * changes the stored state without telling anyone.
 */
import type { Ask } from '../ask.ts';
import type { Backend } from '../backend.ts';
import { at } from '../clock.ts';
import { notify } from '../notify.ts';
import { messageView } from '../records/chat.ts';
import { newId } from '../state.ts';
import type { Channel, Message, Role } from '../tables/chat.ts';
import { joined, say, textIn } from '../words.ts';
import { extrasQuestion } from './extras.ts';

export interface Speaker {
  user_id: string;
  role: Role;
}

/** Finds or creates the channel of two people. `reference` is the booking that they talk about now. */
export function channelOf({ state, now }: Backend, one: Speaker, other: Speaker, reference = ''): Channel {
  // The role counts too: the same user with another role is another member and gets a separate
  // channel.
  const has = (channel: Channel, who: Speaker) =>
    channel.members.some((member) => member.user_id === who.user_id && member.role === who.role);
  const found = state.channels.first((channel) => has(channel, one) && has(channel, other));
  const about = reference ? { reference_id: reference, reference_type: 'booking_id' as const } : {};
  // Updates the stored channel in place. Without a `reference`, `about` is empty, so the channel
  // keeps the booking it had before.
  if (found) return Object.assign(found, about);
  const time = at(now());
  const member = (who: Speaker) => ({ ...who, id: newId(), is_read: 1 as const, updated_at: time });
  return state.channels.add({
    id: newId(),
    reference_id: null,
    reference_type: null,
    ...about,
    members: [member(one), member(other)],
    created_at: time,
    updated_at: time,
  });
}

export type Written = Partial<Pick<Message, 'message' | 'files' | 'offer_id' | 'extra_ids'>>;

/** Adds a message to a channel without a notification. */
export function write(backend: Backend, channel: Channel, user_id: string, what: Written): Message {
  const time = at(backend.now());
  channel.updated_at = time;
  for (const member of channel.members) {
    member.updated_at = time;
    // Writing also counts as reading: the writer's mark becomes 1 and the other member's 0,
    // whatever they were before.
    member.is_read = member.user_id === user_id ? 1 : 0;
  }
  return backend.state.messages.add({
    id: newId(),
    channel_id: channel.id,
    user_id,
    message: null,
    files: [],
    offer_id: null,
    extra_ids: [],
    ...what,
    created_at: time,
  });
}

const filesSent = say('একটি ফাইল পাঠানো হয়েছে', 'Sent you a file');

/** Adds a message to a channel and notifies the other member by socket event and push. */
export function sendMessage(ask: Ask, channel: Channel, user_id: string, what: Written): Message {
  const { backend, state } = ask;
  const message = write(backend, channel, user_id, what);
  const sender = state.accounts.get(user_id);
  const from = channel.members.find((member) => member.user_id === user_id);
  const to = channel.members.find((member) => member.user_id !== user_id);
  const receiver = to && state.accounts.get(to.user_id);
  // The message is already stored here. If an account is gone or the writer isn't a member, only
  // the delivery is skipped.
  if (!sender || !from || !to || !receiver) return message;
  const data = {
    channel_id: channel.id,
    message: ask.written(messageView(ask, channel, message), receiver.language),
  };
  // Both events carry the same data, written in the receiver's language: one goes to the channel,
  // the other to the receiver personally.
  backend.socket.emit(`private-channel.${channel.id}`, 'message.sent', data);
  backend.socket.emit(`private-user.${receiver.id}`, 'message.sent', data);
  // Only a message from a super-admin to a provider-serviceman carries 'supper-admin'. Otherwise
  // the sender's role is sent unchanged.
  const administration =
    from.role === 'super-admin' && to.role === 'provider-serviceman' ? 'supper-admin' : from.role;
  const name = joined(sender.first_name, ' ', sender.last_name);
  notify(backend, receiver, to.role, {
    type: 'chatting',
    title: name,
    body: message.message ?? (message.extra_ids.length > 0 ? extrasQuestion : filesSent),
    channel_id: channel.id,
    user_name: textIn(receiver.language, name),
    user_image: sender.picture ? ask.origin + sender.picture : '',
    user_phone: sender.phone,
    user_type: administration,
  });
  return message;
}

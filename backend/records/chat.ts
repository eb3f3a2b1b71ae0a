/*
 * Builds the API views of chat channels and messages, with the offers, extras and files attached
 * to them. channelView sums up a channel by its members and last message, while messageView
 * follows the ids in one message to its sender, offer and extras. The status of an offer is worked
 * out on each read and isn't stored here.
 */
import type { Ask } from '../ask.ts';
import { wall } from '../clock.ts';
import { isInBusiness } from '../rules/bids.ts';
import type { Channel, ChannelMember, Message, Offer, StoredFile } from '../tables/chat.ts';
import { joined } from '../words.ts';
import { extraView } from './bookings.ts';
import { bareName } from './files.ts';
import { sum } from './money.ts';
import { customerProvider, userView } from './people.ts';

/**
 * `Plan.PDF` gives `pdf`. A name without a dot comes back whole, because lastIndexOf gives -1 and
 * the slice then starts at 0.
 */
const ending = (name: string) => name.slice(name.lastIndexOf('.') + 1).toLowerCase();

function chatUser(ask: Ask, member: Pick<ChannelMember, 'user_id' | 'role'>) {
  const account = ask.state.accounts.get(member.user_id);
  // Only the role `provider-admin` leads to a business; members with other roles get a null
  // provider.
  const business = account && member.role === 'provider-admin' ? ask.state.businessOf(account) : undefined;
  if (!account) return null;
  return {
    ...userView(account),
    user_type: member.role,
    provider: business ? customerProvider(ask, business) : null,
  };
}

/**
 * A sender who isn't among the members of the channel is treated as a customer.
 */
const roleIn = (channel: Channel, user: string) =>
  channel.members.find((member) => member.user_id === user)?.role ?? 'customer';

export function channelView(ask: Ask, channel: Channel) {
  // Takes the last stored message as the latest, without sorting, so messages must be stored in
  // the order they were sent.
  const last = ask.state.messages.all((message) => message.channel_id === channel.id).at(-1);
  const sender = last && ask.state.accounts.get(last.user_id);
  return {
    id: channel.id,
    reference_id: channel.reference_id,
    reference_type: channel.reference_type,
    deleted_at: null,
    created_at: channel.created_at,
    updated_at: channel.updated_at,
    last_sent_message: last?.message ?? null,
    last_sent_attachment_type: last?.files[0] ? ending(last.files[0].name) : null,
    last_message_sent_user: sender ? joined(sender.first_name, ' ', sender.last_name) : null,
    last_sent_files_count: last?.files.length ?? 0,
    channel_users_count: 2,
    channel_users: channel.members.map((member) => ({
      id: member.id,
      channel_id: channel.id,
      user_id: member.user_id,
      is_read: member.is_read,
      deleted_at: null,
      created_at: channel.created_at,
      updated_at: member.updated_at,
      user: chatUser(ask, member),
    })),
  };
}

/**
 * The size is in whole KB and at least 1: 300 bytes give 1 KB, and 2600 bytes give 3 KB.
 */
const fileView = ({ id, path, name, size }: StoredFile, { id: conversation_id, created_at }: Message) => ({
  id,
  conversation_id,
  stored_file_name: bareName(path),
  stored_file_name_full_path: path,
  original_file_name: name,
  file_type: ending(name),
  file_size: `${Math.max(Math.round(size / 1024), 1)} KB`,
  created_at,
  updated_at: created_at,
});

/**
 * Returns the current status of an offer: an unanswered one may have expired, or its provider may be gone.
 */
export function offerStatus({ state, now }: Ask, { status, provider_id, valid_until }: Offer) {
  // An answered offer keeps its status for good. For a pending one the provider is checked before
  // the date, so an offer that has run out and whose provider is gone is `withdrawn`, not
  // `expired`.
  if (status !== 'pending') return status;
  if (!isInBusiness(state, provider_id)) return 'withdrawn';
  // The two times are compared directly, so valid_until must have the form that wall gives. An
  // offer without it doesn't expire.
  return valid_until && valid_until < wall(now) ? 'expired' : status;
}

/**
 * The computed status must come after the spread, or the stored `pending` would hide that an offer
 * has expired.
 */
export function offerView(ask: Ask, offer: Offer) {
  const { provider_id, customer_id: _, ...rest } = offer;
  const business = ask.state.businesses.get(provider_id);
  return {
    ...rest,
    status: offerStatus(ask, offer),
    provider: { company_name: business?.company_name ?? '', logo_full_path: business?.logo ?? '' },
  };
}

function extraRequest({ state }: Ask, ids: string[]) {
  // Ids of extras that no longer exist drop out. The first one left determines the booking, so all
  // extras of a message must belong to the same booking; with none left, the request is null.
  const items = ids.flatMap((id) => state.extras.get(id) ?? []);
  const booking = state.bookings.get(items[0]?.booking_id ?? '');
  if (!booking) return null;
  // One pending extra keeps the whole request pending. Once all are answered, the status of the
  // first stands for the request.
  const open = items.find((item) => item.status === 'pending');
  return {
    booking_id: booking.id,
    readable_id: booking.readable_id,
    items: items.map(extraView),
    total: sum(items, (item) => item.total),
    status: open ? 'pending' : (items[0]?.status ?? 'pending'),
  };
}

export function messageView(ask: Ask, channel: Channel, message: Message) {
  const offer = ask.state.offers.get(message.offer_id ?? '');
  return {
    id: message.id,
    channel_id: message.channel_id,
    user_id: message.user_id,
    message: message.message,
    deleted_at: null,
    created_at: message.created_at,
    updated_at: message.created_at,
    user: chatUser(ask, { user_id: message.user_id, role: roleIn(channel, message.user_id) }),
    offer: offer ? offerView(ask, offer) : null,
    extra_request: extraRequest(ask, message.extra_ids),
    conversation_files: message.files.map((file) => fileView(file, message)),
  };
}

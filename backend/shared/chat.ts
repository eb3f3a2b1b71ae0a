/*
 * Runs the chat between customers, providers, servicemen and the administration, and the offers
 * that a provider makes in it. The same set of paths is built once for each app, and the paths
 * that only some apps have are added to the results afterwards. Each request is first turned into
 * a speaker, a user id with a role, and channels are found by that pair. An offer starts as
 * pending, is posted as a chat message, and can then be accepted, declined or withdrawn; accepting
 * it also creates a CRM job.
 */
import { ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import type { Side } from '../configuration.ts';
import { adminId } from '../data/people.ts';
import { notify } from '../notify.ts';
import { channelView, messageView, offerStatus, offerView } from '../records/chat.ts';
import { rounded, sum } from '../records/money.ts';
import { eligibility } from '../records/people.ts';
import { isFields, listOf } from '../request.ts';
import { channelOf, sendMessage, type Speaker } from '../rules/chat.ts';
import { jobFromOffer } from '../rules/crm.ts';
import { Paths } from '../service.ts';
import { newId, type Account } from '../state.ts';
import type { Channel, Offer, Role } from '../tables/chat.ts';
import { store } from '../uploads.ts';
import { found, joined, say } from '../words.ts';

const roles: Record<Side, Role> = {
  customer: 'customer',
  provider: 'provider-admin',
  serviceman: 'provider-serviceman',
};
/**
 * The administration takes part as one fixed speaker, so each user has a single channel with it.
 */
const administration: Speaker = { user_id: adminId, role: 'super-admin' };

/** Returns the user's account, with the role of the app that has sent the request. */
function speaker(ask: Ask): Speaker {
  if (ask.side === 'provider') return { user_id: ask.business.user_id, role: 'provider-admin' };
  if (ask.side === 'serviceman') return { user_id: ask.serviceman.user_id, role: 'provider-serviceman' };
  return { user_id: ask.account.id, role: 'customer' };
}

/**
 * The id and the role must both match, so a channel that a user joined in one role stays out of
 * the app for another role.
 */
const memberOf = (channel: Channel, { user_id, role }: Speaker) =>
  channel.members.find((member) => member.user_id === user_id && member.role === role);
const otherThan = (channel: Channel, { user_id }: Speaker) =>
  channel.members.find((member) => member.user_id !== user_id);

function channelsOf(ask: Ask, who: Speaker) {
  return ask.state.channels
    .all((channel) => memberOf(channel, who) !== undefined)
    .toSorted((one, other) => other.updated_at.localeCompare(one.updated_at));
}

/**
 * An unknown channel and one without the user as a member both give 404. Paths that take a channel
 * id from the request go through this check.
 */
function ownChannel(ask: Ask, id: string) {
  const channel = ask.state.channels.get(id);
  return channel && memberOf(channel, speaker(ask)) ? channel : refuse(404);
}

const fileEndings = ['png', 'jpg', 'jpeg', 'csv', 'txt', 'xlx', 'xls', 'pdf'];

/** Creates the chat's paths for one role's app. They differ only in the role of the user. */
function chat(side: Side) {
  const paths = new Paths(`/api/v1/${side}/chat`);
  const { get, post } = paths;

  get('/channel-list', (ask) => {
    const who = speaker(ask);
    const admin = channelOf(ask.backend, who, administration);
    const kind = { customer: 'customer', provider: 'provider-admin', serviceman: 'provider-serviceman' }[
      ask.query('type')
    ];
    // The administration's channel is sent separately, so it is left out of the rows. This
    // compares objects, so it relies on channelOf returning the stored channel and not a copy. An
    // unknown or missing type gives an undefined kind, which lists the channels with all roles.
    const rows = channelsOf(ask, who).filter(
      (channel) => channel !== admin && (kind === undefined || otherThan(channel, who)?.role === kind),
    );
    return ok({
      channelList: ask.page(rows, (channel) => channelView(ask, channel)),
      adminChannel: channelView(ask, admin),
    });
  });

  post('/channel-list-search', (ask) => {
    const who = speaker(ask);
    const search = ask.text('search');
    const rows = channelsOf(ask, who).filter((channel) => {
      // The search covers the other member's full name and, if that account has a business, the
      // company's name. A channel whose other member has no account is left out.
      const other = ask.state.accounts.get(otherThan(channel, who)?.user_id ?? '');
      const business = other && ask.state.businessOf(other);
      return (
        other && found(search, joined(other.first_name, ' ', other.last_name), business?.company_name ?? null)
      );
    });
    return ok(ask.page(rows, (channel) => channelView(ask, channel), 50));
  });

  get('/conversation', (ask) => {
    const channel = ownChannel(ask, ask.query('channel_id'));
    const member = memberOf(channel, speaker(ask));
    // Opening the newest page marks the channel as read for this member; loading older pages, from
    // offset 2 on, does not. A missing offset counts as 1.
    if (member && Number(ask.query('offset') || 1) === 1) member.is_read = 1;
    const messages = ask.state.messages.all((message) => message.channel_id === channel.id).toReversed();
    return ok(ask.page(messages, (message) => messageView(ask, channel, message), 20));
  });

  post('/create-channel', (ask) => {
    // The account must exist, and partner must allow the contact, before channelOf is reached. A
    // refused request therefore leaves no empty channel behind.
    const to = ask.state.accounts.get(ask.needed('to_user')) ?? refuse(404);
    const reference = ask.text('reference_id');
    return ok(
      { id: channelOf(ask.backend, speaker(ask), partner(ask, to, reference), reference).id },
      'default_store_200',
    );
  });

  post('/send-message', (ask) => {
    const channel = ownChannel(ask, ask.needed('channel_id'));
    // Entries that are not uploaded files, such as text, are dropped without an error.
    const files = [...listOf(ask.body.files)].filter((file) => file instanceof File);
    if (
      files.some(
        (file) => !fileEndings.includes(file.name.slice(file.name.lastIndexOf('.') + 1).toLowerCase()),
      )
    ) {
      refuse(400, `The file must be a file of type: ${fileEndings.join('  ')}`, 'files');
    }
    // The limit comes from the configuration of the app in use and applies to documents as well as
    // images. Five files are accepted, a sixth is refused.
    const most = ask.backend.configuration(side).max_image_upload_size;
    if (files.length > 5 || files.some((file) => file.size > most))
      refuse(400, 'The file failed to upload.', 'files');
    const message = ask.text('message').trim();
    // A message needs text or a file. Spaces alone do not count as text, and a message with files
    // only is kept with null as its text.
    if (message === '' && files.length === 0) refuse(400, undefined, 'message');
    // Files are stored only here, after the checks above, so a refused message leaves no uploads
    // behind.
    sendMessage(ask, channel, speaker(ask).user_id, {
      message: message || null,
      files: files.map((file) => ({ id: newId(), path: store(ask, file), name: file.name, size: file.size })),
    });
    return ok(null, 'default_store_200');
  });

  return paths;
}

/** Returns the role in which the user can write to an account, or refuses the request. */
function partner(ask: Ask, to: Account, reference: string): Speaker {
  if (to.id === adminId) return administration;
  const { state, side } = ask;
  const business = state.businessOf(to);
  const man = state.servicemanOf(to);
  const booking = state.bookings.get(reference);
  const { user_id } = speaker(ask);
  if (side === 'customer') {
    // A customer can write to a serviceman only after a booking that was assigned to him.
    // Otherwise the account must own a business whose eligibility allows chat; another customer
    // has none and gives 403.
    if (man && state.bookings.first((one) => one.customer_id === user_id && one.serviceman_id === man.id)) {
      return { user_id: to.id, role: 'provider-serviceman' };
    }
    return business && eligibility(ask, business).chat
      ? { user_id: to.id, role: 'provider-admin' }
      : refuse(403);
  }
  // Both remaining apps speak for one business: the provider's own, or the serviceman's employer.
  // Within it, the provider reaches its servicemen and a serviceman reaches the owner.
  const provider = side === 'provider' ? ask.business : state.businesses.get(ask.serviceman.provider_id);
  if (side === 'provider' && man?.provider_id === provider?.id)
    return { user_id: to.id, role: 'provider-serviceman' };
  if (side === 'serviceman' && business && business === provider)
    return { user_id: to.id, role: 'provider-admin' };
  const served = booking
    ? booking.customer_id === to.id
    : state.bookings.first((one) => one.customer_id === to.id && one.provider_id === provider?.id) !==
      undefined;
  return served ? { user_id: to.id, role: roles.customer } : refuse(403);
}

export const customerChat = chat('customer');
export const providerChat = chat('provider');
export const servicemanChat = chat('serviceman');

for (const { get } of [customerChat, providerChat])
  get('/unread-count', (ask) => {
    const who = speaker(ask);
    // Counts channels, not messages: five new messages in one channel add 1.
    return ok({
      count: channelsOf(ask, who).filter((channel) => memberOf(channel, who)?.is_read === 0).length,
    });
  });

customerChat.get('/offers', (ask) => {
  const { id } = ask.account;
  const status = ask.query('status');
  return ok(
    ask.state.offers
      .all((offer) => offer.customer_id === id && (status === '' || offerStatus(ask, offer) === status))
      .toReversed()
      .map((offer) => offerView(ask, offer)),
  );
});

/**
 * Returns the stored offer itself, so callers change it directly. Someone else's offer gives 404.
 * An offer that is no longer pending gives 400 with its status in the code, such as
 * "offer_declined". The status comes from offerStatus and not from the stored field.
 */
function pending(ask: Ask, mine: (offer: Offer) => boolean) {
  const offer = ask.state.offers.get(ask.param('id'));
  if (!offer || !mine(offer)) return refuse(404);
  const status = offerStatus(ask, offer);
  return status === 'pending'
    ? offer
    : refuse(400, say('প্রস্তাবটি আর খোলা নেই', 'This offer is no longer open'), `offer_${status}`);
}

const tellOfferer = (ask: Ask, offer: Offer, accepted: boolean) => {
  const business = ask.state.businesses.get(offer.provider_id);
  notify(ask.backend, business && ask.state.accounts.get(business.user_id), 'provider-admin', {
    type: 'crm',
    crm_type: 'offer_response',
    title: accepted
      ? say('আপনার প্রস্তাবে রাজি হয়েছেন', 'Your offer was accepted')
      : say('প্রস্তাব ফিরিয়ে দেওয়া হয়েছে', 'Your offer was declined'),
    body: offer.title,
    ...(offer.crm_job_id ? { job_id: offer.crm_job_id } : {}),
  });
};

customerChat.post('/offer/:id/accept', (ask) => {
  const offer = pending(ask, (one) => one.customer_id === ask.account.id);
  offer.status = 'accepted';
  // The job's id must be on the offer before tellOfferer runs, which adds job_id to the notice
  // only if it is set. A declined offer has none.
  offer.crm_job_id = jobFromOffer(ask.backend, offer).id;
  tellOfferer(ask, offer, true);
  return ok(null, 'default_update_200');
});

customerChat.post('/offer/:id/decline', (ask) => {
  const offer = pending(ask, (one) => one.customer_id === ask.account.id);
  offer.status = 'declined';
  tellOfferer(ask, offer, false);
  return ok(null, 'default_update_200');
});

providerChat.post('/offer', (ask) => {
  const channel = ownChannel(ask, ask.needed('channel_id'));
  const who = speaker(ask);
  const customer = otherThan(channel, who);
  // An offer can be made only in a channel with a customer, not in one with a serviceman or the
  // administration.
  if (customer?.role !== 'customer') return refuse(400, undefined, 'channel_id');
  // Unusable items are dropped and the rest are kept; the request fails only if none remain. A
  // quantity must be above 0, while a price of 0 is allowed. Text that is not a number becomes
  // NaN, fails both comparisons and is dropped too.
  const items = listOf(ask.body.items).flatMap((item) =>
    isFields(item) &&
    typeof item.name === 'string' &&
    Number(item.quantity) > 0 &&
    Number(item.unit_price) >= 0
      ? [{ name: item.name, quantity: Number(item.quantity), unit_price: Number(item.unit_price) }]
      : [],
  );
  if (items.length === 0) refuse(400, undefined, 'items');
  const until = ask.text('valid_until');
  // The total is worked out here and not taken from the request: 2 at 150 and 1 at 99.5 give
  // 399.5. An offer stays valid to the end of its last day, so "2025-03-05T10:00" becomes
  // "2025-03-05 23:59:59". A missing title refuses the request before a row is added.
  const offer = ask.state.offers.add({
    id: newId(),
    channel_id: channel.id,
    provider_id: ask.business.id,
    customer_id: customer.user_id,
    title: ask.needed('title'),
    description: ask.text('description') || null,
    items,
    total: rounded(sum(items, (item) => item.quantity * item.unit_price)),
    scheduled_at: ask.text('scheduled_at') || null,
    valid_until: until ? `${until.slice(0, 10)} 23:59:59` : null,
    status: 'pending',
    crm_job_id: null,
    created_at: at(ask.now),
  });
  // The message carries the offer's id, which ties the entry in the chat to the offer.
  sendMessage(ask, channel, who.user_id, { message: offer.title, offer_id: offer.id });
  notify(ask.backend, ask.state.accounts.get(customer.user_id), 'customer', {
    type: 'crm',
    crm_type: 'offer',
    title: say('আপনার জন্য একটি প্রস্তাব', 'An offer for you'),
    body: offer.title,
    offer_id: offer.id,
    channel_id: channel.id,
  });
  return ok(null, 'default_store_200');
});

providerChat.post('/offer/:id/withdraw', (ask) => {
  // The offer must still be pending, so a provider cannot take back one that the customer has
  // already accepted.
  pending(ask, (one) => one.provider_id === ask.business.id).status = 'withdrawn';
  return ok(null, 'default_update_200');
});

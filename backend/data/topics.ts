/*
 * Lists the kinds of notification for providers and servicemen, with a value for each of three
 * channels. The provider's settings pages filter the rows by `user_type` and store a business's
 * own choices under the topic's `id`.
 */
import type { Flag } from '../state.ts';
import { say, type Text } from '../words.ts';

/**
 * 0 differs from `null`: `transaction` has an SMS channel that is off, while `chatting` has none.
 */
type Channel = Flag | null;

/** Describes a kind of notification. `null` means that it isn't available by this channel. */
const topic = (
  id: number,
  user_type: 'provider' | 'serviceman',
  key: string,
  title: Text,
  sub_title: Text,
  notification: Channel,
  sms: Channel,
  email: Channel,
) => ({ id: String(id), user_type, key, title, sub_title, value: { notification, sms, email } });

/**
 * Saved settings refer to these ids, so a reused id would inherit another topic's choices. A `key`
 * may repeat across user types, as `booking` does.
 */
export const topics = [
  topic(
    1,
    'provider',
    'booking',
    say('বুকিং', 'Bookings'),
    say('নতুন বুকিং ও পরিবর্তন', 'New bookings and changes'),
    1,
    1,
    1,
  ),
  topic(2, 'provider', 'chatting', say('চ্যাট', 'Chat'), say('নতুন বার্তা', 'New messages'), 1, null, 1),
  topic(
    3,
    'provider',
    'transaction',
    say('লেনদেন', 'Money'),
    say('টাকা তোলা ও পাওনা', 'Withdrawals and earnings'),
    1,
    0,
    1,
  ),
  topic(
    4,
    'provider',
    'advertisement',
    say('বিজ্ঞাপন', 'Advertisements'),
    say('অনুমোদন ও মেয়াদ', 'Approval and end'),
    1,
    null,
    1,
  ),
  topic(
    5,
    'provider',
    'subscription',
    say('প্ল্যান', 'Business plan'),
    say('মেয়াদ শেষের আগে', 'Before it runs out'),
    1,
    1,
    1,
  ),
  topic(
    6,
    'serviceman',
    'booking',
    say('কাজ', 'Jobs'),
    say('নতুন কাজ ও পরিবর্তন', 'New jobs and changes'),
    1,
    1,
    null,
  ),
  topic(7, 'serviceman', 'chatting', say('চ্যাট', 'Chat'), say('নতুন বার্তা', 'New messages'), 1, null, null),
];

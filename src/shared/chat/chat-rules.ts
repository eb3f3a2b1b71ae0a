import { unlessShort } from '#/shared/phone/call';
import type { Role } from '#/shared/session/opening';
import { configuration, side } from '#/shared/side/side';
import type { TextKey } from '#/ui/texts';

import type { ConversationUser } from './conversation-models';

/** A kind of people to write to, as the server's lists are asked for. */
export type PeerKind = 'customer' | 'provider' | 'serviceman';

export const peerNames = {
  customer: 'customer_role',
  provider: 'provider-admin',
  serviceman: 'provider-serviceman',
} as const satisfies Record<PeerKind, TextKey>;

/** All of a kind together. */
export const peerGroupNames = {
  customer: 'crm_customers',
  provider: 'providers',
  serviceman: 'servicemen',
} as const satisfies Record<PeerKind, TextKey>;

interface Phones {
  /** Stands below the name. */
  shown?: string | undefined;
  /** The button rings it up. */
  called?: string | undefined;
}

interface ChatRules {
  /** Whom one writes to, a tab of the inbox each. */
  readonly peers: readonly [PeerKind, PeerKind];
  /** Somebody's numbers; `business` is the one that they work for. */
  phonesOf(peer: ConversationUser, business: ConversationUser['provider']): Phones;
  /** An age counts days of the calendar, with today as the first one, and not whole days. */
  readonly countsCalendarDays?: boolean;
  /** The inbox shows what was written last letter by letter, such as the code of a gate, and not as a sentence. */
  readonly quotes?: boolean;
}

/** Some are stored without the "+"; a national number has none. */
const phoneOf = ({ provider, phone }: ConversationUser) =>
  (provider?.companyPhone ?? phone)?.replace(/^(?=[1-9])/, '+');

const withCall = (shown = ''): Phones => ({ shown, called: unlessShort(shown) });

/** Settings that say nothing about it hide no number; before there are any, nobody knows. */
function hidesCustomers() {
  const isKnown = side().settings().configuration.value !== undefined;
  return !isKnown || configuration().phoneNumberVisibilityForChatting === false;
}

const rules: Record<Role, ChatRules> = {
  customer: {
    peers: ['provider', 'serviceman'],
    phonesOf: (peer, business) => ({
      shown: configuration().phoneNumberVisibilityForChatting ? phoneOf(peer) : undefined,
      called: business?.companyPhone,
    }),
  },
  provider: {
    peers: ['customer', 'serviceman'],
    phonesOf: (peer) => (peer.userType === 'customer' && hidesCustomers() ? {} : withCall(phoneOf(peer))),
    countsCalendarDays: true,
  },
  serviceman: {
    peers: ['customer', 'provider'],
    phonesOf: (peer) => withCall(phoneOf(peer)),
    quotes: true,
  },
};

/** What tells the chats of one side from those of the others. */
export const chatRules = () => rules[side().role];

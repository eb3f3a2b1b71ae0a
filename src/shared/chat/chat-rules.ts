import { unlessShort } from '#/shared/phone/call';
import type { Role } from '#/shared/session/opening';
import { configuration, side } from '#/shared/side/side';
import type { TextKey } from '#/ui/texts';

import type { ConversationUser } from './conversation-models';

/** Kind of person to chat with. The server's parameter `type` has the same values. */
export type PeerKind = 'customer' | 'provider' | 'serviceman';

export const peerNames = {
  customer: 'customer_role',
  provider: 'provider-admin',
  serviceman: 'provider-serviceman',
} as const satisfies Record<PeerKind, TextKey>;

/** Text keys for the tabs of the inbox, one for each kind of chat partner. */
export const peerGroupNames = {
  customer: 'crm_customers',
  provider: 'providers',
  serviceman: 'servicemen',
} as const satisfies Record<PeerKind, TextKey>;

interface Phones {
  /** Phone number that is shown below the name. */
  shown?: string | undefined;
  /** Phone number that the call button dials. */
  called?: string | undefined;
}

interface ChatRules {
  /** Kinds of people that the user can chat with. Each has a tab in the inbox. */
  readonly peers: readonly [PeerKind, PeerKind];
  /** Returns a person's phone numbers; `business` is the provider that the person works for. */
  phonesOf(peer: ConversationUser, business: ConversationUser['provider']): Phones;
  /**
   * Whether a message's age is counted in calendar days (today is 1) instead of periods of 24 hours. Old
   * messages show their full date.
   */
  readonly countsCalendarDays?: boolean;
  /** Whether the inbox shows the last message exactly as written, such as "Gate B-7". */
  readonly showsExactText?: boolean;
}

/** Returns a phone number. A missing "+" is added, except to local numbers, which begin with 0. */
const phoneOf = ({ provider, phone }: ConversationUser) =>
  (provider?.companyPhone ?? phone)?.replace(/^(?=[1-9])/, '+');

const withCall = (shown = ''): Phones => ({ shown, called: unlessShort(shown) });

/** Returns whether customers' phone numbers are hidden. They always are until the configuration is loaded. */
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
    showsExactText: true,
  },
};

export const chatRules = () => rules[side().role];

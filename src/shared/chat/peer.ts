import { morvaneRealtime } from '#/shared/realtime/realtime';
import { configuration, side } from '#/shared/side/side';
import { t } from '#/ui/texts';

import type { PeerKind } from './chat-rules';
import type {
  ChannelData,
  ConversationData,
  ConversationUser,
  ConversationUserModel,
} from './conversation-models';

/** Returns whether a member or sender is the user. Until the user's id is known, compares the user type. */
const isSelf = ({ userId, user }: Pick<ConversationUserModel, 'userId' | 'user'>) =>
  morvaneRealtime.userId ? userId === morvaneRealtime.userId : user?.userType === side().userType;

/**
 * Returns the chat's two members: `own` is the user, `peer` the other person. `undefined` if one is missing.
 */
export function membersOf({ channelUsers: [first, second] = [] }: ChannelData) {
  if (!first || !second) return undefined;
  return isSelf(first) ? { own: first, peer: second } : { own: second, peer: first };
}

const kinds: Record<string, PeerKind> = {
  customer: 'customer',
  'provider-admin': 'provider',
  'provider-serviceman': 'serviceman',
};

/** Returns the kind of person, or `undefined` for Morvane's support team. */
export const kindOf = (user: ConversationUser | undefined) => kinds[user?.userType ?? ''];

export const isAdministration = (user: ConversationUser | undefined) => user?.userType === 'super-admin';

export const fullName = ({ firstName = '', lastName = '' }: ConversationUser) =>
  `${firstName} ${lastName}`.trim();

/** Returns the name to show. If there is no `user`, the account was closed. */
export function nameOf(user: ConversationUser | undefined) {
  if (!user) return t('chat_account_closed');
  return isAdministration(user) ? t('admin') : (user.provider?.companyName ?? fullName(user));
}

export function pictureOf(user: ConversationUser | undefined) {
  if (isAdministration(user)) return configuration().faviconFullPath;
  return user?.provider?.logoFullPath ?? user?.profileImageFullPath;
}

export const isOwn = (message: ConversationData) => isSelf(message);

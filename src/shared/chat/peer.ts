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

/** An account may be a customer's and a provider's at once, so that its kind says less than its id. */
const isSelf = ({ userId, user }: Pick<ConversationUserModel, 'userId' | 'user'>) =>
  morvaneRealtime.userId ? userId === morvaneRealtime.userId : user?.userType === side().userType;

/** The two who share a channel: this side's user and the other one. Nobody where one of them is missing. */
export function membersOf({ channelUsers: [first, second] = [] }: ChannelData) {
  if (!first || !second) return undefined;
  return isSelf(first) ? { own: first, peer: second } : { own: second, peer: first };
}

const kinds: Record<string, PeerKind> = {
  customer: 'customer',
  'provider-admin': 'provider',
  'provider-serviceman': 'serviceman',
};

/** None for the business that runs the marketplace. */
export const kindOf = (user: ConversationUser | undefined) => kinds[user?.userType ?? ''];

export const isAdministration = (user: ConversationUser | undefined) => user?.userType === 'super-admin';

export const fullName = ({ firstName = '', lastName = '' }: ConversationUser) =>
  `${firstName} ${lastName}`.trim();

/** Chats and messages without a user are those of an account that was closed. */
export function nameOf(user: ConversationUser | undefined) {
  if (!user) return t('chat_account_closed');
  return isAdministration(user) ? t('admin') : (user.provider?.companyName ?? fullName(user));
}

export function pictureOf(user: ConversationUser | undefined) {
  if (isAdministration(user)) return configuration().faviconFullPath;
  return user?.provider?.logoFullPath ?? user?.profileImageFullPath;
}

/** Whether this side's user wrote it. */
export const isOwn = (message: ConversationData) => isSelf(message);

import { ExtraRequest } from '#/shared/booking/extra-model';
import { as, flag01, integer, many, type Of, one, record, text } from '#/shared/records/record';

import { CrmOffer } from './crm-offer-model';

export const ConversationUser = record({
  id: text,
  firstName: text,
  lastName: text,
  phone: text,
  profileImageFullPath: text,
  isActive: flag01,
  /** "customer", "provider-admin", "provider-serviceman", or "super-admin" for Morvane's support team. */
  userType: text,
  /** The person's business, if the person is a provider. */
  provider: one(record({ id: text, companyName: text, companyPhone: text, logoFullPath: text })),
});
export type ConversationUser = Of<typeof ConversationUser>;

/** One of the two members of a chat, and whether this member has read it. */
export const ConversationUserModel = record({
  id: text,
  channelId: text,
  userId: text,
  isRead: flag01,
  updatedAt: text,
  user: one(ConversationUser),
});
export type ConversationUserModel = Of<typeof ConversationUserModel>;

/** A chat in the inbox. */
export const ChannelData = record({
  id: text,
  /** Id of what the chat is about, usually a booking. */
  referenceId: text,
  referenceType: text,
  lastSentMessage: text,
  lastSentAttachmentType: text,
  lastSentFilesCount: integer,
  /** First and last name of the last message's sender. */
  lastMessageSentUser: text,
  channelUsers: many(ConversationUserModel),
});
export type ChannelData = Of<typeof ChannelData>;

export const ConversationFile = record({
  id: text,
  address: as('stored_file_name_full_path', text),
  originalFileName: text,
  /** Extension of the file's name, such as "png". */
  fileType: text,
  fileSize: text,
});
export type ConversationFile = Of<typeof ConversationFile>;

/** A message of a chat. */
export const ConversationData = record({
  id: text,
  channelId: text,
  message: text,
  /** Id of the sender's account. */
  userId: text,
  createdAt: text,
  user: one(ConversationUser),
  conversationFiles: many(ConversationFile),
  offer: one(CrmOffer),
  extraRequest: one(ExtraRequest),
});
export type ConversationData = Of<typeof ConversationData>;

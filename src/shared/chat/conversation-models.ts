import { ExtraRequest } from '#/shared/booking/extra-model';
import { as, flag01, integer, many, type Of, one, record, text } from '#/shared/records/record';

import { CrmOffer } from './crm-offer-model';

/** Somebody who writes. */
export const ConversationUser = record({
  id: text,
  firstName: text,
  lastName: text,
  phone: text,
  profileImageFullPath: text,
  isActive: flag01,
  /** "customer", "provider-admin", "provider-serviceman" or "super-admin" for the business itself. */
  userType: text,
  /** The business of a provider. */
  provider: one(record({ id: text, companyName: text, companyPhone: text, logoFullPath: text })),
});
export type ConversationUser = Of<typeof ConversationUser>;

/** One of the two who share a channel. */
export const ConversationUserModel = record({
  id: text,
  channelId: text,
  userId: text,
  isRead: flag01,
  updatedAt: text,
  user: one(ConversationUser),
});
export type ConversationUserModel = Of<typeof ConversationUserModel>;

/** A chat as lists show it. */
export const ChannelData = record({
  id: text,
  /** What it is about, mostly a booking. */
  referenceId: text,
  referenceType: text,
  lastSentMessage: text,
  lastSentAttachmentType: text,
  lastSentFilesCount: integer,
  /** First and last name. */
  lastMessageSentUser: text,
  channelUsers: many(ConversationUserModel),
});
export type ChannelData = Of<typeof ChannelData>;

export const ConversationFile = record({
  id: text,
  address: as('stored_file_name_full_path', text),
  originalFileName: text,
  /** The ending of its name. */
  fileType: text,
  fileSize: text,
});
export type ConversationFile = Of<typeof ConversationFile>;

/** A message. */
export const ConversationData = record({
  id: text,
  channelId: text,
  message: text,
  /** Of who wrote it. */
  userId: text,
  createdAt: text,
  user: one(ConversationUser),
  conversationFiles: many(ConversationFile),
  offer: one(CrmOffer),
  extraRequest: one(ExtraRequest),
});
export type ConversationData = Of<typeof ConversationData>;

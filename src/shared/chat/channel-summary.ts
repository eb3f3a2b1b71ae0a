import { digits, t } from '#/ui/texts';

import { chatRules } from './chat-rules';
import type { ChannelData } from './conversation-models';
import { fullName, kindOf, membersOf } from './peer';

/**
 * Returns whether the user wrote the last message. Names are compared, because the server sends no id of the
 * sender.
 */
export const isLastOwn = (channel: ChannelData) => {
  const own = membersOf(channel)?.own.user;
  return own !== undefined && channel.lastMessageSentUser?.trim() === fullName(own);
};

/** Returns the last message of a chat in one line. */
export function summaryOf(channel: ChannelData) {
  const { lastSentMessage, lastSentAttachmentType: type, lastSentFilesCount, lastMessageSentUser } = channel;
  const isMine = isLastOwn(channel);
  if (!lastSentMessage && (type || lastSentFilesCount)) return filesInWords(type, lastSentFilesCount, isMine);
  const text = lastSentMessage || (lastMessageSentUser ? withoutWords(channel) : '');
  if (!text) return '';
  const said = isMine ? `${t('you')}: ${text}` : text;
  return chatRules().showsExactText ? said : sentence(said);
}

/**
 * Describes a last message that has no text: a request for extra work or a price offer. Servicemen send no
 * price offers.
 */
function withoutWords({ channelUsers = [] }: ChannelData) {
  const isWithServiceman = channelUsers.some(({ user }) => kindOf(user) === 'serviceman');
  return t(isWithServiceman ? 'extra_request' : 'price_for_job');
}

/** Describes the files of a message without text, such as "Sent 5 photos". `type` is a file extension. */
export function filesInWords(type: string | undefined, files = 1, isMine = false) {
  const arePhotos = type === 'png' || type === 'jpg';
  const count = digits(files);
  if (files < 2) {
    if (arePhotos) return t(isMine ? 'you_sent_a_photo' : 'sent_a_photo');
    return t(isMine ? 'you_sent_an_attachment' : 'sent_an_attachment');
  }
  if (arePhotos) return t(isMine ? 'you_sent_photos' : 'sent_photos', { count });
  return t(isMine ? 'you_sent_attachments' : 'sent_attachments', { count });
}

const sentence = (text: string) => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();

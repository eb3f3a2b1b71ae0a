/*
 * Builds the chat's requests and hands them to the current side's client. Answers are passed on
 * undecoded, so callers such as `ChatInbox` turn them into records. The side is looked up on each
 * call, not stored.
 */
import { withQuery } from '#/shared/api/path';
import { side } from '#/shared/side/side';

import type { PeerKind } from './chat-rules';
import type { Written } from './message-draft';

/** Requests of the chat. Their paths differ between the roles only in the prefix. */
export class ConversationRepo {
  /**
   * `offset` is a page number, not a count of rows: `lookFor` starts at 1 and adds 1 up to
   * `lastPage`.
   */
  getChannelList(offset: number, type: PeerKind) {
    return this.get('channel-list', { limit: 10, offset, type });
  }

  /**
   * Asks for one page of up to 50 chats of all kinds; `resultsOf` splits them by tab afterwards.
   */
  searchChannelList(search: string) {
    return this.post('channel-list-search', { limit: '50', offset: '1', search });
  }

  getConversation(channelId: string, offset: number) {
    return this.get('conversation', { channel_id: channelId, offset });
  }

  /** Returns the chat with a person. The server creates it if there is none. */
  createChannel(userId: string, bookingId: string) {
    return this.post('create-channel', {
      to_user: userId,
      reference_id: bookingId,
      reference_type: 'booking_id',
    });
  }

  sendMessage(channelId: string, { text, images, documents }: Written) {
    const fields = { message: text, channel_id: channelId };
    return side()
      .client()
      .postMultipartDataConversation(this.path('send-message'), fields, images, documents);
  }

  private get(name: string, query: Record<string, string | number>) {
    return side()
      .client()
      .getData(withQuery(this.path(name), query));
  }

  private post(name: string, body: object) {
    return side().client().postData(this.path(name), body);
  }

  private path(name: string) {
    return `${side().api}/chat/${name}`;
  }
}

/*
 * Keeps the count of unread chats for the customer app, and fetches it again on each piece of
 * "chat" news until the controller is disposed.
 */
import { observable } from 'mobx';

import { ApiClient } from '#/customer/api/api-client';
import { news } from '#/customer/helper/news';
import { succeeded } from '#/shared/api/answer';
import { integer, isObject } from '#/shared/records/record';
import { find, register } from '#/ui/registry';

/** What providers write to the customer outside of bookings. */
export class CuCrmController {
  /** Conversations with something that the customer hasn't read. */
  @observable accessor unreadCount = 0;
  private readonly stopHearing = news.on('chat', () => void this.getUnreadCount());

  constructor(private readonly apiClient: ApiClient) {}

  async getUnreadCount() {
    const answer = await this.apiClient.getData('/api/v1/customer/chat/unread-count');
    // A failed request keeps the last known count instead of showing 0.
    if (!succeeded(answer)) return;
    const { content } = answer;
    // Accepts both `{ count: 3 }` and a bare 3; anything unreadable becomes 0.
    this.unreadCount = integer.read(isObject(content) ? content.count : content) ?? 0;
  }

  dispose() {
    this.stopHearing();
  }
}

register(CuCrmController, () => new CuCrmController(find(ApiClient)));

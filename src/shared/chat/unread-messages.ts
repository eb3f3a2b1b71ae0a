import { observable, observableRef } from 'mobx';

import { succeeded } from '#/shared/api/answer';
import { follow } from '#/shared/news/follow';
import { integer, isObject } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { find } from '#/ui/registry';

import type { ChatInbox } from './chat-inbox';

/** Number of chats with unread messages. */
export class UnreadMessages {
  @observable private accessor counted = 0;
  /** The inbox, loaded only for servicemen: the server doesn't count their unread chats, so the app does. */
  @observableRef private accessor inbox: ChatInbox | undefined;
  private readonly stopFollowing = follow(['chat'], () => this.load());

  get count() {
    return this.inbox?.unread ?? this.counted;
  }

  async load() {
    if (side().role === 'serviceman') return this.loadInbox();
    const answer = await side().client().getData(`${side().api}/chat/unread-count`);
    if (!succeeded(answer)) return;
    const { content } = answer;
    this.counted = integer.read(isObject(content) ? content.count : content) ?? 0;
  }

  dispose() {
    this.stopFollowing();
  }

  private async loadInbox() {
    // There is nothing to do if the inbox is loaded already, since it refreshes by itself.
    if (this.inbox) return;
    const { ChatInbox } = await import('./chat-inbox');
    this.inbox = find(ChatInbox);
    await this.inbox.load();
  }
}

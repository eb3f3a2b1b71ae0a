import { observable } from 'mobx';

import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { record, text } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { Conversation } from './conversation';
import { ConversationRepo } from './conversation-repo';

const Created = record({ id: text });

interface Partner {
  /** The other's account. */
  id: string;
  /** Stands in the field already, ready to be sent. */
  draft?: string;
}

export class ConversationController {
  /** While a conversation is being opened. */
  @observable accessor isCreating = false;
  private readonly conversations = new Map<string, Conversation>();
  private readonly repo = find(ConversationRepo);

  /** One chat: all that is done there belongs to it, however many are open. */
  conversation(channelId: string) {
    const known = this.conversations.get(channelId);
    if (known) return known;
    const conversation = new Conversation(channelId);
    this.conversations.set(channelId, conversation);
    return conversation;
  }

  /** Opens the conversation with somebody, a new one if there is none; `bookingId` says what it is about. */
  async createChannel({ id, draft = '' }: Partner, bookingId = '') {
    if (this.isCreating) return;
    this.isCreating = true;
    const answer = await this.repo.createChannel(id, bookingId);
    this.isCreating = false;
    const { id: channelId } = Created.fromJson(answer.content);
    if (!succeeded(answer) || !channelId) {
      ApiChecker.checkApi(answer);
      return;
    }
    const writing = this.conversation(channelId).draft;
    writing.text ||= draft;
    navigator.to(side().links.chat(channelId));
  }

  dispose() {
    for (const conversation of this.conversations.values()) conversation.dispose();
  }
}

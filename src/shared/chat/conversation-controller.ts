import { change } from '#/shared/api/change';
import { record, text } from '#/shared/records/record';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { ChatInbox } from './chat-inbox';
import { Conversation } from './conversation';
import { ConversationRepo } from './conversation-repo';

const Created = record({ id: text });

interface Partner {
  /** Id of the other person's account. */
  id: string;
  /** Text to put into the message field, ready to be sent. */
  draft?: string;
}

export class ConversationController {
  private readonly conversations = new Map<string, Conversation>();
  private readonly repo = find(ConversationRepo);

  /** Returns the chat's `Conversation`: the same object for every page that shows this chat. */
  conversation(channelId: string) {
    const known = this.conversations.get(channelId);
    if (known) return known;
    const conversation = new Conversation(channelId);
    this.conversations.set(channelId, conversation);
    return conversation;
  }

  /**
   * Opens the chat with a person, and creates it first if there is none. `bookingId` is the booking to talk
   * about.
   */
  async createChannel({ id, draft = '' }: Partner, bookingId = '') {
    const { here } = navigator;
    const request = this.repo.createChannel(id, bookingId);
    // If the response gets lost, there is no need to check whether the chat was created: the user can try
    // again and gets the same chat.
    if ((await change(request)) !== true) return;
    const { id: channelId } = Created.fromJson((await request).content);
    if (!channelId) return;
    if (bookingId) find(ChatInbox).setBooking(channelId, bookingId);
    const conversation = this.conversation(channelId);
    if (draft) void conversation.restored.then(() => conversation.beginWith(draft));
    if (!here.isLeft) navigator.to(side().pages.chat({ channelId }));
  }

  dispose() {
    for (const conversation of this.conversations.values()) conversation.dispose();
  }
}

import { action, observable, reaction, when } from 'mobx';

import { isInFront } from '#/platform/life-cycle';
import { unsent } from '#/shared/form/unsent';
import { follow } from '#/shared/news/follow';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { flag, many, record, text } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { ChatInbox } from './chat-inbox';
import { MessageDraft, filesOf, type Written } from './message-draft';
import { MessageList } from './message-list';
import { Outbox } from './outbox';
import { isOwn, membersOf } from './peer';
import { UnreadMessages } from './unread-messages';

/**
 * An unsent message, as stored on the device. `after` is the id of the message above it. `isUnsure` means
 * that the server may have received it.
 */
const KeptMessage = record({ key: text, text, after: text, isUnsure: flag });

/**
 * Stored files by the `key` of their unsent message. Files of the message that the user is still writing have
 * an empty key.
 */
type KeptFiles = Partial<Record<string, Omit<Written, 'text'>>>;

/** One chat: its messages, the draft, and the messages that are being sent. */
export class Conversation {
  readonly messages: MessageList;
  readonly draft = new MessageDraft();
  readonly outbox: Outbox;
  /**
   * Messages whose time is shown after a tap. For a message's text, the set holds the message's id, such as
   * "12"; for its attachments, it holds "12 files".
   */
  readonly timesShown = observable.set<string>();
  /** Whether "Send" was tapped while photos are still being made smaller. */
  @observable accessor waitsForPhotos = false;
  /** Whether the chat wasn't found in the user's lists. The title bar then shows "Chat" instead of a name. */
  @observable accessor isNotFound = false;
  private readonly inbox = find(ChatInbox);
  /** Resolves when the stored draft and the unsent messages are shown again. */
  readonly restored: Promise<void>;
  private stopKeeping: (() => void) | undefined;
  private isOver = false;
  private isWatched = false;
  private opening = '';

  constructor(readonly id: string) {
    this.messages = new MessageList(id);
    const { messages } = this;
    this.outbox = new Outbox(id, {
      get items() {
        return messages.items;
      },
      refresh: () => this.refresh(),
    });
    this.restored = this.restore();
  }

  get channel() {
    return this.inbox.channels.get(this.id);
  }

  /** The other person in the chat, once loaded. */
  get peer() {
    const member = this.channel && membersOf(this.channel)?.peer.user;
    return member ?? this.messages.items?.find((message) => !isOwn(message))?.user;
  }

  /**
   * Whether enough is loaded to tell if the other person still has an account. If the chat is loaded but the
   * person is missing, the account was closed.
   */
  get isKnown() {
    return (this.peer ?? this.channel) !== undefined;
  }

  /** Whether nobody will read new messages: the other person's account is closed or inactive. */
  get isDeserted() {
    return this.isKnown && (!this.peer || this.peer.isActive === false);
  }

  /** The provider that the other person owns or works for, if the loaded messages name it. */
  get provider() {
    const { peer, messages } = this;
    return (
      peer?.provider ??
      messages.items?.find((message) => !isOwn(message) && message.user?.provider)?.user?.provider
    );
  }

  get bookingId() {
    const { referenceId, referenceType = '' } = this.channel ?? {};
    return referenceType.toLowerCase().includes('booking') ? referenceId : undefined;
  }

  /** Sends the draft. If photos are still being made smaller, waits for them. */
  async send() {
    const { draft } = this;
    if (this.waitsForPhotos) return;
    if (draft.isPreparing) {
      this.waitsForPhotos = true;
      await when(() => !draft.isPreparing);
      this.waitsForPhotos = false;
      // Don't send the message if none of its photos can be read, or if there are too many.
      if (this.isOver || draft.files.length === 0 || draft.isOverLimit) return;
    }
    await this.sendNow();
  }

  /** Puts a prepared sentence into the draft. It is only stored once the user has changed it. */
  beginWith(sentence: string) {
    const { draft } = this;
    if (!draft.text || draft.text === this.opening) draft.text = sentence;
    else if (!draft.text.includes(sentence)) draft.text = `${draft.text}\n${sentence}`;
    this.opening = sentence;
  }

  toggleTime(of: string) {
    const showed = this.timesShown.has(of);
    this.timesShown.clear();
    if (!showed) this.timesShown.add(of);
  }

  /** Loads new messages. The server then marks the chat as read. */
  async refresh() {
    const isFresh = await this.messages.refresh();
    if (isFresh) {
      this.outbox.compare(this.messages.items ?? []);
      this.inbox.markRead(this.id);
      // If the user has left the chat while a photo was being sent, reload the inbox to show the new message
      // there.
      if (!this.isWatched) this.inbox.reload();
    }
    return isFresh;
  }

  /** Loads new messages, and the other person's name if it is still missing. */
  catchUp() {
    return Promise.all([this.refresh(), this.lookForPeer()]);
  }

  /** Keeps the chat up to date until the returned function is called. */
  follow() {
    // Load only while the app is in front, because the server marks loaded messages as read.
    const catchUp = () => isInFront() && this.catchUp();
    this.isWatched = true;
    void catchUp();
    morvaneRealtime.watchConversation(this.id);
    // Reload after changes of bookings and CRM records too: cards in this chat show whether extra work or a
    // price offer was accepted.
    const stop = follow(
      ['chat', 'crm', 'booking'],
      catchUp,
      (about) => !('channelId' in about) || [undefined, this.id].includes(about.channelId),
    );
    return () => {
      morvaneRealtime.unwatchConversation(this.id);
      stop();
      this.isWatched = false;
      // Reload the inbox, which shows each chat's last message and whether it was read.
      this.inbox.reload();
      void find(UnreadMessages).load();
    };
  }

  dispose() {
    this.isOver = true;
    this.stopKeeping?.();
  }

  private async lookForPeer() {
    await this.inbox.lookFor(this.id);
    this.isNotFound = !this.channel;
  }

  /**
   * Moves the draft into the outbox in a single MobX action, so that the stored copy always contains the
   * message.
   */
  @action private sendNow() {
    return this.outbox.send(this.draft.take());
  }

  private async restore() {
    const { draft, outbox } = this;
    const { text: written, messages, files: kept } = (await unsent.read(this.place))?.values ?? {};
    if (this.isOver) return;
    const files = (kept ?? {}) as KeptFiles;
    draft.text ||= text.read(written) ?? '';
    if (draft.files.length === 0) draft.attach(files['']);
    for (const { key = '', text = '', ...sending } of many(KeptMessage).read(messages) ?? []) {
      const { images = [], documents = [] } = files[key] ?? {};
      // Skip a message without text if its files couldn't be restored.
      if (text || files[key]) outbox.restore({ text, images, documents }, sending);
    }
    this.stopKeeping = reaction(
      () => this.writing,
      (writing) => unsent.keep(this.place, writing),
      { fireImmediately: true },
    );
  }

  private get place() {
    return `chat ${this.id}`;
  }

  /** The draft and the unsent messages, in the form in which they are stored. */
  private get writing() {
    const { draft, outbox } = this;
    const waiting = outbox.items.filter(({ hasArrived }) => !hasArrived);
    const written = [{ key: '', written: draft as Written }, ...waiting];
    const withFiles = written.filter(({ written }) => filesOf(written).length > 0);
    const text = draft.text === this.opening ? '' : draft.text;
    if (!text && withFiles.length + waiting.length === 0) return undefined;
    return {
      text,
      messages: waiting.map(({ key, written: { text }, after, isUnsure }) =>
        KeptMessage.toJson({ key, text, after, isUnsure }),
      ),
      files: Object.fromEntries(
        withFiles.map(({ key, written: { images, documents } }) => [key, { images, documents }]),
      ),
    };
  }
}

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

/** One that couldn't be sent. `after` names the message below which it stands; `isUnsure` says that it may have arrived. */
const KeptMessage = record({ key: text, text, after: text, isUnsure: flag });

/** Those of the message that is being written stand under an empty key, the others under that of their message. */
type KeptFiles = Partial<Record<string, Omit<Written, 'text'>>>;

/** One chat, with all that is read and written there. */
export class Conversation {
  readonly messages: MessageList;
  readonly draft = new MessageDraft();
  readonly outbox: Outbox;
  /** The messages whose time shows: the one that was tapped last. */
  readonly timesShown = observable.set<string>();
  /** "Send" was tapped while photos are still being made smaller. */
  @observable accessor waitsForPhotos = false;
  /** Nobody is to be found: the placeholder for the name goes. */
  @observable accessor isNobodys = false;
  private readonly inbox = find(ChatInbox);
  /** Resolves when what was written before and never sent is here again. */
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

  /** Who writes back, as soon as that is known. */
  get peer() {
    const member = this.channel && membersOf(this.channel)?.peer.user;
    return member ?? this.messages.items?.find((message) => !isOwn(message))?.user;
  }

  /** Whether it has come so far that somebody without a name has closed the account. */
  get isKnown() {
    return (this.peer ?? this.channel) !== undefined;
  }

  /** Nobody reads what is written here: the other one has closed the account, or doesn't work any more. */
  get isDeserted() {
    return this.isKnown && (!this.peer || this.peer.isActive === false);
  }

  /** The business behind the other one, as far as the chat knows it. */
  get provider() {
    const { peer, messages } = this;
    return (
      peer?.provider ??
      messages.items?.find((message) => !isOwn(message) && message.user?.provider)?.user?.provider
    );
  }

  /** The booking that it is about. */
  get bookingId() {
    const { referenceId, referenceType = '' } = this.channel ?? {};
    return referenceType.toLowerCase().includes('booking') ? referenceId : undefined;
  }

  /** Photos that were picked go along, though they may not be ready yet. */
  async send() {
    const { draft } = this;
    if (this.waitsForPhotos) return;
    if (draft.isPreparing) {
      this.waitsForPhotos = true;
      await when(() => !draft.isPreparing);
      this.waitsForPhotos = false;
      // The user reads why they can't go, or not all of them, and may want to write something else then.
      if (this.isOver || draft.files.length === 0 || draft.isOverLimit) return;
    }
    await this.sendNow();
  }

  /** Begins with a sentence of the app's. It is no text of the user's until he adds to it. */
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

  /** Shows what is new, and says so to the other one: the server takes it as read. */
  async refresh() {
    const isFresh = await this.messages.refresh();
    if (isFresh) {
      this.outbox.compare(this.messages.items ?? []);
      this.inbox.markRead(this.id);
      // A photo may have arrived after the user went back to his chats.
      if (!this.isWatched) this.inbox.reload();
    }
    return isFresh;
  }

  /** Brings what is new, and whatever couldn't be had before. */
  catchUp() {
    return Promise.all([this.refresh(), this.lookForPeer()]);
  }

  /** Keeps up with the other one until the function that this gives back is called. */
  follow() {
    // What comes while nobody looks hasn't been read.
    const catchUp = () => isInFront() && this.catchUp();
    this.isWatched = true;
    void catchUp();
    morvaneRealtime.watchConversation(this.id);
    // Somebody may have answered an offer, or whether extra work shall be done.
    const stop = follow(
      ['chat', 'crm', 'booking'],
      catchUp,
      (about) => !('channelId' in about) || [undefined, this.id].includes(about.channelId),
    );
    return () => {
      morvaneRealtime.unwatchConversation(this.id);
      stop();
      this.isWatched = false;
      // Whoever goes back sees what was read and written here.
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
    this.isNobodys = !this.channel;
  }

  /** In one step, so that no moment keeps neither. */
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
      // A message that was nothing but its files is gone with them.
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

  /** All that isn't sent, as it is kept. */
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

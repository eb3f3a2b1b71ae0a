import { action, autorun, observable, reaction } from 'mobx';

import { onConnectivity } from '#/platform/connectivity';
import { onResumed } from '#/platform/life-cycle';
import { news } from '#/shared/news/news';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { find } from '#/ui/registry';

import { ChatInbox } from './chat-inbox';
import { Draft, filesOf } from './draft';
import { keptWriting } from './kept-writing';
import { MessageList } from './message-list';
import { Outbox } from './outbox';
import { isOwn, membersOf } from './peer';
import { UnreadMessages } from './unread-messages';

/** One chat, with all that is read and written there. */
export class Conversation {
  readonly messages: MessageList;
  readonly draft = new Draft();
  readonly outbox: Outbox;
  /** The messages whose time shows: the one that was tapped last. */
  readonly timesShown = observable.set<string>();
  /** Nobody is to be found: the placeholder for the name goes. */
  @observable accessor isNobodys = false;
  private readonly inbox = find(ChatInbox);
  /** Resolves when what an earlier start of the app left unsent is here again. */
  readonly restored: Promise<void>;
  private stopKeeping: (() => void) | undefined;
  private isOver = false;

  constructor(readonly id: string) {
    this.messages = new MessageList(id);
    const { messages } = this;
    this.outbox = new Outbox(id, {
      get items() {
        return messages.items;
      },
      refresh: () => this.refresh(),
    });
    this.draft.text = keptWriting.read(id).text ?? '';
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

  /** In one step, so that no moment keeps neither. */
  @action send() {
    return this.outbox.send(this.draft.take());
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
    }
    return isFresh;
  }

  /** Brings what is new, and whatever couldn't be had before. */
  catchUp() {
    return Promise.all([this.refresh(), this.lookForPeer()]);
  }

  /** Keeps up with the other one until the function that this gives back is called. */
  follow() {
    const catchUp = () => void this.catchUp();
    catchUp();
    morvaneRealtime.watchConversation(this.id);
    const stops = [
      news.on('chat', ({ channelId = this.id }) => channelId === this.id && catchUp()),
      // Somebody may have answered an offer, or whether extra work shall be done.
      news.on('crm', catchUp),
      news.on('booking', catchUp),
      // Whatever came meanwhile was told to nobody.
      onConnectivity((online) => online && catchUp()),
      onResumed(catchUp),
    ];
    return () => {
      morvaneRealtime.unwatchConversation(this.id);
      for (const stop of stops) stop();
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

  private async restore() {
    const { id, draft, outbox } = this;
    const files = await keptWriting.readFiles(id);
    if (this.isOver) return;
    if (draft.files.length === 0) draft.attach(files['']);
    for (const { key = '', text = '', ...sending } of keptWriting.read(id).unsent ?? []) {
      const { images = [], documents = [] } = files[key] ?? {};
      // A message that was nothing but its files is gone with them.
      if (text || files[key]) outbox.restore({ text, images, documents }, sending);
    }
    this.keep();
  }

  private keep() {
    const { id, draft, outbox } = this;
    const unsent = () => outbox.items.filter(({ hasArrived }) => !hasArrived);
    const stops = [
      autorun(() => {
        const texts = unsent().map(({ key, written: { text }, after, isUnsure }) => ({
          key,
          text,
          after,
          isUnsure,
        }));
        keptWriting.keep(id, { text: draft.text, unsent: texts });
      }),
      reaction(
        () => [{ key: '', written: { images: draft.images, documents: draft.documents } }, ...unsent()],
        (messages) => {
          const withFiles = messages.filter(({ written }) => filesOf(written).length > 0);
          const files = withFiles.map(({ key, written: { images, documents } }) => [
            key,
            { images: images.map(({ key, file }) => ({ key, file })), documents: [...documents] },
          ]);
          void keptWriting.keepFiles(id, Object.fromEntries(files));
        },
      ),
    ];
    this.stopKeeping = () => {
      for (const stop of stops) stop();
    };
  }
}

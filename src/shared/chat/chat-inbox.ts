import { observable, observableRef } from 'mobx';

import { ask, ReadFailure } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { follow } from '#/shared/news/follow';
import { one, under } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { chatRules, type PeerKind } from './chat-rules';
import { ChannelData } from './conversation-models';
import { ConversationRepo } from './conversation-repo';
import { kindOf, membersOf } from './peer';
import { UnreadMessages } from './unread-messages';

const readPage = pageOf(ChannelData).read;

const isWith = (kind: PeerKind) => (channel: ChannelData) => kindOf(membersOf(channel)?.peer.user) === kind;

/** All chats of this side's user, by whom they are with. */
export class ChatInbox {
  /** Those that any answer has brought, as they are now. */
  readonly channels = observable.map<string, ChannelData>(undefined, { deep: false });
  readonly lists = Object.fromEntries(
    chatRules().peers.map((kind) => [kind, new PagedList<ChannelData>()]),
  ) as Partial<Record<PeerKind, PagedList<ChannelData>>>;
  /** With the business that runs the marketplace. */
  @observable accessor adminChannelId: string | undefined;
  @observable accessor tab: PeerKind = chatRules().peers[0];
  @observable accessor searchText = '';
  /** Of the search whose results show, if there is one. */
  @observableRef accessor results: Load<readonly ChannelData[]> | undefined;
  private readonly repo = find(ConversationRepo);
  private readonly stopFollowing = follow(['chat', 'line'], () => this.reload());

  /** Loads both lists; what shows stays until the fresh one is here. */
  load() {
    return Promise.all(chatRules().peers.map((kind) => this.loadList(kind)));
  }

  async loadList(kind: PeerKind) {
    await this.lists[kind]?.from((page) => this.ask(kind, page));
  }

  /** Once a list has been asked for, it is kept fresh. */
  reload() {
    for (const list of Object.values(this.lists)) void list.refresh();
  }

  async search(text: string) {
    if (!text) return;
    const results = new Load<readonly ChannelData[]>();
    this.results = results;
    const found = await results.from(() =>
      ask(this.repo.searchChannelList(text), (content) => this.keep(readPage(content)?.data)),
    );
    if (!found || this.results !== results || this.resultsOf(this.tab).length > 0) return;
    this.tab = chatRules().peers.find((kind) => this.resultsOf(kind).length > 0) ?? this.tab;
  }

  resultsOf(kind: PeerKind) {
    return (this.results?.value ?? []).filter(isWith(kind));
  }

  write(text: string) {
    this.searchText = text;
    if (!text) this.results = undefined;
  }

  endSearch() {
    this.write('');
    this.tab = chatRules().peers[0];
  }

  /** How many of those that are here hold something unread. */
  get unread() {
    return this.unreadChannels.length;
  }

  /** What a tab counts: the results of a search, else what is unread. */
  countOf(kind: PeerKind) {
    const counted = this.results ? this.resultsOf(kind) : this.unreadChannels.filter(isWith(kind));
    return counted.length || undefined;
  }

  /** Reads on through the lists until a chat has come by: the server gives none by its id. */
  async lookFor(id: string) {
    for (const kind of chatRules().peers) {
      for (let page = 1, last = 1; page <= last && !this.channels.has(id); page++) {
        const answer = await this.ask(kind, page);
        if (answer instanceof ReadFailure) break;
        last = answer.lastPage;
      }
    }
  }

  /** The server knows that it was opened. */
  markRead(id: string) {
    const channel = this.channels.get(id);
    const own = channel && membersOf(channel)?.own;
    if (!own || own.isRead !== false) return;
    const channelUsers = channel.channelUsers?.map((user) =>
      user === own ? { ...own, isRead: true } : user,
    );
    this.channels.set(id, { ...channel, channelUsers });
    void find(UnreadMessages).load();
  }

  /** The server knows what it is about now. */
  setBooking(id: string, bookingId: string) {
    const channel = this.channels.get(id);
    if (channel) this.channels.set(id, { ...channel, referenceId: bookingId, referenceType: 'booking_id' });
  }

  dispose() {
    this.stopFollowing();
  }

  private get unreadChannels() {
    return [...this.channels.values()].filter((channel) => membersOf(channel)?.own.isRead === false);
  }

  private ask(kind: PeerKind, page: number) {
    return ask(this.repo.getChannelList(page, kind), (content) => {
      const [admin] = this.keep([under('adminChannel', one(ChannelData))(content) ?? {}]);
      this.adminChannelId = admin?.id ?? this.adminChannelId;
      const found = under('channelList', { read: readPage })(content);
      this.keep(found?.data);
      return found;
    });
  }

  private keep(channels: readonly ChannelData[] = []) {
    for (const channel of channels) if (channel.id) this.channels.set(channel.id, channel);
    return channels;
  }
}

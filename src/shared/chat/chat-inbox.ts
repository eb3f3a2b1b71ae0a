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

/** All chats of the user, with a list for each kind of person, such as customers. */
export class ChatInbox {
  /** Every chat that has been loaded so far, by its id. */
  readonly channels = observable.map<string, ChannelData>(undefined, { deep: false });
  readonly lists = Object.fromEntries(
    chatRules().peers.map((kind) => [kind, new PagedList<ChannelData>()]),
  ) as Partial<Record<PeerKind, PagedList<ChannelData>>>;
  /** Id of the chat with Morvane's support team. */
  @observable accessor adminChannelId: string | undefined;
  @observable accessor tab: PeerKind = chatRules().peers[0];
  @observable accessor searchText = '';
  /** Search results. `undefined` while the normal lists are shown. */
  @observableRef accessor results: Load<readonly ChannelData[]> | undefined;
  private readonly repo = find(ConversationRepo);
  private readonly stopFollowing = follow(['chat', 'line'], () => this.reload());

  /** Loads the chats for all tabs. The old rows stay visible until the new ones are loaded. */
  load() {
    return Promise.all(chatRules().peers.map((kind) => this.loadList(kind)));
  }

  async loadList(kind: PeerKind) {
    await this.lists[kind]?.from((page) => this.ask(kind, page));
  }

  /** Refreshes the lists that have been loaded before. */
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

  /** Number of loaded chats with unread messages. */
  get unread() {
    return this.unreadChannels.length;
  }

  /** Returns the number to show on a tab: of search results during a search, otherwise of unread chats. */
  countOf(kind: PeerKind) {
    const counted = this.results ? this.resultsOf(kind) : this.unreadChannels.filter(isWith(kind));
    return counted.length || undefined;
  }

  /**
   * Loads page after page of the lists until the chat is found, because the server can't return a single
   * chat.
   */
  async lookFor(id: string) {
    for (const kind of chatRules().peers) {
      for (let page = 1, last = 1; page <= last && !this.channels.has(id); page++) {
        const answer = await this.ask(kind, page);
        if (answer instanceof ReadFailure) break;
        last = answer.lastPage;
      }
    }
  }

  /**
   * Shows the chat as read. This needs no request: the server marked it as read when it returned the
   * messages.
   */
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

  /**
   * Updates the booking that the chat is about. This needs no request, since the server knows the booking
   * already.
   */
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

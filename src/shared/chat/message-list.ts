import { observable, observableRef } from 'mobx';

import { ask, ReadFailure } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import { find } from '#/ui/registry';

import { ConversationData } from './conversation-models';
import { ConversationRepo } from './conversation-repo';

/**
 * The loaded messages of one chat, the newest first. New messages are added without replacing the list, so
 * that the scroll position stays.
 */
export class MessageList {
  /** `undefined` until the first page is loaded. */
  @observableRef accessor items: readonly ConversationData[] | undefined;
  @observable accessor loadingOlder = false;
  @observable accessor failed = false;
  /** Reason why loading failed, as text for the user. */
  @observable accessor reason: string | undefined;
  @observable accessor hasOlder = false;
  private readonly repo = find(ConversationRepo);
  private pageSize = 1;
  private total = 0;
  private turn: Promise<unknown> = Promise.resolve();
  private waiting: Promise<boolean> | undefined;

  constructor(private readonly channelId: string) {}

  /**
   * Loads new messages, and resolves to `true` on success. If a request is running, all further calls share
   * one new request after it.
   */
  refresh() {
    this.waiting ??= this.inTurn(() => {
      this.waiting = undefined;
      return this.loadNewest();
    });
    return this.waiting;
  }

  async loadOlder() {
    if (this.loadingOlder || !this.hasOlder) return;
    this.loadingOlder = true;
    try {
      await this.inTurn(async () => {
        let page = await this.page(this.nextPage);
        // New messages move older ones to later pages. So load the new ones first, then ask again.
        if (page && page.total > this.total && (await this.loadNewest()))
          page = await this.page(this.nextPage);
        if (!page) return;
        const { items = [], nextPage } = this;
        const known = new Set(items.map(({ id }) => id));
        const older = page.data.filter(({ id }) => !known.has(id));
        this.items = [...items, ...older];
        this.hasOlder = nextPage < page.lastPage && older.length > 0;
      });
    } finally {
      this.loadingOlder = false;
    }
  }

  /** Number of the page with the next older messages. Some of them may be loaded already. */
  private get nextPage() {
    return Math.floor((this.items?.length ?? 0) / this.pageSize) + 1;
  }

  private async loadNewest() {
    const { items: old } = this;
    // If nothing was loaded before, hide the error of the last attempt and show the placeholder.
    if (!old) this.failed = false;
    const known = new Set(old?.map(({ id }) => id));
    const fresh = new Map<string | undefined, ConversationData>();
    for (let number = 1; ; number++) {
      const page = await this.page(number);
      if (!page) return false;
      for (const message of page.data) fresh.set(message.id, message);
      const isLast = number >= page.lastPage || page.data.length === 0;
      if (number === 1) this.pageSize = Math.max(1, page.data.length);
      this.total = page.total;
      if (!old || isLast) this.hasOlder = !isLast;
      // Stop at the first page that contains a message from the old list: the new messages then join the old
      // ones without a gap.
      if (!old || isLast || page.data.some(({ id }) => known.has(id))) break;
    }
    const last = [...fresh.keys()].at(-1);
    const place = old?.findIndex(({ id }) => id === last) ?? -1;
    this.items = [...fresh.values(), ...(place < 0 ? [] : (old?.slice(place + 1) ?? []))];
    return true;
  }

  private async page(number: number) {
    const answer = await ask(
      this.repo.getConversation(this.channelId, number),
      pageOf(ConversationData).read,
    );
    const refusal = answer instanceof ReadFailure ? answer : undefined;
    this.failed = refusal !== undefined;
    this.reason = refusal?.reason;
    return answer instanceof ReadFailure ? undefined : answer;
  }

  private inTurn<T>(act: () => Promise<T>) {
    const mine = this.turn.then(act);
    this.turn = mine.catch(() => {});
    return mine;
  }
}

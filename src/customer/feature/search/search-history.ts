import { observableRef } from 'mobx';

import { preferences } from '#/platform/preferences';

const key = 'corben_search_history';

/** What the customer has searched for on this device, the newest first. */
export class SearchHistory {
  @observableRef private accessor kept: readonly string[] = preferences.list(key) ?? [];
  private last = { query: '', isTyping: false };

  get queries() {
    return this.kept;
  }

  /** `isTyping`: the field was searched by itself, at a pause. */
  add(query: string, isTyping = false) {
    const { last } = this;
    // What stood there before was searched for on purpose.
    const isBeginning = !this.kept.includes(query) || (last.isTyping && last.query === query);
    this.last = { query, isTyping: isTyping && isBeginning };
    // Who pauses while deleting hasn't searched for what is left.
    if (!query.trim() || (isTyping && last.query.startsWith(query))) return;
    const [newest, ...older] = this.kept;
    // Who pauses while typing has searched for the beginning of the word.
    const kept = last.isTyping && newest === last.query && query.startsWith(newest) ? older : this.kept;
    this.keep(kept.includes(query) ? kept : [query, ...kept]);
  }

  remove(query: string) {
    this.keep(this.kept.filter((other) => other !== query));
  }

  clear() {
    this.keep([]);
  }

  private keep(queries: readonly string[]) {
    this.kept = queries;
    preferences.set(key, queries);
  }
}

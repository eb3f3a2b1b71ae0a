import { observableRef } from 'mobx';

import { preferences } from '#/platform/preferences';

const key = 'corben_search_history';

/** The customer's searches on this device, the newest first. */
export class SearchHistory {
  @observableRef private accessor kept: readonly string[] = preferences.list(key) ?? [];
  private last = { query: '', isTyping: false };

  get queries() {
    return this.kept;
  }

  /** Adds a search. `isTyping` says that the app searched by itself, during a pause in typing. */
  add(query: string, isTyping = false) {
    const { last } = this;
    // A text that isn't in the history yet may be unfinished.
    const isBeginning = !this.kept.includes(query) || (last.isTyping && last.query === query);
    this.last = { query, isTyping: isTyping && isBeginning };
    // Ignore a text that has become shorter while typing, because the customer is deleting letters.
    if (!query.trim() || (isTyping && last.query.startsWith(query))) return;
    const [newest, ...older] = this.kept;
    // Replace the newest entry if it is only the beginning of this text, stored while the customer was
    // typing.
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

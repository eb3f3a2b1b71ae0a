import { observable } from 'mobx';

import { PagedList } from '#/shared/api/paged-list';
import { DebounceHelper } from '#/shared/time/debounce';

/** A list of CRM records on a page with a search and filters. */
export abstract class SearchedList<T> {
  readonly rows = new PagedList<T>();
  @observable accessor search = '';
  readonly pause = new DebounceHelper(450);

  abstract load(): Promise<unknown>;

  /** Searches when the user has stopped typing for a moment. */
  type(search: string) {
    this.search = search;
    this.pause.run(() => this.begin());
  }

  /** Clears the list, because its rows don't match the new search or filter, and loads it again. */
  begin() {
    this.pause.cancel();
    this.rows.clear();
    void this.load();
  }
}

import { observable } from 'mobx';

import { PagedList } from '#/shared/api/paged-list';
import { DebounceHelper } from '#/shared/time/debounce';

/** Records of the CRM, as one page searches and filters them. */
export abstract class SearchedList<T> {
  readonly rows = new PagedList<T>();
  @observable accessor search = '';
  readonly pause = new DebounceHelper(450);

  abstract load(): Promise<unknown>;

  /** Asks once the typing has stopped for a moment. */
  type(search: string) {
    this.search = search;
    this.pause.run(() => this.begin());
  }

  /** Other rows than before: those that show would be the wrong ones. */
  begin() {
    this.pause.cancel();
    this.rows.clear();
    void this.load();
  }
}

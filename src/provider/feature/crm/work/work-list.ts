import { observable } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import type { Reader } from '#/shared/records/record';
import { DebounceHelper } from '#/shared/time/debounce';

import { crmSearch } from '../crm-search';
import type { PageQuery } from '../pv-crm-repo';

/** Jobs or invoices, as one page searches and filters them. */
export class WorkList<T> {
  readonly rows = new PagedList<T>();
  @observable accessor search = '';
  @observable accessor status: string | undefined;
  readonly pause = new DebounceHelper(450);

  constructor(
    private readonly request: (query: PageQuery) => Promise<Answer>,
    private readonly reader: Reader<T>,
    status: string | undefined,
  ) {
    this.status = status;
  }

  load() {
    const query = { search: crmSearch(this.search), status: this.status };
    const { read } = pageOf(this.reader);
    return this.rows.from((page) => ask(this.request({ ...query, page }), read));
  }

  /** Asks once the typing has stopped for a moment. */
  type(search: string) {
    this.search = search;
    this.pause.run(() => this.begin());
  }

  filter(status: string | undefined) {
    this.status = status;
    this.begin();
  }

  /** Other rows than before: those that show would be the wrong ones. */
  begin() {
    this.pause.cancel();
    this.rows.clear();
    void this.load();
  }
}

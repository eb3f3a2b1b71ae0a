/*
 * Loads records page by page, narrowed by search text and status, and begins again when filter
 * sets another status.
 */
import { observable } from 'mobx';

import type { Answer } from '#/shared/api/answer';
import { ask } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import type { Reader } from '#/shared/records/record';

import { crmSearch } from '../crm-search';
import type { PageQuery } from '../pv-crm-repo';
import { SearchedList } from '../searched-list';

/** Jobs or invoices. */
export class WorkList<T> extends SearchedList<T> {
  @observable accessor status: string | undefined;

  constructor(
    private readonly request: (query: PageQuery) => Promise<Answer>,
    private readonly reader: Reader<T>,
    status: string | undefined,
  ) {
    super();
    // Set directly, since filter would also call begin.
    this.status = status;
  }

  /**
   * Search and status are read once per call, so the pages requested through this loader share one
   * query even if the fields change meanwhile.
   */
  load() {
    const query = { search: crmSearch(this.search), status: this.status };
    const { read } = pageOf(this.reader);
    return this.rows.from((page) => ask(this.request({ ...query, page }), read));
  }

  filter(status: string | undefined) {
    this.status = status;
    this.begin();
  }
}

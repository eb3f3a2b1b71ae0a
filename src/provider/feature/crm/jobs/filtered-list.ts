/*
 * Adds a status to a searched list and loads its rows page by page through the `ask` function
 * given to the constructor. A new status starts the list over with `begin`.
 */
import { observable } from 'mobx';

import type { ReadFailure } from '#/shared/api/ask';
import type { PageOf } from '#/shared/api/paged-list';

import { numberSearch } from '../crm-search';
import type { PageQuery } from '../pv-crm-repo';
import { SearchedList } from '../searched-list';

/** A list of jobs or invoices, filtered by status. */
export class FilteredList<T> extends SearchedList<T> {
  @observable accessor status: string | undefined;

  constructor(
    private readonly ask: (query: PageQuery) => Promise<PageOf<T> | ReadFailure>,
    status: string | undefined,
  ) {
    super();
    this.status = status;
  }

  load() {
    // Read once per load, outside the function for the pages, so that later pages use the same
    // search and status as the first.
    const query = { search: numberSearch(this.search), status: this.status };
    return this.rows.from((page) => this.ask({ ...query, page }));
  }

  filter(status: string | undefined) {
    this.status = status;
    this.begin();
  }
}

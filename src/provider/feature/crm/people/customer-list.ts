/*
 * Keeps the tag filter and sort order of the customer list and loads its pages. Both setters store
 * the new value before calling begin, so that a load started from there already sees it.
 */
import { observable } from 'mobx';

import { ask } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { find } from '#/ui/registry';

import { peopleSearch } from '../crm-search';
import { PvCrmRepo } from '../pv-crm-repo';
import { SearchedList } from '../searched-list';

export const sorts = ['recent', 'name', 'spent', 'due'] as const;
export type Sort = (typeof sorts)[number];

export class CustomerList extends SearchedList<CrmCustomer> {
  @observable accessor tagId: string | undefined;
  @observable accessor sort: Sort = 'recent';
  private readonly repo = find(PvCrmRepo);

  load() {
    // Read once for each load, outside the page function, so later pages use the same search, tag
    // and order as the first.
    const query = { search: peopleSearch(this.search), tagId: this.tagId, sort: this.sort };
    return this.rows.from((page) =>
      ask(this.repo.getCustomers({ ...query, page }), pageOf(CrmCustomer).read),
    );
  }

  setTagFilter(tagId: string | undefined) {
    this.tagId = tagId;
    this.begin();
  }

  setSort(sort: Sort) {
    this.sort = sort;
    this.begin();
  }
}

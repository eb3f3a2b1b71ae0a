import { observable } from 'mobx';

import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { DebounceHelper } from '#/shared/time/debounce';
import { find } from '#/ui/registry';

import { crmSearch } from '../crm-search';
import { PvCrmRepo } from '../pv-crm-repo';

export const sorts = ['recent', 'name', 'spent', 'due'] as const;
export type Sort = (typeof sorts)[number];

/** The provider's own customers, as one page searches, filters and sorts them. */
export class CustomerList {
  readonly customers = new PagedList<CrmCustomer>();
  @observable accessor search = '';
  @observable accessor tagId: string | undefined;
  @observable accessor sort: Sort = 'recent';
  readonly pause = new DebounceHelper(450);
  private readonly repo = find(PvCrmRepo);

  load() {
    const query = { search: crmSearch(this.search), tagId: this.tagId, sort: this.sort };
    return this.customers.from((page) =>
      ask(this.repo.getCustomers({ ...query, page }), pageOf(CrmCustomer).read),
    );
  }

  /** Asks once the typing has stopped for a moment. */
  type(search: string) {
    this.search = search;
    this.pause.run(() => this.begin());
  }

  setTagFilter(tagId: string | undefined) {
    this.tagId = tagId;
    this.begin();
  }

  setSort(sort: Sort) {
    this.sort = sort;
    this.begin();
  }

  /** Other customers than before: those that show would be the wrong ones. */
  begin() {
    this.pause.cancel();
    this.customers.clear();
    void this.load();
  }
}

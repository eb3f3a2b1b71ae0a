import { observable, observableRef } from 'mobx';

import { ask } from '#/shared/api/ask';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import type { DateRange } from '#/shared/time/calendar';
import { writeDay } from '#/shared/time/write';
import { find } from '#/ui/registry';

import { PvSubscriptionRepo, type TransactionSearch } from './pv-subscription-repo';
import { SubscriptionTransactionModel } from './subscription-package';

const readPage = pageOf(SubscriptionTransactionModel).read;

/** The provider's payments for plans, and a search in them, either by text or by days. */
export class PlanTransactions {
  @observable accessor text = '';
  @observableRef accessor range: DateRange | undefined;
  /** Results of the search; `undefined` without a search. */
  @observableRef accessor found: PagedList<SubscriptionTransactionModel> | undefined;
  private readonly all = new PagedList<SubscriptionTransactionModel>();
  private readonly repo = find(PvSubscriptionRepo);

  get shown() {
    return this.found ?? this.all;
  }

  load() {
    return this.all.from((page) => ask(this.repo.getSubscriptionTransactionList(page), readPage));
  }

  refresh() {
    this.clearSearch();
    return this.load();
  }

  /** Sets the text of the search. An empty text ends the search. */
  write(text: string) {
    if (text) this.text = text;
    else this.clearSearch();
  }

  searchText() {
    const search = this.text.trim();
    if (!search) return;
    this.range = undefined;
    this.search({ search });
  }

  searchDays(range: DateRange) {
    this.text = '';
    this.range = range;
    this.search({ start: writeDay(range.start), end: writeDay(range.end) });
  }

  clearSearch() {
    this.text = '';
    this.range = this.found = undefined;
  }

  private search(wanted: TransactionSearch) {
    this.found = new PagedList();
    void this.found.from((page) =>
      ask(this.repo.getSearchedSubscriptionTransactionList(page, wanted), readPage),
    );
  }
}

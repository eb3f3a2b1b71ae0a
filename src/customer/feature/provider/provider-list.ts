import { observableRef } from 'mobx';

import { PagedList, pageOf } from '#/shared/api/paged-list';
import { ProviderData } from '#/shared/provider/provider-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find } from '#/ui/registry';

import { ProviderBookingRepo } from './provider-booking-repo';

export interface ProviderFilter {
  /** The server orders by name, and by "default" as it likes. */
  readonly sortBy: 'default' | 'asc' | 'desc' | 'popular';
  /** At least so many stars. */
  readonly rating?: number | undefined;
  /** Only who takes bookings now, or only who doesn't. */
  readonly isAvailable?: boolean | undefined;
  readonly categoryIds: readonly string[];
}

/** Providers of the customer's zone. A page that narrows them has a list of its own. */
export abstract class ProviderList {
  readonly providerList = new PagedList<ProviderData>();
  abstract readonly unfiltered: ProviderFilter;
  protected abstract readonly pageSize: number;
  @observableRef private accessor chosen: ProviderFilter | undefined;
  private readonly repo = find(ProviderBookingRepo);

  get filter() {
    return this.chosen ?? this.unfiltered;
  }

  get isFilteredApplied() {
    return this.countChoices() > 0;
  }

  /** How many choices make the list another one, its order included. */
  countChoices({ rating, isAvailable, categoryIds, sortBy } = this.filter) {
    return (
      Number(rating !== undefined) +
      Number(isAvailable !== undefined) +
      Number(sortBy !== this.unfiltered.sortBy) +
      categoryIds.length
    );
  }

  getProviderList() {
    const query = this.queryOf(this.filter);
    return this.providerList.from((page, preview) =>
      DataSyncHelper.ask(
        (source) => this.repo.getProviderList(source, page, query, this.pageSize),
        pageOf(ProviderData).read,
      )(preview),
    );
  }

  applyFilter(filter: ProviderFilter) {
    this.chosen = filter;
    this.providerList.clear();
    void this.getProviderList();
  }

  protected queryOf({ sortBy, rating = 0, isAvailable, categoryIds }: ProviderFilter): object {
    return {
      sort_by: sortBy,
      rating,
      ...(categoryIds.length > 0 && { category_ids: categoryIds }),
      ...(isAvailable !== undefined && { service_availability: Number(isAvailable) }),
    };
  }
}

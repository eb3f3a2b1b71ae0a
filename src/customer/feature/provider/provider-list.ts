import { observableRef } from 'mobx';

import { PagedList, pageOf } from '#/shared/api/paged-list';
import { ProviderData } from '#/shared/provider/provider-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find } from '#/ui/registry';

import { ProviderBookingRepo } from './provider-booking-repo';

export interface ProviderFilter {
  /** Order of the list: "asc" and "desc" sort by name, "default" is an order of the server's own. */
  readonly sortBy: 'default' | 'asc' | 'desc' | 'popular';
  /** Minimum rating of the providers, in stars. */
  readonly rating?: number | undefined;
  /** If true, only providers who take bookings now; if false, only those who don't. */
  readonly isAvailable?: boolean | undefined;
  readonly categoryIds: readonly string[];
}

/** Providers in the customer's zone. Each page with filters has its own instance. */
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

  /** Counts the filters in use. Any sort order except the default counts as a filter. */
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

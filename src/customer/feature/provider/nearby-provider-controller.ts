/*
 * A provider list in pages of 30 that puts its loaded items nearest first while `sortBy` is
 * 'default' and otherwise keeps their order.
 */
import type { ProviderData } from '#/shared/provider/provider-model';
import { register } from '#/ui/registry';

import { nearestAround } from './distance';
import { type ProviderFilter, ProviderList } from './provider-list';

export class NearbyProviderController extends ProviderList {
  override readonly unfiltered: ProviderFilter = { sortBy: 'default', categoryIds: [] };
  protected override readonly pageSize = 30;

  /** The loaded providers, the nearest first unless the customer has chosen another order. */
  get ordered(): readonly ProviderData[] | undefined {
    const { items } = this.providerList;
    return items && this.filter.sortBy === 'default' ? nearestAround(items) : items;
  }

  /**
   * Adds the rating to the inherited query as text: 4 is sent as "4", a missing rating as "0".
   */
  protected override queryOf(filter: ProviderFilter) {
    return { ...super.queryOf(filter), rating: String(filter.rating ?? 0) };
  }
}

register(NearbyProviderController, { ofZone: true });

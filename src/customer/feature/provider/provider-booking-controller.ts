import { register } from '#/ui/registry';

import { type ProviderFilter, ProviderList } from './provider-list';

/** All providers of the zone, sorted by name. */
export class ProviderBookingController extends ProviderList {
  override readonly unfiltered: ProviderFilter = { sortBy: 'asc', categoryIds: [] };
  protected override readonly pageSize = 10;
}

register(ProviderBookingController, { ofZone: true });

import { PagedList, pageOf } from '#/shared/api/paged-list';
import { ProviderData } from '#/shared/provider/provider-model';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { find, register } from '#/ui/registry';

import { ProviderBookingRepo } from './provider-booking-repo';

/** The providers near the customer. */
export class NearbyProviderController {
  readonly providerList = new PagedList<ProviderData>();
  private readonly repo = find(ProviderBookingRepo);

  getProviderList() {
    const query = { sort_by: 'default', rating: '0' };
    return this.providerList.from((page, preview) =>
      DataSyncHelper.ask(
        (source) => this.repo.getProviderList(source, page, query, 30),
        pageOf(ProviderData).read,
      )(preview),
    );
  }
}

register(NearbyProviderController, { ofZone: true });

/*
 * Fetches the advertisements for customers and keeps them in one `Load`, which widgets read. The
 * controller hands the repo's request to the sync helper together with a parser that takes the
 * list from `data`.
 */
import { Advertisement } from '#/shared/advertisement/advertisement-model';
import { Load } from '#/shared/api/load';
import { many, under } from '#/shared/records/record';
import { DataSyncHelper } from '#/shared/store/data-sync-helper';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';
import { find, register } from '#/ui/registry';

export class AdvertisementRepo extends DataSyncRepo {
  getAdvertisementList(source: DataSourceEnum) {
    // One request for at most 50 entries; no further page is asked for here.
    return this.fetchData('/api/v1/customer/advertisements/ads-list?limit=50&offset=1', source);
  }
}

export class AdvertisementController {
  readonly advertisementList = new Load<readonly Advertisement[]>();
  private readonly repo = find(AdvertisementRepo);

  getAdvertisementList() {
    // The helper gets a function instead of a running request, because it supplies the source to
    // read from.
    return this.advertisementList.from(
      DataSyncHelper.ask(
        (source) => this.repo.getAdvertisementList(source),
        under('data', many(Advertisement)),
      ),
    );
  }
}

register(AdvertisementController, { ofZone: true });

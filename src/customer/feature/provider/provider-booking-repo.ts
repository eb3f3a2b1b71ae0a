import { path } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class ProviderBookingRepo extends DataSyncRepo {
  getProviderList(source: DataSourceEnum, offset: number, query: object, limit = 10) {
    return this.fetchData(path`/api/v1/customer/provider/list?limit=${limit}&offset=${offset}`, source, {
      body: query,
    });
  }
}

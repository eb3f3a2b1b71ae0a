import { path } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

interface ProviderQuery {
  sort_by: string;
  rating: string | number;
}

export class ProviderBookingRepo extends DataSyncRepo {
  getProviderList(source: DataSourceEnum, offset: number, query: ProviderQuery, limit = 10) {
    return this.fetchData(path`/api/v1/customer/provider/list?limit=${limit}&offset=${offset}`, source, {
      body: query,
    });
  }
}

import { path } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class ServiceRepo extends DataSyncRepo {
  getRecommendedSearchList() {
    return this.apiClient.getData('/api/v1/customer/service/search/recommended');
  }

  getAllServiceList(source: DataSourceEnum, offset: number) {
    return this.fetchData(path`/api/v1/customer/service?offset=${offset}&limit=10`, source);
  }
}

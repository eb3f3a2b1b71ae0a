import { ApiClient } from '#/customer/api/api-client';
import { type DataSourceEnum, DataSyncRepo } from '#/customer/api/data-sync-repo';
import { path } from '#/shared/api/path';
import { find, register } from '#/ui/registry';

export class ServiceRepo extends DataSyncRepo {
  getRecommendedSearchList() {
    return this.apiClient.getData('/api/v1/customer/service/search/recommended');
  }

  getAllServiceList(source: DataSourceEnum, offset: number) {
    return this.fetchData(path`/api/v1/customer/service?offset=${offset}&limit=10`, source);
  }
}

register(ServiceRepo, () => new ServiceRepo(find(ApiClient)), { keepAtSignOut: true });

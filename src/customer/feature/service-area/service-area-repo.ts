import { ApiClient } from '#/customer/api/api-client';
import { type DataSourceEnum, DataSyncRepo } from '#/customer/api/data-sync-repo';
import { find, register } from '#/ui/registry';

export class ServiceAreaRepo extends DataSyncRepo {
  getZoneList(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/service/area-availability?offset=1&limit=200', source, {
      body: {},
    });
  }
}

register(ServiceAreaRepo, () => new ServiceAreaRepo(find(ApiClient)));

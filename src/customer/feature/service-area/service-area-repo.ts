/*
 * Fetches the first page of zones, at most 200, from the source the caller names.
 */
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class ServiceAreaRepo extends DataSyncRepo {
  getZoneList(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/service/area-availability?offset=1&limit=200', source, {
      body: {},
    });
  }
}

import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class UserRepo extends DataSyncRepo {
  getUserInfo(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/info', source);
  }

  deleteUser() {
    return this.apiClient.deleteData('/api/v1/customer/remove-account');
  }
}

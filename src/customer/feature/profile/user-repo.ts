import { ApiClient } from '#/customer/api/api-client';
import { type DataSourceEnum, DataSyncRepo } from '#/customer/api/data-sync-repo';
import { find, register } from '#/ui/registry';

export class UserRepo extends DataSyncRepo {
  getUserInfo(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/info', source);
  }

  deleteUser() {
    return this.apiClient.deleteData('/api/v1/customer/remove-account');
  }
}

register(UserRepo, () => new UserRepo(find(ApiClient)));

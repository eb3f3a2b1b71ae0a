import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class PvUserRepo extends DataSyncRepo {
  getProviderInfo(source: DataSourceEnum) {
    return this.fetchData('/api/v1/provider/account/overview', source, { name: 'provider_overview' });
  }

  updateTutorial(options: Readonly<Record<string, string>>) {
    return this.apiClient.postData('/api/v1/provider/update/tutorial', options);
  }

  deleteUser() {
    return this.apiClient.deleteData('/api/v1/provider/delete');
  }
}

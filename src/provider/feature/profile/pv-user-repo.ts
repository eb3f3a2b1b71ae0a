/*
 * Turns operations on the provider's account into requests and returns what the inherited client
 * gives back, without interpreting it. Only the overview goes through fetchData, with a source
 * chosen by the caller; the other methods call apiClient directly.
 */
import type { MultipartBody } from '#/shared/api/request-client';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class PvUserRepo extends DataSyncRepo {
  getProviderInfo(source: DataSourceEnum) {
    return this.fetchData('/api/v1/provider/account/overview', source, { name: 'provider_overview' });
  }

  updateProfile({ fields, files }: { fields: Record<string, string>; files: readonly MultipartBody[] }) {
    // Placed after the spread so that no entry in fields can replace the method.
    const body = { ...fields, _method: 'put' };
    return this.apiClient.postMultipartData('/api/v1/provider/update/profile', body, files);
  }

  updatePassword(password: string) {
    const body = { password, confirm_password: password, _method: 'put' };
    return this.apiClient.postData('/api/v1/provider/update/password', body);
  }

  updateTutorial(options: Readonly<Record<string, string>>) {
    return this.apiClient.postData('/api/v1/provider/update/tutorial', options);
  }

  deleteUser() {
    return this.apiClient.deleteData('/api/v1/provider/delete');
  }
}

/*
 * Sends the requests that read, change and delete the customer's account, and leaves judging the
 * answers to the caller.
 */
import type { MultipartBody } from '#/shared/api/request-client';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class UserRepo extends DataSyncRepo {
  getUserInfo(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/info', source);
  }

  /**
   * The request is a multipart POST because it can carry files; `_method` marks it as a PUT.
   */
  updateProfile(fields: Record<string, string>, files: readonly MultipartBody[]) {
    return this.apiClient.postMultipartData(
      '/api/v1/customer/update/profile',
      { _method: 'put', ...fields },
      files,
    );
  }

  deleteUser() {
    return this.apiClient.deleteData('/api/v1/customer/remove-account');
  }
}

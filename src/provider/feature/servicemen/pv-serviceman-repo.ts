/*
 * Builds the requests about servicemen and passes them to the provider's API client. It keeps no
 * state and doesn't interpret answers, which is left to the callers.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { path, withQuery } from '#/shared/api/path';
import type { MultipartBody } from '#/shared/api/request-client';
import { find } from '#/ui/registry';

const root = '/api/v1/provider/serviceman';

export type ServicemanStatus = 'all' | 'active' | 'inactive';

export class PvServicemanRepo {
  private readonly apiClient = find(PvApiClient);

  /**
   * `offset` is a page number, not a count of items: callers start at 1 and go up by one. A page
   * has up to 10 servicemen.
   */
  getAllServicemanData(offset: number, status: ServicemanStatus) {
    return this.apiClient.getData(withQuery(root, { limit: 10, offset, status }));
  }

  getServicemanDetails(id: string) {
    return this.apiClient.getData(root + path`/${id}`);
  }

  addNewServiceman(fields: Record<string, string>, files: readonly MultipartBody[]) {
    return this.apiClient.postMultipartData(root, fields, files);
  }

  editServicemanInfo(id: string, fields: Record<string, string>, files: readonly MultipartBody[]) {
    // Sent as a multipart POST that names `put` as its method. `_method` comes after the spread,
    // so a field of that name can't replace it.
    return this.apiClient.postMultipartData(root + path`/${id}`, { ...fields, _method: 'put' }, files);
  }

  deleteServiceman(id: string) {
    return this.apiClient.deleteData(root + path`/delete?serviceman_id[]=${id}`);
  }

  /** Toggles whether a serviceman is active. */
  changeServicemanStatus(id: string) {
    return this.apiClient.putData(root + path`/status/update?serviceman_id[]=${id}`, {});
  }

  assignServiceman(bookingId: string, booking_type: 'regular' | 'repeat', serviceman_id: string) {
    const address = path`/api/v1/provider/booking/assign-serviceman/${bookingId}`;
    return this.apiClient.postData(address, { booking_type, serviceman_id, _method: 'put' });
  }
}

import { PvApiClient } from '#/provider/api/api-client';
import { path } from '#/shared/api/path';
import { find } from '#/ui/registry';

export class PvBookingDetailsRepo {
  private readonly apiClient = find(PvApiClient);

  acceptBookingRequest(id: string) {
    return this.apiClient.putData(path`/api/v1/provider/booking/request-accept/${id}`, { method: 'put' });
  }

  ignoreBookingRequest(id: string) {
    return this.apiClient.postData(path`/api/v1/provider/booking/request-ignore/${id}`, {});
  }
}

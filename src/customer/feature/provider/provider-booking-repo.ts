/*
 * Builds the requests for provider lists, provider details and bookings that can be repeated;
 * lists go through `fetchData` with a data source, the others straight to the API client.
 */
import { path } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class ProviderBookingRepo extends DataSyncRepo {
  getProviderList(source: DataSourceEnum, offset: number, query: object, limit = 10) {
    return this.fetchData(path`/api/v1/customer/provider/list?limit=${limit}&offset=${offset}`, source, {
      body: query,
    });
  }

  /**
   * ProviderDetailsController passes 1 for the details and the page number for reviews.
   */
  getProviderDetails(providerId: string, offset: number) {
    return this.apiClient.getData(
      path`/api/v1/customer/provider-details?id=${providerId}&limit=10&offset=${offset}`,
    );
  }

  getRebookingListForProvider(providerId: string) {
    return this.apiClient.getData(
      path`/api/v1/customer/booking/rebooking/list-by-provider?provider_id=${providerId}&limit=10&offset=1`,
    );
  }
}

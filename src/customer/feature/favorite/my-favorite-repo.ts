/*
 * Turns each favourites operation into one API call and returns the client's promise unread, so
 * callers parse the lists and check the response codes. Marking sends the id in the body, while
 * removing puts it in the path with an empty body.
 */
import { ApiClient } from '#/customer/api/api-client';
import { path } from '#/shared/api/path';
import { find } from '#/ui/registry';

/** Requests for the customer's favourites. Adding an entry that is already a favourite removes it. */
export class MyFavoriteRepo {
  private readonly apiClient = find(ApiClient);

  /**
   * `MyFavoriteController` passes a page number as `offset`, not a count of entries; a page holds
   * up to 10.
   */
  getFavoriteServiceList(offset: number) {
    return this.apiClient.getData(path`/api/v1/customer/favorite/service-list?offset=${offset}&limit=10`);
  }

  getFavoriteProviderList(offset: number) {
    return this.apiClient.getData(path`/api/v1/customer/favorite/provider-list?offset=${offset}&limit=10`);
  }

  markService(id: string) {
    return this.apiClient.postData('/api/v1/customer/favorite/service', { service_id: id });
  }

  markProvider(id: string) {
    return this.apiClient.postData('/api/v1/customer/favorite/provider', { provider_id: id });
  }

  removeFavoriteService(id: string) {
    return this.apiClient.postData(path`/api/v1/customer/favorite/service-delete/${id}`, {});
  }

  removeFavoriteProvider(id: string) {
    return this.apiClient.postData(path`/api/v1/customer/favorite/provider-destroy/${id}`, {});
  }
}

/*
 * Builds the requests for lists of services. Methods that take a `source` go through the inherited
 * `fetchData`, while the others ask the API client directly and have no choice of source.
 */
import { path } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

/** Lists of services, by their names in the server's paths. */
export type ServiceList = 'popular' | 'trending' | 'recently-viewed' | 'recommended';

export class ServiceRepo extends DataSyncRepo {
  getRecommendedSearchList() {
    return this.apiClient.getData('/api/v1/customer/service/search/recommended');
  }

  getAllServiceList(source: DataSourceEnum, offset: number) {
    return this.fetchData(path`/api/v1/customer/service?offset=${offset}&limit=10`, source);
  }

  getServiceList(list: ServiceList, source: DataSourceEnum, offset: number) {
    // Only the popular list at offset 1 gets the name "first_services". In other cases the
    // condition is `false`, and spreading that adds nothing, so the options stay empty.
    return this.fetchData(path`/api/v1/customer/service/${list}?offset=${offset}&limit=10`, source, {
      ...(list === 'popular' && offset === 1 && { name: 'first_services' }),
    });
  }

  /**
   * Asks for up to 150 services at once, where the lists above ask for 10.
   */
  getServiceListBasedOnSubCategory(offset: number, slug: string) {
    return this.apiClient.getData(
      path`/api/v1/customer/service/sub-category/${slug}?limit=150&offset=${offset}`,
    );
  }

  getFeatheredCategoryServiceList(source: DataSourceEnum) {
    return this.fetchData('/api/v1/customer/featured-categories?limit=100&offset=1', source);
  }

  /** Loads the current offers. They change too often to be stored on the device. */
  getOffersList(offset: number) {
    return this.apiClient.getData(path`/api/v1/customer/service/offers?limit=10&offset=${offset}`);
  }
}

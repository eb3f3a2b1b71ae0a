/*
 * Sends the catalogue requests of a provider. The category list goes through the inherited
 * `fetchData`, where the caller chooses the data source, while the others call the API client
 * directly.
 */
import { path } from '#/shared/api/path';
import { type DataSourceEnum, DataSyncRepo } from '#/shared/store/data-sync-repo';

export class CatalogueRepo extends DataSyncRepo {
  getCategoryList(source: DataSourceEnum) {
    return this.fetchData('/api/v1/provider/category?limit=100&offset=1', source);
  }

  getSubCategoryList(categoryId: string, offset: number, limit = 10) {
    return this.apiClient.getData(
      path`/api/v1/provider/category/childes?limit=${limit}&offset=${offset}&id=${categoryId}`,
    );
  }

  /**
   * Makes a single request with a limit of 100. Without a query, `search` is sent empty.
   */
  getServiceListBasedOnSubcategory(subCategoryId: string, queryText = '') {
    return this.apiClient.getData(
      path`/api/v1/provider/service/data/sub-category-wise?limit=100&offset=1&sub_category_id=${subCategoryId}&search=${queryText}`,
    );
  }

  /** Toggles whether the provider offers a sub-category. */
  changeSubscriptionStatus(subCategoryId: string) {
    // The body doesn't say which state is wanted, so a repeated call would switch the subscription
    // back. The server takes a list of ids, even for one.
    return this.apiClient.postData('/api/v1/provider/service/update-subscription', {
      sub_category_id: [subCategoryId],
    });
  }

  /** Loads the sub-categories that the provider offers, in one category or in all. */
  getSubcategorySubscriptionList(offset: number, limit: number, categoryId = '') {
    return this.apiClient.getData(
      path`/api/v1/provider/subscribed/sub-categories?limit=${limit}&offset=${offset}&category_id=${categoryId}`,
    );
  }
}

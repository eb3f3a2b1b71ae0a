import { ApiClient } from '#/customer/api/api-client';
import { withQuery } from '#/shared/api/path';
import { find } from '#/ui/registry';
import { searchText } from '#/ui/search-text';

export interface Wanted {
  query: string;
  /** Which list of services, such as "popular"; empty for all. */
  sortByType: string;
}

export class SearchRepo {
  private readonly apiClient = find(ApiClient);

  getSearchData({ query, sortByType }: Wanted, page: number) {
    return this.apiClient.postData(`/api/v1/customer/service/search?limit=10&offset=${page}`, {
      string: searchText(query),
      sort_by: null,
      sort_by_type: sortByType,
      min_price: 0,
      max_price: 0,
      rating: null,
    });
  }

  getSearchSuggestion(text: string) {
    return this.apiClient.getData(
      withQuery('/api/v1/customer/service/search-suggestion', { string: searchText(text) }),
    );
  }
}

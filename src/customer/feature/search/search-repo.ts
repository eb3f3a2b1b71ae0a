/*
 * Turns a search into requests to the customer API, one for a page of results and one for
 * suggestions. Both put the text through `searchText` first. The answers are returned as they
 * come, and the controller reads them into records.
 */
import { ApiClient } from '#/customer/api/api-client';
import { withQuery } from '#/shared/api/path';
import { searchText } from '#/ui/fields/search-text';
import { find } from '#/ui/registry';

import type { SearchFilter } from './search-filter';

interface Wanted {
  query: string;
  filter: SearchFilter;
}

export class SearchRepo {
  private readonly apiClient = find(ApiClient);

  getSearchData({ query, filter }: Wanted, page: number) {
    // `page` is sent as `offset` without multiplying it by the limit. Unset values are sent as
    // null, 0 or an empty text, but an empty list of categories is left out.
    const { sortBy, sortByType, minPrice, maxPrice, rating, categoryIds } = filter;
    return this.apiClient.readByPost(`/api/v1/customer/service/search?limit=10&offset=${page}`, {
      string: searchText(query),
      sort_by: sortBy ?? null,
      sort_by_type: sortByType === 'default' ? '' : sortByType,
      // 0 means no limit.
      min_price: minPrice ?? 0,
      max_price: maxPrice ?? 0,
      rating: rating === undefined ? null : String(rating),
      ...(categoryIds.length > 0 && { category_ids: categoryIds }),
    });
  }

  getSearchSuggestion(text: string) {
    return this.apiClient.getData(
      withQuery('/api/v1/customer/service/search-suggestion', { string: searchText(text) }),
    );
  }
}

import { observable, observableRef } from 'mobx';

import { pages } from '#/customer/pages';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { flag, many, type Of, record, text, under } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';
import { DebounceHelper } from '#/shared/time/debounce';
import { searchText } from '#/ui/fields/search-text';
import { leaving } from '#/ui/leaving';
import { showMessage } from '#/ui/messages';
import { type Layer, navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import {
  countFilters,
  type KeptFilter,
  PriceRange,
  type SearchFilter,
  type SortByType,
  unfiltered,
  unsorted,
} from './search-filter';
import { SearchHistory } from './search-history';
import { SearchRepo } from './search-repo';

export const SearchSuggestion = record({
  name: text,
  /** Whether the customer has searched for this text before. */
  isSearched: flag,
});
export type SearchSuggestion = Of<typeof SearchSuggestion>;

const longest = 255;

/** Page that shows the results, with the values from its URL. */
interface ResultPage {
  layer: Layer;
  query: string;
  sortByType: SortByType;
  filter?: KeptFilter | undefined;
}

/** A search for services. Each open result page has its own. */
export class AllSearchController {
  /** Text in the search field. */
  @observable accessor text: string;
  readonly suggestions = new Load<readonly SearchSuggestion[]>();
  readonly searchResults = new PagedList<Service>();
  /** Text of the last search, to which the results belong. */
  @observable accessor query: string;
  @observableRef accessor filter: SearchFilter;
  @observableRef accessor priceRange: PriceRange = {};
  private readonly repo = find(SearchRepo);
  private readonly pause = new DebounceHelper(250);

  constructor(private readonly page?: ResultPage) {
    this.text = this.query = page?.query ?? '';
    const { sortByType = 'default', filter = {} } = page ?? {};
    this.filter = { ...unfiltered, ...filter, categoryIds: filter.categoryIds ?? [], sortByType };
  }

  /** Takes the new text of the search field, and loads suggestions after a short pause. */
  type(text: string) {
    this.write(text, this.suggestions.value);
    if (text.trim()) this.pause.run(() => void this.getSearchSuggestion());
  }

  /** Empties the field. On a result page, this shows all services. */
  clear() {
    if (this.page && this.query) this.searchInPage(this.page, '');
    else this.write('');
  }

  /** Searches for a text. If the text is empty or too long, shows a message instead. */
  submit(text: string) {
    const query = searchText(text);
    if (!query) showMessage(t('search_text_empty_message'), { type: 'info' });
    else if (query.length > longest) showMessage(t('search_text_length_message'), { type: 'info' });
    else this.navigateToSearchResultScreen(query);
  }

  navigateToSearchResultScreen(query: string) {
    if (this.page) {
      this.searchInPage(this.page, query);
    } else {
      leaving.toGo(() => {
        this.write('');
        navigator.to(pages.search({ query }));
      });
    }
  }

  async getSearchSuggestion() {
    await this.suggestions.from(() =>
      ask(this.repo.getSearchSuggestion(this.text), many(SearchSuggestion).read),
    );
  }

  /** Searches again with other filters or in another order. */
  applyFilter(filter: SearchFilter) {
    this.filter = filter;
    if (this.page) this.searchInPage(this.page, this.query);
  }

  /** Loads the first page of results. The list loads further pages itself. */
  async searchData() {
    const { query, filter } = this;
    if (this.page) find(SearchHistory).add(query);
    await this.searchResults.from((page) =>
      ask(this.repo.getSearchData({ query, filter }, page), (content) => {
        this.priceRange = PriceRange.fromJson(content);
        return under('services', pageOf(Service))(content);
      }),
    );
  }

  searchFor(query: string) {
    this.query = query;
    this.searchResults.clear();
    void this.searchData();
  }

  private searchInPage({ layer }: ResultPage, query: string) {
    this.write(query);
    const { sortByType, ...filter } = this.filter;
    const fromPage = sortByType === unsorted.sortByType ? undefined : sortByType;
    const isNarrowed = countFilters(this.filter) > 0 || filter.sortBy !== undefined;
    navigator.setAddress(
      layer,
      pages.search({ query: query || undefined, fromPage, filter: isNarrowed ? filter : undefined }),
    );
    this.searchFor(query);
  }

  /** Sets the field's text, and drops suggestions that are still loading for the old one. */
  private write(text: string, suggestions?: readonly SearchSuggestion[]) {
    this.text = text;
    this.pause.cancel();
    this.suggestions.set(text.trim() ? suggestions : undefined);
  }
}

/** The searches of all open result pages, for the search field in the menu bar. */
export const shownSearches = observable.map<Layer, AllSearchController>([], { deep: false });

import { observable } from 'mobx';

import { pages } from '#/customer/pages';
import { ask } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { flag, many, type Of, record, text, under } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';
import { DebounceHelper } from '#/shared/time/debounce';
import { showMessage } from '#/ui/messages';
import { type Layer, navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { searchText } from '#/ui/search-text';
import { t } from '#/ui/texts';

import { SearchHistory } from './search-history';
import { SearchRepo } from './search-repo';

export const SearchSuggestion = record({
  name: text,
  /** Whether it was searched for before. */
  isSearched: flag,
});
export type SearchSuggestion = Of<typeof SearchSuggestion>;

const longest = 255;

/** The page on which the results stand, and what it was opened with. */
interface ResultPage {
  layer: Layer;
  query: string;
  sortByType: string;
}

/**
 * A search for services, from the typed text to what was found. Each page of results has its own, so that going back
 * finds the earlier one as it was; a search that begins elsewhere opens such a page.
 */
export class AllSearchController {
  /** What stands in the search field. */
  @observable accessor text: string;
  readonly suggestions = new Load<readonly SearchSuggestion[]>();
  readonly searchResults = new PagedList<Service>();
  private readonly repo = find(SearchRepo);
  private readonly pause = new DebounceHelper(250);

  constructor(private readonly page?: ResultPage) {
    this.text = page?.query ?? '';
  }

  /** The field's text changed. */
  type(text: string) {
    this.write(text, this.suggestions.value);
    if (text.trim()) this.pause.run(() => void this.getSearchSuggestion());
  }

  /** Empties the field; a page of results then shows all services. */
  clear() {
    if (this.page?.query) this.searchInPage(this.page, '');
    else this.write('');
  }

  /** Searches for what was typed or chosen, unless that can't be searched for. */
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
      this.write('');
      navigator.to(pages.search({ query }));
    }
  }

  async getSearchSuggestion() {
    await this.suggestions.from(() =>
      ask(this.repo.getSearchSuggestion(this.text), many(SearchSuggestion).read),
    );
  }

  /** Loads the first services; the list itself asks for more. */
  async searchData() {
    const { query = '', sortByType = '' } = this.page ?? {};
    find(SearchHistory).add(query);
    await this.searchResults.from((page) =>
      ask(this.repo.getSearchData({ query, sortByType }, page), under('services', pageOf(Service))),
    );
  }

  private searchInPage(page: ResultPage, query: string) {
    page.query = query;
    this.write(query);
    const address = pages.search({ query: query || undefined, fromPage: page.sortByType });
    navigator.rename(page.layer, address);
    this.searchResults.clear();
    void this.searchData();
  }

  /** Suggestions for an older text are no longer waited for. */
  private write(text: string, suggestions?: readonly SearchSuggestion[]) {
    this.text = text;
    this.pause.cancel();
    this.suggestions.set(text.trim() ? suggestions : undefined);
  }
}

/** The searches whose results are open, by their pages: the field in the menu bar then belongs to them. */
export const shownSearches = observable.map<Layer, AllSearchController>([], { deep: false });

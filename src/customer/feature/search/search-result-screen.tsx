/*
 * Shows the results of one search, with its own controller for each opened page. The URL values
 * only start that controller; afterwards the title, the count and the list follow its state. While
 * the page is mounted, its search is also listed in `shownSearches`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { hasServices } from '#/customer/feature/home/home-lists';
import { ServiceViewVertical } from '#/customer/feature/service/service-view-vertical';
import { useLayer } from '#/ui/layer';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { AllSearchController, shownSearches } from './all-search-controller';
import { SearchAppBar } from './search-app-bar';
import { type KeptFilter, sortByTypeOf } from './search-filter';
import { AlreadyFilteredWidget, SearchFilterButtonWidget } from './search-filter-button-widget';

interface SearchResultScreenProps {
  query?: string;
  /** List of services to search in, such as "popular". If missing, all services are searched. */
  fromPage?: string;
  filter?: KeptFilter;
}

export default observer(function SearchResultScreen({
  query = '',
  fromPage,
  filter,
}: SearchResultScreenProps) {
  const layer = useLayer();
  // Created once and kept, because a new search rewrites this page's URL, and a new controller for
  // the changed values would lose the loaded results. An unknown `fromPage` becomes 'default'.
  const [search] = useState(
    () => new AllSearchController({ layer, query, sortByType: sortByTypeOf(fromPage), filter }),
  );
  useEffect(() => void search.searchData(), [search]);
  // Removes the entry when the page goes away, so that the menu bar can't find the search of a
  // closed page.
  useEffect(() => {
    shownSearches.set(layer, search);
    return () => void shownSearches.delete(layer);
  }, [layer, search]);
  const { items, total } = search.searchResults;
  return (
    <Screen
      title={t(search.query ? 'search_result' : search.filter.sortByType)}
      cards
      subject={layer.address}
      bar={layout.isDesktop ? undefined : <SearchAppBar search={search} />}
      onRefresh={() => search.searchData()}
    >
      <div className="mb-4 flex flex-wrap items-center gap-x-3 gap-y-3">
        <p role="status" className="text-hint min-w-0 grow basis-28">
          {items && total > 0 && hasServices() && t('results_found', { count: total })}
        </p>
        <SearchFilterButtonWidget search={search} />
        <AlreadyFilteredWidget search={search} />
      </div>
      <ServiceViewVertical list={search.searchResults} fromPage="search_page" />
    </Screen>
  );
});

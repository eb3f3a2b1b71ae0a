import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { ServiceViewVertical } from '#/customer/feature/service/service-view-vertical';
import { useLayer } from '#/ui/layer';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { AllSearchController, shownSearches } from './all-search-controller';
import { SearchAppBar } from './search-app-bar';

interface SearchResultScreenProps {
  query?: string;
  /** Which list of services, such as "popular"; all without one. */
  fromPage?: string;
}

/** What was found, under the field that it was searched with. */
export default observer(function SearchResultScreen({ query = '', fromPage = '' }: SearchResultScreenProps) {
  const layer = useLayer();
  const [search] = useState(() => new AllSearchController({ layer, query, sortByType: fromPage }));
  useEffect(() => void search.searchData(), [search]);
  useEffect(() => {
    shownSearches.set(layer, search);
    return () => void shownSearches.delete(layer);
  }, [layer, search]);
  const { items, total } = search.searchResults;
  return (
    <Screen
      title={t('search_result')}
      cards
      bar={layout.isDesktop ? undefined : <SearchAppBar search={search} />}
      onRefresh={() => search.searchData()}
    >
      <p role="status" className="text-hint mb-4 min-h-6">
        {items && total > 0 && t('results_found', { count: digits(total) })}
      </p>
      <ServiceViewVertical list={search.searchResults} fromPage="search_page" />
    </Screen>
  );
});

import { useState } from 'react';

import { useLayer } from '#/ui/layer';
import { type Layer, navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { AllSearchController } from './all-search-controller';
import { SearchWidget } from './search-widget';

/** Opens the search field with its suggestions above a page that has none of its own. */
export const openSearchSuggestions = () =>
  navigator.dialog(<SearchSuggestionDialog />, {
    title: t('search_services'),
    hideTitle: true,
    atTop: true,
    width: 600,
  });

/** The results take the place of the question. */
class AskedSearch extends AllSearchController {
  constructor(private readonly dialog: Layer) {
    super();
  }

  override navigateToSearchResultScreen(query: string) {
    this.dialog.close();
    super.navigateToSearchResultScreen(query);
  }
}

function SearchSuggestionDialog() {
  const layer = useLayer();
  const [search] = useState(() => new AskedSearch(layer));
  return (
    <div className="search-bar p-2">
      <SearchWidget search={search} takesFocus />
    </div>
  );
}

import { useEffect, useRef, useState } from 'react';

import { useLayer } from '#/ui/layer';
import type { Layer } from '#/ui/navigator';

import { AllSearchController } from './all-search-controller';
import { SearchWidget } from './search-widget';

/** Search in a dialog. It closes the dialog before it opens the results. */
class AskedSearch extends AllSearchController {
  constructor(private readonly dialog: Layer) {
    super();
  }

  override navigateToSearchResultScreen(query: string) {
    this.dialog.close();
    super.navigateToSearchResultScreen(query);
  }
}

/** Dialog with the search field and its suggestions, for pages that have no search field. */
export default function SearchSuggestionDialog() {
  const layer = useLayer();
  const [search] = useState(() => new AskedSearch(layer));
  const box = useRef<HTMLDivElement>(null);
  // Move the focus to the search field. On a slow network, the dialog opens and takes the focus before this
  // content appears.
  useEffect(() => {
    const isOpen = box.current?.closest('[role=dialog]')?.contains(document.activeElement);
    if (isOpen) box.current?.querySelector('input')?.focus();
  }, []);
  return (
    <div ref={box} className="search-bar p-2">
      <SearchWidget search={search} takesFocus />
    </div>
  );
}

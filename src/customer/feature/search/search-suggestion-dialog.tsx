import { useEffect, useRef, useState } from 'react';

import { useLayer } from '#/ui/layer';
import type { Layer } from '#/ui/navigator';

import { AllSearchController } from './all-search-controller';
import { SearchWidget } from './search-widget';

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

/** The search field with its suggestions, above a page that has none of its own. */
export default function SearchSuggestionDialog() {
  const layer = useLayer();
  const [search] = useState(() => new AskedSearch(layer));
  const box = useRef<HTMLDivElement>(null);
  // On a slow line it comes later than its dialog, which then has the focus itself.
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

import { useContext, useEffect } from 'react';

import { LayerContext } from './layer-context';
import { navigator } from './navigator';

/** Shows a page's name in the browser's tab. Screen readers read it out when the page opens. */
export function useTabTitle(name: string) {
  const page = useContext(LayerContext);
  const shows = page === undefined || page === navigator.topPage;
  useEffect(() => {
    if (!shows) return;
    document.title = name ? `${name} · ${navigator.title}` : navigator.title;
    if (name) navigator.named = { page, name };
  }, [shows, name, page]);
}

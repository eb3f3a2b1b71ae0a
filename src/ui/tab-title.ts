import { useContext, useEffect } from 'react';

import { LayerContext } from './layer-context';
import { navigator } from './navigator';

/** Names the browser's tab after the page that shows, and tells who can't see that it is another one. */
export function useTabTitle(name: string) {
  const page = useContext(LayerContext);
  const shows = page === undefined || page === navigator.topPage;
  useEffect(() => {
    if (!shows) return;
    document.title = name ? `${name} · ${navigator.title}` : navigator.title;
    if (name) navigator.named = { page, name };
  }, [shows, name, page]);
}

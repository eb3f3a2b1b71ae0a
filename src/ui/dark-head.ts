import { useContext, useEffect } from 'react';

import { LayerContext } from './layer-context';
import { navigator } from './navigator';
import { theme } from './theme';

/** Makes the device's clock and icons light as long as this page shows, for pages with a dark top. */
export function useDarkHead(isDark = true) {
  const page = useContext(LayerContext);
  const shows = isDark && (!page || page === navigator.topPage);
  useEffect(() => (shows ? theme.addDarkHead() : undefined), [shows]);
}

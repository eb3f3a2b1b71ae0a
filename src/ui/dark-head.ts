import { useContext, useEffect } from 'react';

import { LayerContext } from './layer-context';
import { navigator } from './navigator';
import { theme } from './theme';

/**
 * Makes the clock and icons in the device's status bar light while this page is visible. For pages with a
 * dark top.
 */
export function useDarkHead(isDark = true) {
  const page = useContext(LayerContext);
  const shows = isDark && (!page || page === navigator.topPage);
  useEffect(() => (shows ? theme.addDarkHead() : undefined), [shows]);
}

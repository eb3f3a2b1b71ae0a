import { useContext, useEffect } from 'react';

import { LayerContext } from './layer-context';
import { navigator } from './navigator';
import { theme } from './theme';

/** For what begins dark in any look: the device's clock is light above it, for as long as its page shows. */
export function useDarkHead(isDark = true) {
  const page = useContext(LayerContext);
  const shows = isDark && (!page || page === navigator.topPage);
  useEffect(() => (shows ? theme.addDarkHead() : undefined), [shows]);
}

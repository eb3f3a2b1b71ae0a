import { useEffect, useEffectEvent } from 'react';

import { news } from '#/shared/realtime/news';
import { useCovered } from '#/ui/layer';

/**
 * Loads what a page of the CRM shows: when it opens, when it comes back into view, and when something has changed
 * meanwhile. For an `observer`.
 */
export function useFresh(load: () => unknown) {
  const isCovered = useCovered();
  const again = useEffectEvent(() => void load());
  useEffect(() => {
    if (isCovered) return undefined;
    again();
    return news.on('crm', () => again());
  }, [isCovered]);
}

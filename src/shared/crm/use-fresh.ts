import { useEffect, useEffectEvent, useRef } from 'react';

import { onConnectivity } from '#/platform/connectivity';
import { onResumed } from '#/platform/life-cycle';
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
    const stops = [
      news.on('crm', () => again()),
      // What happened meanwhile told nobody.
      onConnectivity((online) => online && again()),
      onResumed(() => again()),
    ];
    return () => stops.forEach((stop) => stop());
  }, [isCovered]);
}

/** The same for a list. As all its pages are asked for again, it waits until something has changed, or may have. */
export function useFreshList(load: () => unknown) {
  const isCovered = useCovered();
  const isOld = useRef(true);
  const look = useEffectEvent(() => {
    if (isCovered || !isOld.current) return;
    isOld.current = false;
    void load();
  });
  useEffect(() => look(), [isCovered]);
  useEffect(() => {
    const turnOld = () => {
      isOld.current = true;
      look();
    };
    const stops = [
      news.on('crm', turnOld),
      onConnectivity((online) => online && turnOld()),
      onResumed(turnOld),
    ];
    return () => stops.forEach((stop) => stop());
  }, []);
}

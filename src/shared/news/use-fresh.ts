import { useEffect, useEffectEvent, useRef } from 'react';

import { hasFailedSince } from '#/shared/api/ask';
import { useCovered } from '#/ui/layer';

import { follow, type Subject } from './follow';
import type { Kind } from './news';

/**
 * Calls `load` when the page opens, when data of these kinds (such as bookings) has changed, and after the
 * app was in the background or offline. While another page covers this one, `load` waits until this page
 * shows again. It then also runs if the network or the server has failed since the last call. Use it in an
 * `observer` component.
 */
export function useFresh<K extends Kind>(load: () => unknown, kinds: readonly K[], subject?: Subject<K>) {
  const isCovered = useCovered();
  const isOld = useRef(true);
  const since = useRef(0);
  const look = useEffectEvent(() => {
    if (isCovered || !(isOld.current || hasFailedSince(since.current))) return;
    isOld.current = false;
    since.current = performance.now();
    void load();
  });
  const isMine = useEffectEvent((about: Parameters<Subject<K>>[0]) => subject?.(about) ?? true);
  useEffect(() => look(), [isCovered]);
  const names = kinds.join();
  useEffect(() => {
    const turnOld = () => {
      isOld.current = true;
      look();
    };
    return follow(names.split(',') as K[], turnOld, (about) => isMine(about));
  }, [names]);
}

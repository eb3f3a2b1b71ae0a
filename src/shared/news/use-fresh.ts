import { useEffect, useEffectEvent, useRef } from 'react';

import { useCovered } from '#/ui/layer';

import { follow, type Subject } from './follow';
import type { Kind } from './news';

/**
 * Loads what a page shows: when it opens, and again when something of these kinds has changed, or may have while the app
 * or the line was away. A page that another one covers waits until it shows again. For an `observer`.
 */
export function useFresh<K extends Kind>(load: () => unknown, kinds: readonly K[], subject?: Subject<K>) {
  const isCovered = useCovered();
  const isOld = useRef(true);
  const look = useEffectEvent(() => {
    if (isCovered || !isOld.current) return;
    isOld.current = false;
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

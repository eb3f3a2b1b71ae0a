import { useContext, useEffect, useEffectEvent, useState } from 'react';

import { LayerContext } from './layer-context';
import { type BackPress, type Layer, navigator } from './navigator';

/** The page, dialog or sheet in which a view stands; its `close(result)` ends it. */
export function useLayer<Result = unknown>() {
  const layer = useContext(LayerContext);
  if (!layer) throw new Error('This view stands on no layer');
  return layer as Layer<Result>;
}

let begun = 0;

/** Asks this first when the user presses back; a view within this one is asked before. */
export function useBackPress(handle: BackPress) {
  const layer = useLayer();
  // A view is always begun before those within it.
  const [depth] = useState(() => ++begun);
  const press = useEffectEvent(handle);
  useEffect(() => layer.onBack(() => press(), depth), [layer, depth]);
}

/** Whether the view's page shows and nothing lies over it. What polls, plays or listens to keys asks this first. */
export function useOnTop() {
  return useLayer().isOnTop;
}

/** Whether another page covers the one on which the view stands. */
export function useCovered() {
  const layer = useContext(LayerContext);
  return layer?.kind === 'page' && navigator.topPage !== layer;
}

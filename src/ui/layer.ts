import { useContext, useEffect, useEffectEvent, useState } from 'react';

import { LayerContext } from './layer-context';
import { type BackPress, type Layer, navigator } from './navigator';

/** Returns the page, dialog or sheet that contains the component. Its `close(result)` closes it. */
export function useLayer<Result = unknown>() {
  const layer = useContext(LayerContext);
  if (!layer) throw new Error('This view stands on no layer');
  return layer as Layer<Result>;
}

let begun = 0;

/** Calls `handle` first when the user presses back. Components inside this one are asked before it. */
export function useBackPress(handle: BackPress) {
  const layer = useLayer();
  // React renders a component before those inside it, so the inner ones get higher numbers.
  const [depth] = useState(() => ++begun);
  const press = useEffectEvent(handle);
  useEffect(() => layer.onBack(() => press(), depth), [layer, depth]);
}

/** Returns whether the component's page or panel is on top. Polling, sounds and shortcuts stop otherwise. */
export function useOnTop() {
  return useLayer().isOnTop;
}

/** Returns whether another page covers the component's page. */
export function useCovered() {
  const layer = useContext(LayerContext);
  return layer?.kind === 'page' && navigator.topPage !== layer;
}

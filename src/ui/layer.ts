import { useContext, useEffect, useEffectEvent, useState } from 'react';

import { LayerContext } from './layer-context';
import { type BackPress, type Layer, navigator } from './navigator';

/**
 * Returns the page, dialog or sheet that contains the component, for example to close it by `close(result)`.
 */
export function useLayer<Result = unknown>() {
  const layer = useContext(LayerContext);
  if (!layer) throw new Error('This view stands on no layer');
  return layer as Layer<Result>;
}

let begun = 0;

/** Lets a component handle a press on the back button. Handlers of components inside it are called first. */
export function useBackPress(handle: BackPress) {
  const layer = useLayer();
  // Components inside this one render later, so their back-press handlers get a higher `depth`.
  const [depth] = useState(() => ++begun);
  const press = useEffectEvent(handle);
  useEffect(() => layer.onBack(() => press(), depth), [layer, depth]);
}

/**
 * Returns whether the component's page or panel is on top, for example to pause a video when it is covered.
 */
export function useOnTop() {
  return useLayer().isOnTop;
}

/** Returns whether another page covers the component's page. */
export function useCovered() {
  const layer = useContext(LayerContext);
  return layer?.kind === 'page' && navigator.topPage !== layer;
}

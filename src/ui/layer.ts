import { createContext, useContext, useEffect } from 'react';

import { type BackPress, type Layer, navigator } from './navigator';

export const LayerContext = createContext<Layer | undefined>(undefined);

/** The page, dialog or sheet in which a view stands; its `close(result)` ends it. */
export function useLayer<Result = unknown>() {
  const layer = useContext(LayerContext);
  if (!layer) throw new Error('This view stands on no layer');
  return layer as Layer<Result>;
}

/** Asks this first when the user presses back. */
export function useBackPress(handle: BackPress) {
  const layer = useLayer();
  useEffect(() => {
    layer.onBackPress = handle;
    return () => {
      if (layer.onBackPress === handle) layer.onBackPress = undefined;
    };
  });
}

/** Whether the view's page shows and nothing lies over it. What polls, plays or listens to keys asks this first. */
export function useOnTop() {
  const layer = useLayer();
  return navigator.layers.at(-1) === layer;
}

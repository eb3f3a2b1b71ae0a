import { type Layer, navigator } from './navigator';

/** So long a panel that opened by itself stands before it takes a tap. */
const firstLook = 1000;

/**
 * Keeps taps from what they aren't meant for: the second tap of a double tap from what the first one has opened, or has
 * uncovered by closing a panel, and any from what has just opened by itself.
 */
export function stopUnreadTaps() {
  let first: Layer | undefined;
  const tap = (event: MouseEvent) => {
    const layer = navigator.layers.at(-1);
    const isNew = layer?.options?.unasked && performance.now() - layer.since < firstLook;
    if (event.detail < 2) first = layer;
    // From page to page one goes back as quickly as one likes.
    const isElsewhere = (layer?.id ?? 0) > (first?.id ?? 0) || (layer !== first && first?.kind !== 'page');
    if (isNew || isElsewhere) {
      event.preventDefault();
      event.stopPropagation();
    }
  };
  addEventListener('click', tap, true);
}

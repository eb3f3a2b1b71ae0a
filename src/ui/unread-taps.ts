import { type Layer, navigator } from './navigator';

/** Time in ms during which a panel that has opened by itself ignores taps. */
const ignoredFor = 1000;

/**
 * Blocks taps that were meant for something else. These are taps on a panel that has just opened by itself,
 * and the second tap of a double tap if the first tap has opened a page or panel, or closed a panel.
 */
export function stopUnreadTaps() {
  let first: Layer | undefined;
  const tap = (event: MouseEvent) => {
    const layer = navigator.layers.at(-1);
    const isNew = layer?.options?.unasked && performance.now() - layer.since < ignoredFor;
    if (event.detail < 2) first = layer;
    // Two quick taps on "back" are allowed: they close two pages.
    const isElsewhere = (layer?.id ?? 0) > (first?.id ?? 0) || (layer !== first && first?.kind !== 'page');
    if (isNew || isElsewhere) {
      event.preventDefault();
      event.stopPropagation();
    }
  };
  addEventListener('click', tap, true);
}

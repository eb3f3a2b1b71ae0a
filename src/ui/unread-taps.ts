import { navigator } from './navigator';

/** So long a panel that opened by itself stands before it takes a tap. */
const firstLook = 1000;

/**
 * Keeps taps from questions that nobody has read: the second tap of a double tap from what the first one has opened, and
 * any from what has just opened by itself.
 */
export function stopUnreadTaps() {
  let newest = 0;
  const tap = (event: MouseEvent) => {
    const layer = navigator.layers.at(-1);
    const top = layer?.id ?? 0;
    const isNew = layer?.options?.unasked && performance.now() - layer.since < firstLook;
    if (event.detail < 2) newest = top;
    if (isNew || top > newest) {
      event.preventDefault();
      event.stopPropagation();
    }
  };
  addEventListener('click', tap, true);
}

import { navigator } from './navigator';

/** Keeps the second tap of a double tap from what the first one has opened: it would answer a question unread. */
export function stopDoubleTaps() {
  let newest = 0;
  const tap = (event: MouseEvent) => {
    const top = navigator.layers.at(-1)?.id ?? 0;
    if (event.detail < 2) newest = top;
    else if (top > newest) {
      event.preventDefault();
      event.stopPropagation();
    }
  };
  addEventListener('click', tap, true);
}

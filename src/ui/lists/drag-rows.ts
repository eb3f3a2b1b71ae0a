import { scrolling } from '#/ui/motion';

/** Distance in px that the mouse can move before a click becomes a drag. */
const dragThreshold = 8;

/**
 * Lets a mouse drag rows that scroll sideways, as a finger does. The click at the end of a drag is ignored.
 */
export function letMouseDragRows() {
  addEventListener('pointerdown', ({ pointerType, button, target, clientX }) => {
    if (pointerType !== 'mouse' || button !== 0 || !(target instanceof Element)) return;
    const row = target.closest<HTMLElement>('.no-scrollbar');
    if (!row || row.scrollWidth - row.clientWidth < dragThreshold || target.closest('input, textarea'))
      return;
    // Rows that snap to whole pages aren't dragged, so that the mouse can select text there.
    if (!getComputedStyle(row).scrollSnapType.includes('mandatory')) follow(row, clientX);
  });
}

function follow(row: HTMLElement, start: number) {
  const { scrollLeft } = row;
  const held = new AbortController();
  const options = { signal: held.signal, capture: true };
  let isDragged = false;

  const move = ({ clientX, buttons }: PointerEvent) => {
    if (buttons === 0) return letGo();
    if (!isDragged && Math.abs(clientX - start) < dragThreshold) return;
    if (!isDragged) getSelection()?.removeAllRanges();
    isDragged = true;
    Object.assign(row.style, { scrollSnapType: 'none', userSelect: 'none' });
    row.scrollLeft = scrollLeft + start - clientX;
  };
  const letGo = () => {
    held.abort();
    if (!isDragged) return;
    glideToRest(row);
    // Ignores the click event at the end of a drag. The event comes immediately, or never if the mouse button
    // was released elsewhere, so the listener is removed at once.
    addEventListener('click', stop, true);
    setTimeout(() => removeEventListener('click', stop, true));
  };
  addEventListener('pointermove', move, options);
  addEventListener('pointerup', letGo, options);
  addEventListener('pointercancel', letGo, options);
  addEventListener('dragstart', (event) => event.preventDefault(), options);
}

/** Scrolls the row smoothly to its next snap position. The browser itself would make it jump there. */
function glideToRest(row: HTMLElement) {
  const { style, scrollLeft } = row;
  style.scrollSnapType = '';
  const left = row.scrollLeft;
  style.scrollSnapType = 'none';
  row.scrollLeft = scrollLeft;
  row.scrollTo({ left, behavior: scrolling() });
  setTimeout(() => Object.assign(style, { scrollSnapType: '', userSelect: '' }), 400);
}

function stop(event: Event) {
  event.preventDefault();
  event.stopPropagation();
}

import { scrolling } from '#/ui/motion';

/** So many pixels an unsteady hand may move during a click. */
const leastWay = 8;

/** Lets a mouse drag rows that scroll sideways, as a finger does. What lies under it doesn't open then. */
export function letMouseDragRows() {
  addEventListener('pointerdown', ({ pointerType, button, target, clientX }) => {
    if (pointerType !== 'mouse' || button !== 0 || !(target instanceof Element)) return;
    const row = target.closest<HTMLElement>('.no-scrollbar');
    if (!row || row.scrollWidth - row.clientWidth < leastWay || target.closest('input, textarea')) return;
    // Whole pages side by side have texts to select.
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
    if (!isDragged && Math.abs(clientX - start) < leastWay) return;
    if (!isDragged) getSelection()?.removeAllRanges();
    isDragged = true;
    Object.assign(row.style, { scrollSnapType: 'none', userSelect: 'none' });
    row.scrollLeft = scrollLeft + start - clientX;
  };
  const letGo = () => {
    held.abort();
    if (!isDragged) return;
    glideToRest(row);
    // The click comes at once, or, where the mouse has left what it pressed, never.
    addEventListener('click', stop, true);
    setTimeout(() => removeEventListener('click', stop, true));
  };
  addEventListener('pointermove', move, options);
  addEventListener('pointerup', letGo, options);
  addEventListener('pointercancel', letGo, options);
  addEventListener('dragstart', (event) => event.preventDefault(), options);
}

/** To where the row would jump by itself, now that nobody holds it. */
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

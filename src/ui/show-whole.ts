import { scrolling } from './motion';

/**
 * Scrolls a horizontal row until its focused element is fully visible. Browsers may leave it partly hidden.
 */
export function showWhole({ target }: FocusEvent) {
  if (!(target instanceof HTMLElement) || !target.matches(':focus-visible')) return;
  let card: Element = target;
  for (let row = target.parentElement; row; card = row, row = row.parentElement) {
    if (row.scrollWidth <= row.clientWidth + 1 || !/auto|scroll/.test(getComputedStyle(row).overflowX))
      continue;
    const [inner, outer] = [card, row].map((each) => each.getBoundingClientRect());
    if (!inner || !outer || inner.width > outer.width) return;
    const isCut = inner.left < outer.left || inner.right > outer.right;
    if (isCut) row.scrollBy({ left: inner.left - outer.left - 16, behavior: scrolling() });
    return;
  }
}

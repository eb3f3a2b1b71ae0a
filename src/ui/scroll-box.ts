const known = new WeakMap<Element, boolean>();

/** Returns the scroll container of an element: its page, its sheet, or a box in one of them. */
export function scrollBoxOf(element: Element) {
  let box = element.parentElement;
  while (box && !scrolls(box)) box = box.parentElement;
  return box;
}

/**
 * Returns whether a box scrolls vertically. Its style doesn't tell: boxes that scroll only sideways have
 * `overflow-y: auto` too. So this adds a very high element for a moment: only a box that scrolls keeps its
 * height.
 */
function scrolls(box: HTMLElement) {
  if (!/auto|scroll/.test(getComputedStyle(box).overflowY)) return false;
  const answer = known.get(box);
  if (answer !== undefined) return answer;
  const high = document.createElement('div');
  high.style.cssText = 'flex: none; height: 99999px';
  box.append(high);
  const isHeld = box.clientHeight < 99999;
  high.remove();
  known.set(box, isHeld);
  return isHeld;
}

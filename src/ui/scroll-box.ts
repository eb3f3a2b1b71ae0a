const known = new WeakMap<Element, boolean>();

/** The element that scrolls a view: its page, its sheet, or a box in one of them. */
export function scrollBoxOf(element: Element) {
  let box = element.parentElement;
  while (box && !scrolls(box)) box = box.parentElement;
  return box;
}

/**
 * A box that only scrolls or hides sideways has `overflow-y: auto` too, says CSS, but is always as high as what it
 * holds. So it takes a try to tell them apart.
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

/** The element that scrolls a view: its page, its sheet, or a box in one of them. */
export function scrollBoxOf(element: Element) {
  let box = element.parentElement;
  while (box && !/auto|scroll/.test(getComputedStyle(box).overflowY)) box = box.parentElement;
  return box;
}

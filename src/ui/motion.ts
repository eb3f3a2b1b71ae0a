export const wantsLessMotion = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

const canHover = () => matchMedia('(hover: hover)').matches;

/**
 * Returns whether the user points at, presses or has focused an element, so that automatic motion can pause.
 */
export const isInUse = (element: Element) =>
  // On touch screens, `:hover` and `:focus` stay after a tap. So `:hover` only counts if the device has a
  // mouse.
  element.matches(':active, :focus-visible, :has(:focus-visible)') ||
  (canHover() && element.matches(':hover'));

/** Returns the `behavior` for `scrollTo()`: smooth, or instant if the user wants less motion. */
export const scrolling = (): ScrollBehavior => (wantsLessMotion() ? 'instant' : 'smooth');

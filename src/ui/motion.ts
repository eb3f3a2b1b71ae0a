/** Returns whether the user has asked the device for less motion. */
export const wantsLessMotion = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

const canHover = () => matchMedia('(hover: hover)').matches;

/** Returns whether the user points at, presses or has focused an element. Automatic motion then pauses. */
export const isInUse = (element: Element) =>
  // On touch screens, `:hover` and the focus stay on an element after a tap, so they don't count.
  element.matches(':active, :focus-visible, :has(:focus-visible)') ||
  (canHover() && element.matches(':hover'));

/** Returns the `behavior` for `scrollTo()` and alike, by the user's wish for less motion. */
export const scrolling = (): ScrollBehavior => (wantsLessMotion() ? 'instant' : 'smooth');

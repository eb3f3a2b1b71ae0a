/** Whether the user has asked the device for little movement. */
export const isCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

const canHover = () => matchMedia('(hover: hover)').matches;

/** Whether somebody points at it, holds it or has come to it by the keys: what moves by itself rests then. */
export const isInUse = (element: Element) =>
  // A finger's tap leaves "hover" and the focus behind: neither says that somebody is there.
  element.matches(':active, :focus-visible, :has(:focus-visible)') ||
  (canHover() && element.matches(':hover'));

/** How a box scrolls by itself: style sheets can't decide this. */
export const scrolling = (): ScrollBehavior => (isCalm() ? 'instant' : 'smooth');

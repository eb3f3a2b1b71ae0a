/** Whether the user has asked the device for little movement. */
export const isCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** How a box scrolls by itself: style sheets can't decide this. */
export const scrolling = (): ScrollBehavior => (isCalm() ? 'instant' : 'smooth');

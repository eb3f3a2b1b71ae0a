import { useLayoutEffect, useRef } from 'react';

import { scrollBoxOf } from './scroll-box';

/**
 * Scrolls to the top and focuses the heading at each new step of a form. Returns a `ref` for the element that
 * contains the heading.
 */
export function useStep(step: unknown) {
  const head = useRef<HTMLDivElement>(null);
  const shown = useRef(step);
  useLayoutEffect(() => {
    if (!head.current) return;
    scrollBoxOf(head.current)?.scrollTo(0, 0);
    // Moves the focus away from the "next" button, or a second press of Enter would also leave the new step.
    if (step !== shown.current)
      head.current.querySelector<HTMLElement>('h2, [aria-selected="true"]')?.focus({ preventScroll: true });
    shown.current = step;
  }, [step]);
  return head;
}

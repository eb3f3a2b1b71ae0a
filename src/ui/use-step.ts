import { useLayoutEffect, useRef } from 'react';

import { scrollBoxOf } from './scroll-box';

/** Scrolls to the top and focuses the heading at each new step. Returns the `ref` for the page's head. */
export function useStep(step: unknown) {
  const head = useRef<HTMLDivElement>(null);
  const shown = useRef(step);
  useLayoutEffect(() => {
    if (!head.current) return;
    scrollBoxOf(head.current)?.scrollTo(0, 0);
    // The same button now belongs to the new step: with the focus still on it, a second Enter would press it.
    if (step !== shown.current)
      head.current.querySelector<HTMLElement>('h2, [aria-selected="true"]')?.focus({ preventScroll: true });
    shown.current = step;
  }, [step]);
  return head;
}

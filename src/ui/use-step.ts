import { useLayoutEffect, useRef } from 'react';

import { scrollBoxOf } from './scroll-box';

/** For the head of a page in steps: each of them begins at the top, with the focus on its name. */
export function useStep(step: unknown) {
  const head = useRef<HTMLDivElement>(null);
  const shown = useRef(step);
  useLayoutEffect(() => {
    if (!head.current) return;
    scrollBoxOf(head.current)?.scrollTo(0, 0);
    // The button of the last step has become that of this one: a second Enter would press it unread.
    if (step !== shown.current)
      head.current.querySelector<HTMLElement>('h2, [aria-selected="true"]')?.focus({ preventScroll: true });
    shown.current = step;
  }, [step]);
  return head;
}

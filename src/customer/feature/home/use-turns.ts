import { type RefObject, useEffect, useState } from 'react';

import { wantsLessMotion, isInUse } from '#/ui/motion';

export interface Moving {
  /** Whether the user can see the moving element. Otherwise it stands still. */
  isSeen: boolean;
  /**
   * Element with the items that take turns. They stop while the user points at it or has the keyboard focus
   * in it.
   */
  within: RefObject<Element | null>;
}

/** Returns the index of the item to show, which changes every `milliseconds`. */
export function useTurns(count: number, milliseconds: number, { isSeen, within }: Moving) {
  const [index, setIndex] = useState(0);
  useEffect(() => {
    if (!isSeen || wantsLessMotion()) return undefined;
    const timer = setInterval(() => {
      const isRead = within.current && isInUse(within.current);
      if (!document.hidden && !isRead) setIndex((index) => (index + 1) % count);
    }, milliseconds);
    return () => clearInterval(timer);
  }, [isSeen, within, count, milliseconds]);
  return index % count;
}

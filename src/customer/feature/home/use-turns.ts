import { type RefObject, useEffect, useState } from 'react';

import { wantsLessMotion, isInUse } from '#/ui/motion';

export interface Moving {
  /** Whether the animation is visible. It pauses while it is out of view. */
  isSeen: boolean;
  /** Element that pauses the animation while the user points at it or focuses it. */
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

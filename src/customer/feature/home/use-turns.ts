import { type RefObject, useEffect, useState } from 'react';

import { isCalm, isInUse } from '#/ui/motion';

export interface Moving {
  /** Nothing moves while nobody sees it. */
  isSeen: boolean;
  /** Nor while this is in use. */
  within: RefObject<Element | null>;
}

/** Which of several things shows now, each for so long. */
export function useTurns(count: number, milliseconds: number, { isSeen, within }: Moving) {
  const [index, setIndex] = useState(0);
  useEffect(() => {
    if (!isSeen || isCalm()) return undefined;
    const timer = setInterval(() => {
      const isRead = within.current && isInUse(within.current);
      if (!document.hidden && !isRead) setIndex((index) => (index + 1) % count);
    }, milliseconds);
    return () => clearInterval(timer);
  }, [isSeen, within, count, milliseconds]);
  return index % count;
}

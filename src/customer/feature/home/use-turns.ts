import { useEffect, useState } from 'react';

import { useOnTop } from '#/ui/layer';

/** Which of several things shows now; each for so long. None is skipped while the page is covered or the app away. */
export function useTurns(count: number, milliseconds: number) {
  const [index, setIndex] = useState(0);
  const isOnTop = useOnTop();
  useEffect(() => {
    if (!isOnTop) return undefined;
    const timer = setInterval(() => {
      if (!document.hidden) setIndex((index) => (index + 1) % count);
    }, milliseconds);
    return () => clearInterval(timer);
  }, [isOnTop, count, milliseconds]);
  return index % count;
}

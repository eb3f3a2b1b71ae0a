import { useEffect, useState } from 'react';

/** Which of several things shows now; each for so long, as long as somebody sees them. */
export function useTurns(count: number, milliseconds: number, isSeen: boolean) {
  const [index, setIndex] = useState(0);
  useEffect(() => {
    if (!isSeen) return undefined;
    const timer = setInterval(() => {
      if (!document.hidden) setIndex((index) => (index + 1) % count);
    }, milliseconds);
    return () => clearInterval(timer);
  }, [isSeen, count, milliseconds]);
  return index % count;
}

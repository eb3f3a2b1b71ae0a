import { useCallback, useEffect, useState } from 'react';

/** Counts whole seconds down to 0, by the clock: a page that slept meanwhile goes on right. */
export function useCountdown(seconds: number, { begun = true } = {}) {
  const [end, setEnd] = useState(() => (begun ? Date.now() + seconds * 1000 : 0));
  const [now, setNow] = useState(Date.now);
  const left = Math.max(0, Math.ceil((end - now) / 1000));
  const isOver = left === 0;

  useEffect(() => {
    if (isOver) return undefined;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [isOver]);

  const restart = useCallback(() => {
    setNow(Date.now());
    setEnd(Date.now() + seconds * 1000);
  }, [seconds]);
  return [left, restart] as const;
}

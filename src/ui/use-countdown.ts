import { useCallback, useEffect, useState } from 'react';

/**
 * Returns the time in ms by two clocks, because each may lag: the user can set the first one back, and the
 * second one stops while the phone sleeps.
 */
const moment = () => [Date.now(), performance.now()] as const;

/** Counts whole seconds down to 0. Returns the seconds left, and a function that restarts the countdown. */
export function useCountdown(seconds: number, { begun = true } = {}) {
  const [start, setStart] = useState(() => (begun ? moment() : undefined));
  const [now, setNow] = useState(moment);
  const passed = start ? Math.max(now[0] - start[0], now[1] - start[1]) / 1000 : seconds;
  const left = Math.max(0, Math.ceil(seconds - passed));
  const isOver = left === 0;

  useEffect(() => {
    if (isOver) return undefined;
    const timer = setInterval(() => setNow(moment()), 1000);
    return () => clearInterval(timer);
  }, [isOver]);

  const restart = useCallback(() => {
    setNow(moment());
    setStart(moment());
  }, []);
  return [left, restart] as const;
}

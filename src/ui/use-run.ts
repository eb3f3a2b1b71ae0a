import { useContext, useRef, useState } from 'react';

import { LayerContext } from './layer-context';
import { explainMissing } from './new-release';

/**
 * Runs what a tap starts, one at a time, and tells whether it still runs. Below a question that it has asked, nothing runs
 * yet. For an `observer`.
 */
export function useRun() {
  const layer = useContext(LayerContext);
  const [isRunning, setRunning] = useState(false);
  const runs = useRef(false);
  const run = (action: () => unknown) => {
    if (runs.current) return;
    const result = action();
    if (!(result instanceof Promise)) return;
    runs.current = true;
    setRunning(true);
    const end = () => {
      runs.current = false;
      setRunning(false);
    };
    // Who waits for the result hears of other failures; here it only ends.
    result.then(end, (error: object) => explainMissing(error).then(end));
    void result;
  };
  return [isRunning && layer?.isOnTop !== false, run] as const;
}

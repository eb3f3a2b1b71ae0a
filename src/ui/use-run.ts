import { useContext, useRef, useState } from 'react';

import { LayerContext } from './layer-context';
import { explainMissing } from './new-release';

/**
 * Returns whether an action is running, and a function that runs an action if none is running. While the
 * action shows a dialog, it doesn't count as running. Use this only in a MobX `observer`.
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
    // Tells the user if a part of the app's code couldn't be loaded.
    result.then(end, (error: object) => explainMissing(error).then(end));
    void result;
  };
  return [isRunning && layer?.isOnTop !== false, run] as const;
}

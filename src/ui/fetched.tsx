import { type ReactNode, useEffect, useState } from 'react';

import { FailedView, LoadingView } from './status-views';

type View<P> = (props: P) => ReactNode;
export type FetchView<P> = () => Promise<{ default: View<P> }>;

const arrived = new Map<unknown, View<never>>();
const triedAgain = new Set<unknown>();

/** Has a view's code here before it is drawn. Ends well in any case: a failure shows where the view does. */
export const fetchAhead = (load: FetchView<never>) =>
  load().then(
    (module) => arrived.set(load, module.default),
    () => {},
  );

interface FetchedProps<P> {
  /** The same function each time: what has arrived is kept under it. */
  load: FetchView<P>;
  values: P;
  waiting?: ReactNode;
}

/**
 * Draws a view once its code is here. React's own `lazy` would hold every first opening back by a third of a second and
 * never ask again after a failure.
 */
export function Fetched<P extends object>({ load, values, waiting = <LoadingView /> }: FetchedProps<P>) {
  const [, redraw] = useState(0);
  const [failed, setFailed] = useState(false);
  const Arrived = arrived.get(load) as View<P> | undefined;

  useEffect(() => {
    if (Arrived || failed) return undefined;
    let gone = false;
    load().then(
      (module) => {
        arrived.set(load, module.default);
        if (!gone) redraw((count) => count + 1);
      },
      () => {
        if (gone) return;
        // Some browsers remember the failure, and after a new release the old file is gone: only a fresh start helps.
        if (triedAgain.has(load) && navigator.onLine) location.reload();
        else setFailed(true);
      },
    );
    return () => {
      gone = true;
    };
  }, [load, Arrived, failed]);

  if (Arrived) return <Arrived {...values} />;
  if (!failed) return waiting;
  return (
    <FailedView
      retry={() => {
        triedAgain.add(load);
        setFailed(false);
      }}
    />
  );
}

import { type ReactNode, useEffect, useState } from 'react';

import { pause } from '#/platform/pause';

import { beginsAfter } from './new-release';
import { patience, startAnew } from './start-anew';
import { FailedView, LoadingView } from './status-views';

type View<P> = (props: P) => ReactNode;
export type FetchView<P> = () => Promise<{ default: View<P> }>;

const arrived = new Map<unknown, View<never>>();

/** Has a view's code here before it is drawn. Ends well and soon in any case: a failure shows where the view does. */
export const fetchAhead = (load: FetchView<never>) =>
  Promise.race([
    load().then(
      (module) => void arrived.set(load, module.default),
      () => {},
    ),
    pause(patience),
  ]);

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
  const [failure, setFailure] = useState<'refused' | 'late'>();
  const [attempt, setAttempt] = useState(1);
  const Arrived = arrived.get(load) as View<P> | undefined;

  useEffect(() => {
    if (Arrived) return undefined;
    let gone = false;
    const late = setTimeout(() => setFailure('late'), patience);
    load().then(
      (module) => {
        arrived.set(load, module.default);
        if (!gone) redraw((count) => count + 1);
      },
      async (error: object) => {
        if (await beginsAfter(error)) return;
        clearTimeout(late);
        if (gone) return;
        if (attempt > 1) void startAnew();
        setFailure('refused');
      },
    );
    return () => {
      gone = true;
      clearTimeout(late);
    };
  }, [load, Arrived, attempt]);

  if (Arrived) return <Arrived {...values} />;
  if (!failure) return waiting;
  return (
    <FailedView
      retry={() => {
        if (failure === 'late') void startAnew();
        setFailure(undefined);
        setAttempt(attempt + 1);
      }}
    />
  );
}

import { type ReactNode, useEffect, useState } from 'react';

import { pause } from '#/platform/pause';
import { traffic } from '#/platform/traffic';
import { FailedView, LoadingView, SlowView } from '#/ui/status/status-views';

import { reloadAfter } from './new-release';
import { responseTimeout, reloadIfOnline } from './reload-if-online';

type View<P> = (props: P) => ReactNode;
export type FetchView<P> = () => Promise<{ default: View<P> }>;

const arrived = new Map<unknown, View<never>>();

/** Loads a view's code in advance. Ignores errors, because `Fetched` tries again and shows them. */
const fetchView = (load: FetchView<never>) =>
  load().then(
    (module) => void arrived.set(load, module.default),
    () => {},
  );

/**
 * Loads a view's code before the view is drawn. Never rejects, and resolves after 10 seconds at the latest.
 */
export const fetchAhead = (load: FetchView<never>) =>
  Promise.race([traffic.awaiting(fetchView(load)), pause(responseTimeout)]);

/** Delay in ms before preloading starts. By then the first screen is usually complete. */
const firstScreenDelay = 2000;
let lastInQuiet = Promise.resolve();

/**
 * Preloads the code of views that may be opened later: one by one, and only while the user isn't waiting for
 * a request. Returns a function that cancels the preloading if it hasn't started yet.
 */
export function fetchWhenIdle(views: readonly FetchView<never>[]) {
  const timer = setTimeout(() => {
    for (const view of views)
      lastInQuiet = lastInQuiet.then(() => traffic.quiet()).then(() => fetchView(view));
  }, firstScreenDelay);
  return () => clearTimeout(timer);
}

interface FetchedProps<P> {
  /**
   * Loads the view's code. Pass the same function at each render: it is the key under which the loaded code
   * is kept.
   */
  load: FetchView<P>;
  values: P;
  waiting?: ReactNode;
}

/**
 * Loads a view's code, then draws the view. Used instead of React's `lazy`, which never retries after a
 * failure and delays each first opening by a third of a second.
 */
export function Fetched<P extends object>({ load, values, waiting = <LoadingView /> }: FetchedProps<P>) {
  const [, redraw] = useState(0);
  const [trouble, setTrouble] = useState<'refused' | 'slow'>();
  const [attempt, setAttempt] = useState(1);
  const Arrived = arrived.get(load) as View<P> | undefined;

  useEffect(() => {
    if (Arrived) return undefined;
    let gone = false;
    const slow = setTimeout(() => setTrouble('slow'), responseTimeout);
    traffic.awaiting(load()).then(
      (module) => {
        arrived.set(load, module.default);
        if (!gone) redraw((count) => count + 1);
      },
      async (error: object) => {
        if (await reloadAfter(error)) return;
        clearTimeout(slow);
        if (gone) return;
        if (attempt > 1) void reloadIfOnline();
        setTrouble('refused');
      },
    );
    return () => {
      gone = true;
      clearTimeout(slow);
    };
  }, [load, Arrived, attempt]);

  if (Arrived) return <Arrived {...values} />;
  if (!trouble) return waiting;
  const retry = () => {
    if (trouble === 'slow') void reloadIfOnline();
    setTrouble(undefined);
    setAttempt(attempt + 1);
  };
  return trouble === 'slow' ? <SlowView retry={retry} /> : <FailedView retry={retry} />;
}

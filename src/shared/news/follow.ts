import { onConnectivity } from '#/platform/connectivity';
import { onResumed } from '#/platform/life-cycle';
import { DebounceHelper } from '#/shared/time/debounce';

import { type Kind, type News, news } from './news';

/**
 * Returns whether a change matters to the listener. A page of one booking, for example, ignores changes of
 * other bookings.
 */
export type Subject<K extends Kind> = (about: News[K]) => boolean;

/** Time to wait for further events of the same change, in ms. */
const pause = 300;

/**
 * Calls `hear` when data of these kinds, such as bookings, has changed, and after the app was in the
 * background or offline. Returns a function that stops this. Pages use `useFresh` instead.
 */
export function follow<K extends Kind>(kinds: readonly K[], hear: () => unknown, subject?: Subject<K>) {
  const storm = new DebounceHelper(pause);
  const stops = [
    ...kinds.map((kind) =>
      news.on(kind, (about) => subject?.(about) !== false && storm.run(() => void hear())),
    ),
    // The app misses changes while it is in the background or offline, so call `hear` after that.
    onConnectivity((online) => online && storm.run(() => void hear())),
    onResumed(() => storm.run(() => void hear())),
  ];
  return () => {
    storm.cancel();
    for (const stop of stops) stop();
  };
}

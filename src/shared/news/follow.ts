import { onConnectivity } from '#/platform/connectivity';
import { onResumed } from '#/platform/life-cycle';
import { DebounceHelper } from '#/shared/time/debounce';

import { type Kind, type News, news } from './news';

/** Tells what is of interest from what isn't, such as another booking. */
export type Subject<K extends Kind> = (about: News[K]) => boolean;

/** A change often comes as several events. */
const pause = 300;

/**
 * Calls back when something of these kinds has changed, or may have while the app or the line was away, until the function
 * that it gives back is called. For what lives on without a page; pages have `useFresh`.
 */
export function follow<K extends Kind>(kinds: readonly K[], hear: () => unknown, subject?: Subject<K>) {
  const storm = new DebounceHelper(pause);
  const stops = [
    ...kinds.map((kind) =>
      news.on(kind, (about) => subject?.(about) !== false && storm.run(() => void hear())),
    ),
    // No news came in while the line or the app was away.
    onConnectivity((online) => online && storm.run(() => void hear())),
    onResumed(() => storm.run(() => void hear())),
  ];
  return () => {
    storm.cancel();
    for (const stop of stops) stop();
  };
}

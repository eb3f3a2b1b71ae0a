import { onConnectivity } from '#/platform/connectivity';
import { onResumed } from '#/platform/life-cycle';
import { news } from '#/shared/news/news';
import { DebounceHelper } from '#/shared/time/debounce';

/** Loads the serviceman's jobs, and again whenever they may have changed, until the function that this gives back is called. */
export function keepFresh(load: () => unknown) {
  const pause = new DebounceHelper(300);
  const stops = [
    news.on('booking', () => pause.run(load)),
    news.on('crm', () => pause.run(load)),
    // What happened meanwhile told nobody.
    onConnectivity((online) => online && load()),
    onResumed(load),
    () => pause.cancel(),
  ];
  load();
  return () => stops.forEach((stop) => stop());
}

import { preferences } from '#/platform/preferences';

/** Says that an earlier start has stored something, so that there is anything to read. */
export const filledKey = 'stored_answers';

let worker: Worker | undefined;

/** The worker that keeps the answers; it opens their file as soon as it is made. */
export const storeWorker = () =>
  (worker ??= new Worker(new URL('./store-worker.ts', import.meta.url), { type: 'module' }));

/** Opens the file while the app itself is still on its way: its first screen comes from there. */
export function openAhead() {
  if (preferences.flag(filledKey)) storeWorker();
}

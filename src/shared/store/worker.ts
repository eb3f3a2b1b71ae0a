import { preferences } from '#/platform/preferences';

/** Storage key: whether the database contains responses. */
export const filledKey = 'stored_answers';

let worker: Worker | undefined;

/** Returns the worker that stores responses. Creating it opens the database. */
export const storeWorker = () =>
  (worker ??= new Worker(new URL('./store-worker.ts', import.meta.url), { type: 'module' }));

/** Opens the database while the app's code is still loading, since the first screen needs it. */
export function openAhead() {
  if (preferences.flag(filledKey)) storeWorker();
}

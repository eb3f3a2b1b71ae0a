import { tabMemory } from '#/platform/tab-memory';

import { responseTimeout, reloadIfOnline } from './reload-if-online';

/** Errors of app files that failed to load, each with a promise that says whether the app reloads. */
const missing = new WeakMap<object, Promise<boolean>>();
let tell = () => {};
let isTold = false;

/**
 * Handles app files that fail to load: a new release deletes the old files, which open tabs may still need.
 * `showNetworkError` tells the user that the network has failed.
 */
export function followReleases(showNetworkError: () => void) {
  tell = showNetworkError;
  addEventListener('vite:preloadError', ({ payload }) => void missing.set(payload, reloadIfReplaced()));
}

/** Resolves to whether the app reloads because of the error. Returns nothing if no app file was missing. */
export const reloadAfter = (error: object) => missing.get(error);

/** Tells the user why a tap did nothing, if a missing app file was the reason. */
export async function explainMissing(error: object) {
  if ((await reloadAfter(error)) !== false) return;
  // Some browsers never request a failed file again, so the second failure reloads the app.
  if (isTold && (await reloadIfOnline())) return;
  isTold = true;
  tell();
}

async function reloadIfReplaced() {
  const script = document.querySelector('script[src^="/assets/"]')?.getAttribute('src') ?? '';
  const line = { cache: 'no-cache', signal: AbortSignal.timeout(responseTimeout) } as const;
  const answer = await fetch('/', line).catch(() => undefined);
  const isSame = !answer?.ok || (await answer.text()).includes(script);
  // Each release is left only once: until all servers have the next one, a reload may bring the old page.
  if (isSame || tabMemory.read('left_release') === script) return false;
  tabMemory.keep('left_release', script);
  location.reload();
  return true;
}

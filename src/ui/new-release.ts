import { tabMemory } from '#/platform/tab-memory';

import { responseTimeout, reloadIfOnline } from './reload-if-online';

/** Errors of app files that failed to load, mapped to whether the app reloads. */
const missing = new WeakMap<object, Promise<boolean>>();
let tell = () => {};
let isTold = false;

/**
 * Reloads the app if a file can't be loaded because a new release has deleted it. If the network is the
 * reason, `showNetworkError` tells the user.
 */
export function followReleases(showNetworkError: () => void) {
  tell = showNetworkError;
  addEventListener('vite:preloadError', ({ payload }) => void missing.set(payload, reloadIfReplaced()));
}

/** Looks up whether this error makes the app reload. */
export const reloadAfter = (error: object) => missing.get(error);

/** If an action failed because an app file couldn't be loaded, shows a network error or reloads the app. */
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
  // Reloads only once for each release. Otherwise the app would reload again and again while some servers
  // still send the old page.
  if (isSame || tabMemory.read('left_release') === script) return false;
  tabMemory.keep('left_release', script);
  location.reload();
  return true;
}

import { tabMemory } from '#/platform/tab-memory';

import { responseTimeout, startAnew } from './start-anew';

/** Files of the app that didn't come, by the error that says so, and whether the app begins anew after it. */
const missing = new WeakMap<object, Promise<boolean>>();
let tell = () => {};
let isTold = false;

/** A new release takes the files away that a tab of the old one would still fetch. */
export function followReleases(tellOfLine: () => void) {
  tell = tellOfLine;
  addEventListener('vite:preloadError', ({ payload }) => void missing.set(payload, beginIfReplaced()));
}

/** Nothing where it was another kind of error. */
export const beginsAfter = (error: object) => missing.get(error);

/** Has a tap that lacked a file do something. */
export async function explainMissing(error: object) {
  if ((await beginsAfter(error)) !== false) return;
  // Some browsers never ask for it again.
  if (isTold && (await startAnew())) return;
  isTold = true;
  tell();
}

async function beginIfReplaced() {
  const script = document.querySelector('script[src^="/assets/"]')?.getAttribute('src') ?? '';
  const line = { cache: 'no-cache', signal: AbortSignal.timeout(responseTimeout) } as const;
  const answer = await fetch('/', line).catch(() => undefined);
  const isSame = !answer?.ok || (await answer.text()).includes(script);
  // Each release is left once: while the next one still spreads, the old page may come again.
  if (isSame || tabMemory.read('left_release') === script) return false;
  tabMemory.keep('left_release', script);
  location.reload();
  return true;
}

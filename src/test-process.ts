import { startAgain as beginAgain } from '#/platform/process';

// When the app restarts in a test, its timers and pending promises have to end, as on a device. Otherwise
// they would reach the next test.
const timers = new Set<NodeJS.Timeout>();
let running = {};

for (const name of ['setTimeout', 'setInterval'] as const) {
  const start = new Proxy(globalThis[name], {
    apply(original, _, given) {
      const timer = Reflect.apply(original, undefined, given) as NodeJS.Timeout;
      timers.add(timer);
      return timer;
    },
  });
  Object.assign(globalThis, { [name]: start });
}

export function startAgain() {
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
  running = {};
  beginAgain();
}

/** Keeps a promise pending if the test has restarted the app meanwhile. */
export function answered<T>(answer: Promise<T>) {
  const asker = running;
  return answer.finally(() => (asker === running ? undefined : new Promise(() => {})));
}

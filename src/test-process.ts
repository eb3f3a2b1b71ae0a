import { startAgain as beginAgain } from '#/platform/process';

// Ends an app's timers and pending promises together with the app, as on a device. Otherwise they would reach
// the next test.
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

/** Passes on an answer from outside the app. If the app that asked has ended, the promise stays pending. */
export function answered<T>(answer: Promise<T>) {
  const asker = running;
  return answer.finally(() => (asker === running ? undefined : new Promise(() => {})));
}

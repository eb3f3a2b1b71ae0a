/**
 * Thrown in code that still waits for something after the user has left its page or account, so that the code
 * after the `await` doesn't run. No caller needs to catch it.
 */
export class Abandoned extends Error {
  override readonly name = 'Left';
}

/** Keeps the browser from logging `Abandoned` as an uncaught error. */
export function expectLeft() {
  addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof Abandoned) event.preventDefault();
  });
}

/**
 * Thrown where code still waits for something, such as a response, after the user has left the page or the
 * account. So the code after the `await` doesn't run. No caller needs to catch this.
 */
export class Abandoned extends Error {
  override readonly name = 'Left';
}

/** Keeps the browser from logging `Abandoned` as an uncaught error. */
export function ignoreAbandoned() {
  addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof Abandoned) event.preventDefault();
  });
}

/**
 * Error of a request whose user has signed out or left the role's app in the meantime. It stops the code that
 * awaits the response. No caller needs to catch it.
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

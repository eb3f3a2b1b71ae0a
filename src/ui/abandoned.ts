/**
 * Error thrown instead of a response after the user has signed out or left the role's app, so that the code
 * after the `await` doesn't run. No caller needs to catch it.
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

/**
 * Error of a running request when the user signs out, or leaves the customer's, provider's or serviceman's
 * app. It stops the code that awaits the response. No caller needs to catch it.
 */
export class Abandoned extends Error {
  override readonly name = 'Abandoned';
}

/**
 * Keeps the browser from logging an uncaught error for each request that the app has given up on purpose,
 * such as at a sign-out.
 */
export function ignoreAbandoned() {
  addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof Abandoned) event.preventDefault();
  });
}

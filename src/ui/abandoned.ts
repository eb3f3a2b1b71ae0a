/**
 * Thrown at whoever still waits for something that the user has left: nothing goes on after it, and what was held in the
 * meantime is let go. No caller needs to catch it.
 */
export class Abandoned extends Error {
  override readonly name = 'Left';
}

/** Keeps the browser from reporting it as a fault. */
export function expectLeft() {
  addEventListener('unhandledrejection', (event) => {
    if (event.reason instanceof Abandoned) event.preventDefault();
  });
}

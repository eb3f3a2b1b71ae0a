/** The action as taps may start it: while it runs, further taps do nothing. */
export function oneAtATime<Values extends unknown[]>(action: (...values: Values) => unknown) {
  let running = false;
  return async (...values: Values) => {
    if (running) return;
    running = true;
    try {
      await action(...values);
    } finally {
      running = false;
    }
  };
}

/**
 * Resolves to `undefined` after the delay, so `fetchWithRetry` can tell it from a response.
 */
export const pause = (milliseconds: number) =>
  new Promise<undefined>((goOn) => {
    setTimeout(goOn, milliseconds);
  });

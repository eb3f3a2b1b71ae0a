import type { Reader } from './record';

/** Time at which the response that is being read was requested. */
let requestedAt: number | undefined;

/** Runs `read` for a response that was requested at `asked`, or -Infinity if an earlier start stored it. */
export function readAsOf<T>(asked: number, read: () => T) {
  requestedAt = asked;
  try {
    return read();
  } finally {
    requestedAt = undefined;
  }
}

/**
 * Reads the time of the request instead of a value, in ms by `performance.now()`: with the key of
 * `isFavorite`, `favoriteAsOf` tells how new that is.
 */
export const whenAsked: Reader<number> = {
  read: () => requestedAt ?? performance.now(),
  write: (value) => value,
};

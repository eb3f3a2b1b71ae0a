import type { Reader } from './record';

/** Time of the request whose response is being read. */
let requestedAt: number | undefined;

/**
 * Runs `read` for a response that was requested at `asked`. -Infinity means a response from an earlier start.
 */
export function readAsOf<T>(asked: number, read: () => T) {
  requestedAt = asked;
  try {
    return read();
  } finally {
    requestedAt = undefined;
  }
}

/**
 * Gives a field the time of the request, in ms by `performance.now()`. For example, `favoriteAsOf` has the
 * same key as `isFavorite`, and says how new `isFavorite` is.
 */
export const whenAsked: Reader<number> = {
  read: () => requestedAt ?? performance.now(),
  write: (value) => value,
};

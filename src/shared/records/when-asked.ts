import type { Reader } from './record';

/** Time of the request whose response is being read. */
let requestedAt: number | undefined;

/**
 * Runs `read` for the response to a request that was sent at the time `asked`. For a response that was stored
 * by an earlier start, `asked` is -Infinity, so that it counts as older than any other.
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
 * Reader that ignores the JSON and gives a field the time of the request, in ms by `performance.now()`. For
 * example, `favoriteAsOf` says how new the value of `isFavorite` is.
 */
export const whenAsked: Reader<number> = {
  read: () => requestedAt ?? performance.now(),
  write: (value) => value,
};

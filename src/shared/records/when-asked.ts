import type { Reader } from './record';

/** Time of the request whose response is being read. */
let requestedAt: number | undefined;

/**
 * Reads a response with `read`. Fields with the reader `whenAsked` get the time `asked` of the request. For a
 * stored response it is -Infinity, so that the response counts as older than any other.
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
 * Reader for a field that says how new another field is: it gets the time of the request, in ms by
 * `performance.now()`. For example, `favoriteAsOf` belongs to `isFavorite`.
 */
export const whenAsked: Reader<number> = {
  read: () => requestedAt ?? performance.now(),
  write: (value) => value,
};

import type { Reader } from './record';

/** Time of the request whose response is being read. */
let requestedAt: number | undefined;

/** Reads a response that was requested at the time `asked`. For stored responses, `asked` is -Infinity. */
export function readAsOf<T>(asked: number, read: () => T) {
  requestedAt = asked;
  try {
    return read();
  } finally {
    requestedAt = undefined;
  }
}

/** Reader for the time of the request, in ms by `performance.now()`. It shows which response is newer. */
export const whenAsked: Reader<number> = {
  read: () => requestedAt ?? performance.now(),
  write: (value) => value,
};

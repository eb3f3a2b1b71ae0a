import type { Reader } from './record';

/** When the answer that is being read was asked for. */
let moment: number | undefined;

/** Reads what was asked for at a moment; `-Infinity` for what an earlier start has stored. */
export function readAsOf<T>(asked: number, read: () => T) {
  moment = asked;
  try {
    return read();
  } finally {
    moment = undefined;
  }
}

/** For a field that says how new another one with the same key is: in milliseconds, by `performance.now()`. */
export const whenAsked: Reader<number> = {
  read: () => moment ?? performance.now(),
  write: (value) => value,
};

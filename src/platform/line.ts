import { pause } from './pause';

/** Counts the requests that the user waits for. Preloading awaits `quiet()`, so as not to delay them. */
export const line = {
  awaited: 0,

  async awaiting<T>(coming: Promise<T>) {
    line.awaited++;
    try {
      return await coming;
    } finally {
      line.awaited--;
    }
  },

  async quiet() {
    while (line.awaited > 0) await pause(300);
  },
};

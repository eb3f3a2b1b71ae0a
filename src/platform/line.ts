import { pause } from './pause';

/** Knows whether the user waits for anything: on a slow line, whatever comes ahead of its time would hold that up. */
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

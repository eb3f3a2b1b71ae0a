import { pause } from './pause';

/**
 * Counts the requests that the user waits for. Preloading waits until there are none, so that it doesn't
 * delay them.
 */
export const traffic = {
  awaited: 0,

  async awaiting<T>(coming: Promise<T>) {
    traffic.awaited++;
    try {
      return await coming;
    } finally {
      traffic.awaited--;
    }
  },

  async quiet() {
    while (traffic.awaited > 0) await pause(300);
  },
};

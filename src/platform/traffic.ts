import { pause } from './pause';

/**
 * Counter of the requests that the user waits for. Preloading first awaits `quiet()`, so that it doesn't
 * delay these requests.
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

import { computed, createAtom, type IAtom, type IComputedValue } from 'mobx';

import { onResumed } from './life-cycle';
import { preferences } from './preferences';
import { atStart } from './process';

const minute = 60_000;

/**
 * Returns a date whose local time reads like the UTC time of the given date: 09:00 UTC becomes 09:00 local.
 */
export const asLocal = (date: Date) =>
  new Date(
    date.getUTCFullYear(),
    date.getUTCMonth(),
    date.getUTCDate(),
    date.getUTCHours(),
    date.getUTCMinutes(),
    date.getUTCSeconds(),
    date.getUTCMilliseconds(),
  );

/** Returns a date whose local time reads like a clock in Dhaka at the given moment. */
export const inDhaka = (moment: Date) => asLocal(new Date(moment.getTime() + 6 * 60 * minute));

const lagKey = 'morvane_clock_lag';
const heardKey = 'morvane_server_time';
/** Time in ms that the device's clock is behind the server's. Negative if it is ahead. */
let lag: number;
/** Server time of the last response, as a timestamp in ms. */
let lastServerTime: number;
/**
 * MobX atom that re-renders the components that show the time: each minute, when the app comes to the front,
 * and when the clock is corrected.
 */
let ticks: IAtom;
/**
 * Start of the current day in Dhaka. Components that read this MobX value re-render only when the day
 * changes.
 */
let days: IComputedValue<number>;

function instant() {
  const now = Date.now();
  // A time before the server's last response can't be right: the user has corrected the device's clock, so
  // `lag` is outdated.
  return new Date(now + lag < lastServerTime ? now : now + lag);
}
const midnight = () => inDhaka(instant()).setHours(0, 0, 0, 0);

atStart(() => {
  lag = preferences.number(lagKey) ?? 0;
  lastServerTime = preferences.number(heardKey) ?? 0;
  let stop = () => {};
  const begin = () => {
    const tick = () => atom.reportChanged();
    const timer = setInterval(tick, minute);
    const stopWaking = onResumed(tick);
    stop = () => {
      clearInterval(timer);
      stopWaking();
    };
  };
  const atom = createAtom('clock', begin, () => stop());
  ticks = atom;
  days = computed(() => {
    atom.reportObserved();
    return midnight();
  });
});

/**
 * The app's clock. Cheap phones can be wrong by days, so the server's responses correct it. Components that
 * read it re-render each minute, and when the app comes to the front.
 */
export const clock = {
  /**
   * Current time in Dhaka, where the work is done, even if the user is abroad. Use it for visits, opening
   * hours, offers and plans.
   */
  get now() {
    return inDhaka(clock.instant);
  },

  /** Start of the current day in Dhaka. Components that read only this re-render once a day. */
  get today() {
    days.get();
    return new Date(midnight());
  },

  /** Current moment, to compare with timestamps such as the time of a message. */
  get instant() {
    ticks.reportObserved();
    return instant();
  },

  /** Corrects the clock by the `Date` header of a response. `asked` is when the request was sent, in ms. */
  setRight(serverTime: string | null, asked: number) {
    const time = Date.parse(serverTime ?? '');
    if (Number.isNaN(time)) return;
    // It is unknown how long the response took, so `lag` can only be limited to a range.
    const right = Math.max(time - Date.now(), Math.min(lag, time + 1000 - asked));
    lastServerTime = time;
    // Store the measured lag of the device's clock, since the app may be offline at its next start.
    if (Math.abs(right - (preferences.number(lagKey) ?? 0)) > minute) preferences.set(lagKey, right);
    if (Math.abs(right) > minute && Math.abs(time - (preferences.number(heardKey) ?? 0)) > 10 * minute)
      preferences.set(heardKey, time);
    if (right === lag) return;
    lag = right;
    ticks.reportChanged();
  },
};

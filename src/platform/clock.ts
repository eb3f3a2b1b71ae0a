import { computed, createAtom, type IAtom, type IComputedValue } from 'mobx';

import { onResumed } from './life-cycle';
import { preferences } from './preferences';
import { atStart } from './process';

const minute = 60_000;

/** Returns a date whose local hours, minutes etc. are those that the given date has in UTC. */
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

/** Returns a date whose local hours, minutes etc. are those that clocks in Dhaka show at the given moment. */
export const inDhaka = (moment: Date) => asLocal(new Date(moment.getTime() + 6 * 60 * minute));

const lagKey = 'morvane_clock_lag';
const heardKey = 'morvane_server_time';
/** Time in ms by which the device's clock is slow. */
let lag: number;
/** Server time of the last response. */
let lastServerTime: number;
/** Reports a change each minute, when the app comes to the front, and when the clock was corrected. */
let ticks: IAtom;
/** Start of the current day in Dhaka. Observers re-render only when the day changes. */
let days: IComputedValue<number>;

function instant() {
  const now = Date.now();
  // Earlier than the last response: the user has corrected the device's clock, so `lag` no longer applies.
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
 * The app's only clock. Cheap phones can be wrong by days, so the server's responses correct it. Users
 * travel, so visits follow the time in Dhaka, where the work is done. Observers re-render each minute, and
 * when the app comes to the front.
 */
export const clock = {
  /** Current time in Dhaka, for visits, opening hours, offers and plans. */
  get now() {
    return inDhaka(clock.instant);
  },

  /** Start of the current day in Dhaka. Components that read only this re-render once a day. */
  get today() {
    days.get();
    return new Date(midnight());
  },

  /** Current moment, to compare with recorded moments such as the time of a message. */
  get instant() {
    ticks.reportObserved();
    return instant();
  },

  /** Corrects the clock by a response's `Date` header, written in whole seconds between `asked` and now. */
  setRight(serverTime: string | null, asked: number) {
    const time = Date.parse(serverTime ?? '');
    if (Number.isNaN(time)) return;
    // Changes `lag` no more than the response proves: the clock may be right and the network slow.
    const right = Math.max(time - Date.now(), Math.min(lag, time + 1000 - asked));
    lastServerTime = time;
    // Stored for the next start, which may be offline.
    if (Math.abs(right - (preferences.number(lagKey) ?? 0)) > minute) preferences.set(lagKey, right);
    if (Math.abs(right) > minute && Math.abs(time - (preferences.number(heardKey) ?? 0)) > 10 * minute)
      preferences.set(heardKey, time);
    if (right === lag) return;
    lag = right;
    ticks.reportChanged();
  },
};

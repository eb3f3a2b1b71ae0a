import { computed, createAtom, type IAtom, type IComputedValue } from 'mobx';

import { onResumed } from './life-cycle';
import { preferences } from './preferences';
import { atStart } from './process';

const minute = 60_000;

/** A date whose local fields are those that the given one has in UTC. */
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

/** What clocks in Dhaka show at a moment, as this device's own fields. */
export const inDhaka = (moment: Date) => asLocal(new Date(moment.getTime() + 6 * 60 * minute));

const lagKey = 'morvane_clock_lag';
const heardKey = 'morvane_server_time';
/** By how much the device's clock is slow. */
let lag: number;
/** When the server last answered, by its own clock. */
let heard: number;
/** Reports each minute, and when the app wakes or the clock was set right. */
let ticks: IAtom;
/** The same, but only when it is another day. */
let days: IComputedValue<number>;

function instant() {
  const now = Date.now();
  // Time doesn't go back: somebody has set the device's clock right since.
  return new Date(now + lag < heard ? now : now + lag);
}
const midnight = () => inDhaka(instant()).setHours(0, 0, 0, 0);

atStart(() => {
  lag = preferences.number(lagKey) ?? 0;
  heard = preferences.number(heardKey) ?? 0;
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
 * The one clock. Cheap phones go wrong by days and people travel, so it is set right by the server's answers, and what is
 * booked counts by the clocks of the place where the work is done. Who shows it is drawn anew each minute, and on waking.
 */
export const clock = {
  /** For visits, opening hours, offers, plans: whatever is written as clocks in Dhaka show it. */
  get now() {
    return inDhaka(clock.instant);
  },

  /** The day there, at midnight. Who shows only this is drawn anew once a day. */
  get today() {
    days.get();
    return new Date(midnight());
  },

  /** The moment itself, to compare with others such as when a message came. */
  get instant() {
    ticks.reportObserved();
    return instant();
  },

  /** Takes the server's time, which it wrote in whole seconds between the question and now. */
  setRight(serverTime: string | null, asked: number) {
    const time = Date.parse(serverTime ?? '');
    if (Number.isNaN(time)) return;
    // Only what the answer proves: a slow line is no wrong clock.
    const right = Math.max(time - Date.now(), Math.min(lag, time + 1000 - asked));
    heard = time;
    // A start without a line goes by it too.
    if (Math.abs(right - (preferences.number(lagKey) ?? 0)) > minute) preferences.set(lagKey, right);
    if (Math.abs(right) > minute && Math.abs(time - (preferences.number(heardKey) ?? 0)) > 10 * minute)
      preferences.set(heardKey, time);
    if (right === lag) return;
    lag = right;
    ticks.reportChanged();
  },
};

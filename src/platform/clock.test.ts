/*
 * Checks the clock against faked device time: the Dhaka time zone, the correction by server
 * responses, and the change of day.
 */
import { autorun } from 'mobx';
import { expect, test, vi } from 'vitest';

import { Device } from '#/test-app';
import { startAgain } from '#/test-process';

import { clock } from './clock';
import { setDeviceStorage } from './preferences';

/**
 * Hours may exceed 23: `at(48)` is midnight UTC two days after `at(0)`.
 */
const at = (hour: number, minute = 0) => Date.UTC(2027, 2, 5, hour, minute);
const answer = (time: number, seconds = 0) => {
  const asked = Date.now();
  vi.advanceTimersByTime(seconds * 1000);
  clock.setRight(new Date(time).toUTCString(), asked);
};

test.each(['Asia/Dhaka', 'Asia/Kuala_Lumpur', 'America/New_York'])(
  'in %s it is the time in Dhaka',
  (zone) => {
    vi.stubEnv('TZ', zone);
    vi.useFakeTimers({ now: at(19, 30) });
    // 19:30 UTC plus 6 hours is 01:30 on the next day in Dhaka.
    expect(clock.now).toEqual(new Date(2027, 2, 6, 1, 30));
    expect(clock.today).toEqual(new Date(2027, 2, 6));
    vi.unstubAllEnvs();
  },
);

test("an answer sets a phone's wrong clock right, also for the next start, and a slow line changes nothing", () => {
  setDeviceStorage(new Device().storage);
  vi.useFakeTimers({ now: at(48) });
  // A precision of -4 tolerates just under 5 seconds, which covers the extra second that
  // `setRight` allows.
  const expectTime = (time: number) => expect(Number(clock.instant)).toBeCloseTo(time, -4);
  answer(at(0));
  expectTime(at(0));
  // The response took 60 seconds, so its time is a minute old. The lag stays, and the clock reads
  // 00:01.
  answer(at(0), 60);
  expectTime(at(0, 1));
  clock.setRight(null, Date.now());
  startAgain();
  expectTime(at(0, 1));
  // The user corrects the device's clock, and the app is offline.
  vi.setSystemTime(at(9));
  // Subtracting two days would give a time before the last response, so the device's own time
  // counts.
  expectTime(at(9));
  startAgain();
  expectTime(at(9));
});

test('who shows the day sees the next one at midnight, without a line', () => {
  vi.useFakeTimers({ now: at(17, 58) });
  const days: number[] = [];
  const stop = autorun(() => days.push(clock.today.getDate()));
  vi.advanceTimersByTime(5 * 60_000);
  stop();
  expect(days).toEqual([5, 6]);
});

/*
 * Runs `currentPosition` against a fake geolocation that gives scripted answers, one per request.
 * A number in `answers` is an error code, anything else a position. Fake timers also control
 * `Date.now()`, which `position.ts` uses to time a refusal.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { currentPosition } from './position';

afterEach(() => vi.unstubAllGlobals());

const found = { coords: { latitude: 23.8, longitude: 90.4 } };
const codes = { PERMISSION_DENIED: 1, POSITION_UNAVAILABLE: 2, TIMEOUT: 3 };
const [denied, unavailable, timeout] = Object.values(codes);

test.each([
  { what: 'an exact position', answers: [found], gives: { found: found.coords } },
  {
    what: 'a rough one after an exact one took too long',
    answers: [timeout, found],
    gives: { found: found.coords },
  },
  { what: 'nothing in time', answers: [timeout, timeout], gives: { failed: 'slow' } },
  {
    what: 'a device whose position is off',
    answers: [unavailable, unavailable],
    gives: { failed: 'switchedOff' },
  },
  { what: 'a person who says no', answers: [denied], after: 2000, gives: { failed: 'denied' } },
  { what: 'a device that no longer asks', answers: [denied], after: 5, gives: { failed: 'deniedForever' } },
])('$what', async ({ answers, after = 0, gives }) => {
  vi.useFakeTimers();
  const left = [...answers];
  const getCurrentPosition = (find: (position: unknown) => void, fail: (error: object) => void) => {
    const answer = left.shift();
    // With `after` at 2000, the refusal counts as the user's own; 5 is below the limit of 300 ms,
    // so it gives `deniedForever`. The error carries `codes` because `ask` compares `code` with
    // them.
    setTimeout(() => (typeof answer === 'number' ? fail({ ...codes, code: answer }) : find(answer)), after);
  };
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition } });
  const asked = currentPosition();
  // Not `runAllTimersAsync`, which would never end: an app of an earlier test may keep starting new timers.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await asked).toEqual(gives);
  // An answer left over would mean that the second, rough request was never made.
  expect(left).toEqual([]);
});

/*
 * Checks both resting heights on an 800 px high stage: (120 + 80 + 20) / 800 gives 0.275, and 480
 * / 800 + 0.1 gives 0.7.
 */
import { expect, test } from 'vitest';

import { stopsOf } from './stop-sheet';

test.each([
  ['its first part and its button', { first: 120, content: 480, footer: 80 }, 0.275, 0.7],
  ['hardly anything', { first: 10, content: 20, footer: 10 }, 0.15, 0.25],
  ['more than the screen', { first: 900, content: 2000, footer: 80 }, 0.85, 0.95],
])('a sheet with %s rests where it fits', (_, heights, low, high) => {
  const stops = stopsOf({ ...heights, all: 800 });
  expect(stops.low).toBeCloseTo(low);
  expect(stops.high).toBeCloseTo(high);
});

/*
 * Checks how coordinates are brought onto the map, read from mixed input and averaged.
 */
import { expect, test } from 'vitest';

import { middleOf, onMap, readPosition } from './geometry';

// Latitudes are cut off, but longitudes wrap: -541 + 180 = -361, whose remainder is -1, then 359
// after adding 360, and 359 - 180 = 179. The upper limit is excluded, so 180 becomes -180.
test.each([
  [
    { latitude: 23.8, longitude: 190 },
    { latitude: 23.8, longitude: -170 },
  ],
  [
    { latitude: 95, longitude: 180 },
    { latitude: 90, longitude: -180 },
  ],
  [
    { latitude: -91, longitude: -541 },
    { latitude: -90, longitude: 179 },
  ],
])('every pair of numbers is a place on the map', (given, shown) => expect(onMap(given)).toEqual(shown));

test('a position needs both of its numbers, as numbers or as texts', () => {
  expect(readPosition('23.8', 90.4)).toEqual({ latitude: 23.8, longitude: 90.4 });
  // 'north' is converted to NaN, which is a number by type, so only the check for finite values
  // refuses it.
  for (const broken of ['', undefined, 'north', Number.NaN])
    expect(readPosition(broken, 90.4)).toBeUndefined();
});

test('the middle of an outline is the mean of its corners', () => {
  const square = [
    [0, 0],
    [0, 2],
    [2, 2],
    [2, 0],
  ].map(([latitude = 0, longitude = 0]) => ({ latitude, longitude }));
  expect(middleOf(square)).toEqual({ latitude: 1, longitude: 1 });
  expect(middleOf([])).toBeUndefined();
});

/*
 * Tries both functions of `MapHelper` on two cities, including what happens when one side of the
 * distance is unknown.
 */
import { expect, test } from 'vitest';

import { MapHelper } from './map-helper';

const dhaka = { latitude: 23.8103, longitude: 90.4125 };
const chattogram = { latitude: 22.3569, longitude: 91.7832 };

// The longitude of the address is fixed, so the cases differ in its latitude and in the provider's
// coordinates.
test('the way from the saved address to a provider, where both are known', () => {
  const distance = (lat?: string, coordinates?: typeof dhaka) =>
    MapHelper.getDistanceBetweenUserCurrentLocationAndProvider({ lat, lon: '90.4125' }, { coordinates });
  // With 0 digits, a difference below 0.5 km passes.
  expect(distance('23.8103', chattogram)).toBeCloseTo(214, 0);
  expect(distance('23.8103', dhaka)).toBe(0);
  expect(distance('23.8103')).toBeUndefined();
  expect(distance(undefined, dhaka)).toBeUndefined();
});

test('the box around all positions', () => {
  expect(MapHelper.boundsFromLatLngList([dhaka, chattogram])).toEqual({
    southwest: { latitude: 22.3569, longitude: 90.4125 },
    northeast: { latitude: 23.8103, longitude: 91.7832 },
  });
});

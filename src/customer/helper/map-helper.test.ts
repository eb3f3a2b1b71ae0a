/*
 * Checks the distance between an address and a provider, and the box that encloses several
 * positions, using two cities as fixed points.
 */
import { expect, test } from 'vitest';

import { MapHelper } from './map-helper';

const dhaka = { latitude: 23.8103, longitude: 90.4125 };
const chattogram = { latitude: 22.3569, longitude: 91.7832 };

test('the way from the saved address to a provider, where both are known', () => {
  const distance = MapHelper.getDistanceBetweenUserCurrentLocationAndProvider;
  const address = { lat: '23.8103', lon: '90.4125' };
  // In kilometres; with 0 digits, `toBeCloseTo` accepts less than 0.5 either way.
  expect(distance(address, { coordinates: chattogram })).toBeCloseTo(214, 0);
  expect(distance(address, { coordinates: dhaka })).toBe(0);
  expect(distance(address, {})).toBeUndefined();
  // An unknown position gives undefined, so it can't pass for a distance of 0.
  expect(distance({}, { coordinates: dhaka })).toBeUndefined();
});

test('the box around all positions', () => {
  // Each corner mixes both cities: the south comes from one and the west from the other.
  expect(MapHelper.boundsFromLatLngList([dhaka, chattogram])).toEqual({
    southwest: { latitude: 22.3569, longitude: 90.4125 },
    northeast: { latitude: 23.8103, longitude: 91.7832 },
  });
});

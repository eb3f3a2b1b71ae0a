/*
 * Runs the place picker against the test app's backend and checks that the coordinates, address
 * and zone of a picked place belong together, however the answers arrive. `start` signs in a
 * customer, saves Gulshan as the address and returns the picker with two helpers. One asks the
 * server directly what is true of a position; the other waits until the point is at rest. The
 * tests hold, delay or fail single requests, move the camera, and compare `point.place` with that
 * truth.
 */
import { expect, test, vi } from 'vitest';

import type { Position } from '#/platform/position';
import { preferences } from '#/platform/preferences';
import { savedAddress } from '#/shared/address/saved-address';
import { languageKey } from '#/shared/language/stored-language';
import { startApp } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { find } from '#/ui/registry';

import { LocationController } from './location-controller';
import { placePicker } from './place-picker';

const gulshan = { latitude: 23.7808, longitude: 90.4168 };
const agrabad = { latitude: 22.3252, longitude: 91.8123 };
const sea = { latitude: 21.4272, longitude: 91.9702 };
const configuration = '/api/v1/customer/config/';

async function start() {
  const { backend } = await startApp({ as: 'customer' });
  const locations = find(LocationController);
  // Must be written before `placePicker()` is called, because the picker reads the saved address
  // while it is being created.
  savedAddress.write({ lat: String(gulshan.latitude), lon: String(gulshan.longitude) });
  const picker = placePicker();
  /** Asks the server for the address and zone of a position, without the map. */
  const truthAbout = async (position: Position) => {
    const [zone, parts] = await Promise.all([
      locations.getZone(position),
      locations.places.getAddressFromGeocode(position),
    ]);
    // The position is spread after the address parts, so the coordinates asked about win over any
    // in the geocoder's answer.
    return { ...parts, ...position, zoneId: zone.zoneId };
  };
  // Waits by exclusion: `ready`, `outside` and `failed` all count as settled, so tests that expect
  // a failure can use it too.
  const settled = () => vi.waitFor(() => expect(picker.point.status).not.toMatch(/moving|locating/));
  return { backend, picker, point: picker.point, truthAbout, settled };
}

test('a late answer about an earlier place never meets the coordinates of a later one', async () => {
  const { backend, picker, point, truthAbout, settled } = await start();
  // Held before the first move, so that the answers kept back are those about Gulshan while the
  // ones about Agrabad come through.
  const late = ['get-zone-id', 'geocode-api'].map((path) => backend.holdNext(configuration + path));
  picker.camera.moveTo(gulshan);
  picker.camera.moveTo(agrabad);
  await settled();
  const expected = await truthAbout(agrabad);
  expect(point.place).toMatchObject(expected);
  for (const answer of late) answer.release();
  // A full round trip to the server gives the released answers time to arrive. Without it, the
  // last check could pass before they had any effect.
  await truthAbout(gulshan);
  expect(point.place).toMatchObject(expected);
});

test('whatever the order of the answers, what can be picked belongs together', async () => {
  const { backend, picker, point, truthAbout, settled } = await start();
  const stops = [gulshan, sea, agrabad, { latitude: 23.7461, longitude: 90.3742 }, sea, gulshan];
  const truths = await Promise.all(stops.map(truthAbout));
  const seen = new Set<unknown>();
  // Checks each new place object once, as the set compares by identity. The service count is taken
  // out first, because `truthAbout` does not return it and `toContainEqual` compares whole
  // objects.
  const watch = () => {
    if (!point.place || seen.has(point.place)) return;
    seen.add(point.place);
    const { availableServiceCount: _, ...place } = point.place;
    expect(truths).toContainEqual(place);
  };
  for (const [index, stop] of stops.entries()) {
    // The two remainders shuffle the answers in a repeatable way: the zone is delayed by 0, 7, 1,
    // 8, 2, 9 and the address by 0, 11, 5, 16, 10, 4. At the last stop the address is therefore
    // due before the zone.
    backend.delayNext(`${configuration}get-zone-id`, (index * 7) % 13);
    backend.delayNext(`${configuration}geocode-api`, (index * 11) % 17);
    picker.camera.moveTo(stop);
    // Pauses of 0, 40, 2, 40, 4 and 40 ms: the long ones leave time for a place to appear, the
    // short ones let the next move overtake the answers.
    await new Promise((pause) => setTimeout(pause, index % 2 ? 40 : index));
    watch();
  }
  await settled();
  watch();
  expect(point.place).toMatchObject(truths.at(-1) ?? {});
  // Guards the test itself: if only the final place had been seen, the checks along the way would
  // have proved nothing.
  expect(seen.size).toBeGreaterThan(1);
});

test('a chosen suggestion keeps its text when the map arrives there, and loses it with the next move', async () => {
  const { picker, point, truthAbout, settled } = await start();
  const suggestions = await find(LocationController).places.searchLocation('হাতিরঝিল');
  const wanted = 'reason' in suggestions ? undefined : suggestions[0];
  if (!wanted) throw new Error('The sample has no such place');
  await picker.choose(wanted);
  await settled();
  expect(point.place?.address).toBe(wanted.text);
  expect(picker.camera.target).toMatchObject({ latitude: point.place?.latitude });
  picker.camera.moveTo(agrabad);
  await settled();
  expect(point.place).toMatchObject(await truthAbout(agrabad));
});

test('a place that cannot be had changes nothing, and one that comes late gives way to a move', async () => {
  const { backend, picker, point, settled } = await start();
  // Gives the point a place first, so that the comparison after the failed choice has something to
  // lose.
  picker.begin();
  await settled();
  const before = point.place;
  backend.failNext(`${configuration}place-api-details`);
  await picker.choose({ placeId: 'place-hatirjheel', text: 'হাতিরঝিল' });
  expect(point.place).toBe(before);
  expect(snackBarPlace.shown).toBeDefined();

  const late = backend.holdNext(`${configuration}place-api-details`);
  // Not awaited yet, since the choice cannot finish while its answer is held. The move comes in
  // between, and only then is the answer released.
  const choosing = picker.choose({ placeId: 'place-hatirjheel', text: 'হাতিরঝিল' });
  picker.camera.moveTo(agrabad);
  late.release();
  await choosing;
  await settled();
  expect(point.place).toMatchObject(agrabad);
  expect(picker.camera.target).toEqual(agrabad);
});

test('without an answer about the zone nothing can be picked, until another try brings one', async () => {
  const { backend, picker, point, settled } = await start();
  backend.failNext(`${configuration}get-zone-id`);
  picker.begin();
  await settled();
  // Only the zone request fails here, yet no place is offered: an address without a zone is not
  // enough.
  expect([point.status, point.place]).toEqual(['failed', undefined]);
  await point.retry();
  expect(point.status).toBe('ready');
  picker.camera.moveTo(sea);
  await settled();
  expect(point.status).toBe('outside');
});

test('the address of a point is in the language of the app', async () => {
  const { truthAbout } = await start();
  expect(await truthAbout(gulshan)).toMatchObject({ city: 'ঢাকা' });
  // Only the preference changes between the two identical questions, so the language has to be
  // looked up for each request, not once at the start.
  preferences.set(languageKey, 'en');
  expect(await truthAbout(gulshan)).toMatchObject({ city: 'Dhaka' });
});

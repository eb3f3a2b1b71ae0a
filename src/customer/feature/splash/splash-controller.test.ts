/*
 * Tests SplashController against a simulated backend: how the configuration is loaded, stored and
 * read again, and how it moves the app to the maintenance and update pages. Each test calls
 * `start()`, which opens the app at '/'. Many then steer the backend's next answers or edit its
 * configuration object in place. Passing the result of one `start()` to another carries the device
 * and the backend over, which imitates a restart. Tests about delays use fake timers and advance
 * the clock themselves.
 */
import { expect, test, vi } from 'vitest';

import type { Backend } from '#/../backend/backend';
import { ConfigModel } from '#/customer/api/config-model';
import { preferences } from '#/platform/preferences';
import { isObject } from '#/shared/records/record';
import { guestId } from '#/shared/session/guest-id';
import { startApp } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { page } from '#/ui/page';
import { find } from '#/ui/registry';

import { SplashController } from './splash-controller';

const path = '/api/v1/customer/config';

async function start(earlier: Parameters<typeof startApp>[0] = {}) {
  const app = await startApp(earlier);
  const screen = async () => ({ default: () => null });
  // The pages render nothing, because the tests check `navigator.address` and not the screens.
  navigator.enter({
    pages: ['/', '/maintenance', '/update'].map((each) => page(each, {}, screen)),
    notFound: () => null,
  });
  // The navigator outlives a single start, so an address left by an earlier one, such as
  // '/maintenance', has to be reset here.
  navigator.replaceAll('/');
  /** Waits until the responses are stored, which happens in the background. */
  const stored = () => vi.waitFor(() => expect(app.device.stored.has('stored_answers')).toBe(true));
  return { ...app, stored, splash: find(SplashController) };
}

test('a start without network has the configuration of last time, whoever signed in or moved since', async () => {
  const first = await start();
  expect(await first.splash.getConfigData()).toBe(true);
  const name = first.splash.configModel.content?.businessName;
  expect(name).toBe('Morvane');
  await first.stored();

  first.backend.always('*', { fail: true });
  const second = await start({ ...first, as: 'customer' });
  // The new controller begins empty. So the name found below can only come from what the device
  // stored, since every request fails now.
  expect(second.splash.configModel.content).toBeUndefined();
  // The result is false although the stored configuration gets applied: it tells whether the
  // server answered well, not whether there is content.
  expect(await second.splash.getConfigData()).toBe(false);
  expect(second.splash.configModel.content?.businessName).toBe(name);
  expect(snackBarPlace.shown).toBeDefined();
});

test('a first visit whose configuration fails gets it a little later, without being asked', async () => {
  const { backend, splash } = await start();
  backend.failNext(path);
  // The clock is faked only after `start()` has finished, so the app itself starts on real timers.
  vi.useFakeTimers();
  try {
    const asked = splash.getConfigData();
    await vi.advanceTimersByTimeAsync(100);
    expect(await asked).toBe(false);
    // Nothing calls `getConfigData` a second time. Only the first request was set to fail, so a
    // retry by the app within these 3.1 seconds succeeds.
    await vi.advanceTimersByTimeAsync(3100);
    expect(splash.configModel.content?.businessName).toBe('Morvane');
  } finally {
    vi.useRealTimers();
  }
});

test('a late answer does not take the place of a newer one', async () => {
  const { backend, splash } = await start();
  const held = backend.holdNext(path);
  const first = splash.getConfigData();
  // The first request must have reached the backend before anything else happens. Otherwise the
  // hold could catch the second request instead, or the first could already go out with the new
  // language.
  await vi.waitFor(() => expect(backend.requests).not.toHaveLength(0));
  preferences.set('corben_language_code', 'en');
  await splash.getConfigData();
  // Released only after the second call has finished, so that the older answer arrives last.
  held.release();
  await first;
  expect(splash.configModel.content?.businessName).toBe('Morvane');
});

test.each([
  ['a page of a hotspot', { raw: '<html>Sign in</html>' }],
  ['no object', { body: ['content'] }],
  ['no content', { body: { response_code: 'default_200', content: 'later' } }],
  ['a refusal', { status: 200, code: 'default_503' }],
])('%s in place of the configuration changes neither the app nor what is stored', async (_, answer) => {
  const { splash, ...app } = await start();
  await splash.getConfigData();
  await app.stored();
  const before = splash.configModel;
  // One unusable answer of each kind: no JSON, a list instead of an object, content that is a
  // string, and a refusal that comes with HTTP status 200.
  app.backend.refuseNext(path, answer);
  expect(await splash.getConfigData()).toBe(false);
  // `toBe` compares identity: the model must not even be replaced by an equal one.
  expect(splash.configModel).toBe(before);

  // With the next request failing, the restarted app has to fall back on storage. This shows that
  // the bad answer didn't overwrite the good one there.
  app.backend.failNext(path);
  const next = await start(app);
  await next.splash.getConfigData();
  expect(next.splash.configModel).toEqual(before);
});

test('each value of the configuration can be broken without harm to the others', async () => {
  const { backend, splash } = await start();
  await splash.getConfigData();
  const whole = ConfigModel.toJson(splash.configModel);
  const sent = await sentBy(backend);
  const places = placesIn(sent.content);
  // Guards against a loop that tests nothing because the paths weren't found.
  expect(places.length).toBeGreaterThan(100);

  for (const place of places) {
    for (const nonsense of [null, {}, [], 'nonsense', -1.5, true, [[null, 7, 'x']], { id: { id: [] } }]) {
      const broken = structuredClone(sent);
      change(broken.content, place, nonsense);
      // Reads the broken answer and writes it back as JSON, so that it can be compared with
      // `whole`, which went the same way undamaged.
      const read = ConfigModel.toJson(ConfigModel.fromJson(broken));
      const [untouched, expected] = [structuredClone(read), structuredClone(whole)];
      // Blanks the broken place on both sides, because its own value may differ. Whatever still
      // differs is damage to another value. Both are clones, since `change` writes in place and
      // `whole` is needed again.
      change(untouched.content, place, undefined);
      change(expected.content, place, undefined);
      expect(untouched, `${place.join('.')} = ${JSON.stringify(nonsense)}`).toEqual(expected);
    }
  }
});

async function sentBy(backend: Backend) {
  // Asks the backend directly, not through the app, to get the raw answer before any model has
  // read it.
  const answer = await backend.app.fetch(new Request(`http://localhost${path}`));
  return (await answer.json()) as { content: unknown };
}

/** Returns the path of keys to each value. In a list only the first item counts. */
function placesIn(value: unknown, place: string[] = []): string[][] {
  // An empty list yields no paths, because its first item is undefined. For example, `{ a: { b: 1
  // }, c: [{ d: 2 }] }` gives a, a.b, c and c.0.d, but not c.0 itself.
  if (Array.isArray(value)) return placesIn(value[0], [...place, '0']);
  const fields = isObject(value) ? Object.entries(value) : [];
  return fields.flatMap(([key, item]) => [[...place, key], ...placesIn(item, [...place, key])]);
}

/**
 * Sets the value at a path in place, one key per call: for ['a', 'b'] it steps into `a`, then
 * assigns `b`.
 */
function change(within: unknown, [key = '', ...rest]: string[], value: unknown) {
  const holder = within as Record<string, unknown> | undefined;
  // Does nothing if the path doesn't exist, so it never adds a key. The model's JSON may lack keys
  // that the server sends.
  if (!holder || !(key in holder)) return;
  if (rest.length > 0) change(holder[key], rest, value);
  else holder[key] = value;
}

/**
 * Selects only the customer's mobile app, which matches the `mobileApp` that SplashController
 * passes to its base class.
 */
const system = { mobile_app: 1, web_app: 0, provider_app: 0, serviceman_app: 0 } as const;

test('a version that the server no longer takes is asked to update, whenever that is learned', async () => {
  const { backend, splash } = await start();
  // This is the backend's own object, so the assignments below change its next answer.
  const { min_versions: minimum } = backend.configuration('customer');
  await splash.getConfigData();
  expect(navigator.address).toBe('/');
  // The parts must be compared as numbers. The app is too old for 3.10 but new enough for 3.9.0,
  // whereas a comparison as text would put '3.10' before '3.9.0'.
  minimum.min_version_for_android = '3.10';
  await splash.getConfigData();
  expect(navigator.address).toBe('/update?update=update');
  minimum.min_version_for_android = '3.9.0';
  await splash.getConfigData();
  expect(navigator.address).toBe('/');
});

test('maintenance takes the app to its page and back, by fresh answers only', async () => {
  const app = await start();
  const { maintenance } = app.backend.configuration('customer');
  Object.assign(maintenance, { maintenance_status: 1, selected_maintenance_system: system });
  await app.splash.getConfigData();
  expect(navigator.address).toBe('/maintenance');
  await app.stored();

  app.backend.failNext(path);
  const next = await start(app);
  await next.splash.getConfigData();
  // The stored configuration still says maintenance, but it may be outdated, so it must not lock
  // the user out. Only the second request, which succeeds, moves the app.
  expect(navigator.address).toBe('/');

  await next.splash.getConfigData();
  expect(navigator.address).toBe('/maintenance');
  maintenance.maintenance_status = 0;
  await next.splash.getConfigData();
  expect(navigator.address).toBe('/');
});

test('an announced maintenance begins on time, or not at all once it is called off', async () => {
  // The announced dates are six hours ahead of UTC, so this moment is 14:15:00 in their time.
  vi.useFakeTimers({ now: new Date('2025-01-31T08:15:00Z') });
  const { backend, splash } = await start();
  const { maintenance } = backend.configuration('customer');
  const period = { maintenance_duration: 'customize', end_date: null };
  const announce = (start_date: string) => {
    const maintenance_type_and_duration = { ...period, start_date };
    Object.assign(maintenance, { selected_maintenance_system: system, maintenance_type_and_duration });
    return splash.getConfigData();
  };

  await announce('2025-01-31 14:25:00');
  // Replaces the start at 14:25, which must no longer fire. The new one is 61 minutes and 1 second
  // ahead, and after 65 minutes without another answer the app is still at '/'.
  await announce('2025-01-31 15:16:01');
  await vi.advanceTimersByTimeAsync(65 * 60_000);
  expect(navigator.address).toBe('/');

  // It is 15:20 now, so the start is 10 minutes away: nothing happens after 9 minutes, and the
  // page opens after the tenth.
  await announce('2025-01-31 15:30:00');
  await vi.advanceTimersByTimeAsync(9 * 60_000);
  expect(navigator.address).toBe('/');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(navigator.address).toBe('/maintenance');

  // The phone's clock is fast: the server hasn't begun the maintenance yet when the page first asks.
  await splash.getConfigData();
  expect(navigator.address).toBe('/maintenance');
  maintenance.maintenance_status = 1;
  await vi.advanceTimersByTimeAsync(3 * 60_000);
  expect(navigator.address).toBe('/maintenance');

  maintenance.maintenance_status = 0;
  await announce('2025-01-31 16:00:00');
  expect(navigator.address).toBe('/');
  // Moves the clock from 15:33 to 16:00, the announced start, while the server's status stays 0.
  await vi.advanceTimersByTimeAsync(27 * 60_000);
  await splash.getConfigData();
  expect(navigator.address).toBe('/maintenance');
  // The server never confirms this maintenance, so the app has to leave the page by itself within
  // three minutes.
  await vi.advanceTimersByTimeAsync(3 * 60_000);
  expect(navigator.address).toBe('/');
});

test.each(['/maintenance?a=1', '/update?update=x', '/update?update=update&a=1'])(
  'a link to %s closes no app',
  async (address) => {
    const { splash } = await start();
    await splash.getConfigData();
    // The configuration asks for neither page, so a link with odd or additional parameters must
    // leave the user at '/'.
    navigator.to(address);
    expect(navigator.address).toBe('/');
  },
);

test('a device gets a guest id once, and keeps what was chosen', async () => {
  const { splash } = await start();
  splash.initSharedData();
  const id = guestId();
  // The pattern is a version 1 UUID: the third group starts with 1, and the fourth with 8, 9, a or
  // b.
  expect(id).toMatch(/^[\da-f]{8}-[\da-f]{4}-1[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  expect(splash.isShowInitialLanguageScreen()).toBe(true);
  splash.disableShowInitialLanguageScreen();
  // A second call imitates a later start. It must replace neither the id nor the language choice.
  splash.initSharedData();
  expect([guestId(), splash.isShowInitialLanguageScreen()]).toEqual([id, false]);
});

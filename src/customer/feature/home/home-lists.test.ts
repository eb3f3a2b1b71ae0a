/*
 * Checks which requests the home page's lists send, and in what order, against a simulated
 * backend. Each test starts the app, loads the lists through `HomeLists` and compares the paths
 * requested since the last look.
 */
import { expect, test } from 'vitest';

import { SplashController } from '#/customer/feature/splash/splash-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { startApp } from '#/test-app';
import { bannerPlace, snackBarPlace } from '#/ui/messages';
import { find } from '#/ui/registry';

import { HomeLists } from './home-lists';
import { listsBelow } from './lists-below';

async function start({ as, services = 12 }: { as?: 'customer'; services?: number } = {}) {
  const { backend } = await startApp({ as });
  const zoneId = backend.state.zones.all()[0]?.id;
  savedAddress.write({ lat: '23.79', lon: '90.4', zoneId, availableServiceCount: services });
  await find(SplashController).getConfigData();
  // Empties the backend's log as it reads it, so each call returns only what is new. A request for
  // `/api/v1/customer/service/popular?limit=10` comes out as `service/popular`.
  const asked = () =>
    backend.requests
      .splice(0)
      .map(({ path }) => path.replace(/^\/api\/v1\/customer\//, '').replace(/[?].*/, ''));
  // Drops the requests of the start-up itself, such as the configuration.
  asked();
  return { backend, asked };
}

/** Loads the lists as the home page does when it opens. */
const open = () => Promise.all([find(HomeLists).load(), find(HomeLists).goOn(listsBelow)]);

test('what stands on the first screen is here before the rest is asked for', async () => {
  const { backend, asked } = await start({ as: 'customer' });
  let letGo = () => {};
  // Holds back the category response. A promise runs its function at once, so `letGo` is already
  // the real resolver when it is called below.
  backend.always('/api/v1/customer/category', { until: new Promise((go) => (letGo = go)) });
  // Not awaited yet, because it can't finish before `letGo`.
  const loaded = open();
  await expect.poll(() => backend.requests.length).toBe(3);
  expect(asked()).toEqual(['category', 'service/popular', 'banner']);
  letGo();
  await loaded;
  expect(asked()).toEqual(
    expect.arrayContaining(['service/recently-viewed', 'booking/rebooking/list', 'service']),
  );

  // When the home page opens again, only the lists that depend on the customer's actions are reloaded.
  await open();
  // An exact comparison, unlike the one above, so an unneeded reload would fail here.
  expect(asked()).toEqual(['service/offers', 'booking/rebooking/list']);
});

test('a guest is asked nothing about an account, and an area without services only has banners', async () => {
  const guest = await start();
  await open();
  expect(guest.asked().filter((path) => /recently|booking/.test(path))).toEqual([]);

  // Starts the app again, now with an area that has no services.
  const { asked } = await start({ services: 0 });
  await find(HomeLists).load();
  expect(asked()).toEqual(['banner']);
});

test('lists that fail send no message each; one more try asks for them alone', async () => {
  const { backend, asked } = await start();
  backend.always('/api/v1/customer/service*', { status: 500 });
  await open();
  expect(find(HomeLists).failed.length).toBeGreaterThan(4);
  // A failed list must not pass for an empty one, or the page would claim that there is nothing to
  // show.
  expect(find(HomeLists).isEmpty).toBe(false);
  expect([snackBarPlace.shown, bannerPlace.shown]).toEqual([undefined, undefined]);

  // Null lifts the forced error, so that the retry can succeed.
  backend.always('/api/v1/customer/service*', null);
  asked();
  find(HomeLists).retry();
  await expect.poll(() => find(HomeLists).failed.length).toBe(0);
  // The categories loaded the first time, as the error covered only service paths, so the retry
  // must leave them alone.
  expect(asked()).not.toContain('category');
});

/*
 * Tests `startCustomerApp`: which URL it returns, how long it waits for the zone and the
 * configuration, and what it writes to the saved address. The local `start` only prepares the app,
 * so that each test can set up the address, links and backend delays before it calls
 * `startCustomerApp`. All tests run on fake timers.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { pages } from '#/customer/pages';
import { modeController } from '#/mode/mode-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { opening } from '#/shared/session/opening';
import { startApp } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { SplashController } from './splash-controller';
import { startCustomerApp } from './start';

const zonePath = '/api/v1/customer/config/get-zone-id';
/**
 * Leaves out `availableServiceCount`, which each test adds, because that number decides whether
 * the start waits for the zone.
 */
const place = { address: 'ধানমন্ডি, ঢাকা', lat: '23.7461', lon: '90.3742', zoneId: 'old' };

/** Starts the app. The customer has chosen a language before, unless `hasLanguage` is false. */
async function start({
  hasLanguage = true,
  ...earlier
}: Parameters<typeof startApp>[0] & { hasLanguage?: boolean } = {}) {
  const app = await startApp(earlier);
  // Clears a link left by an earlier start. Tests therefore call `opening.ask` only after `start`.
  opening.wanted = undefined;
  if (hasLanguage) find(SplashController).disableShowInitialLanguageScreen();
  return app;
}

beforeEach(() => {
  vi.useFakeTimers();
});

test('the first start of all asks for the language, later ones open home', async () => {
  const app = await start({ hasLanguage: false });
  expect(await startCustomerApp()).toBe('/language?fromPage=fromOthers');
  await start(app);
  expect(await startCustomerApp()).toBe('/');
});

test('the page that the sign-in asked for opens, and leads on to the link that the customer came with', async () => {
  await start();
  modeController.enterMode('customer', { page: 'join' });
  opening.ask(['/booking-list?initialTab=2']);
  expect(await startCustomerApp()).toBe('/sign-up?redirect_to=%2Fbooking-list%3FinitialTab%3D2');
});

test('a start waits two seconds for the zone, and only when nothing good is known of it', async () => {
  const { backend } = await start();
  // Far longer than the limit of 2000 ms, so the start can only end by its timeout. The checks at
  // 1900 and 2100 ms lie on either side of it.
  backend.always(zonePath, { delay: 60_000 });
  savedAddress.write({ ...place, availableServiceCount: 0 });
  const opened = vi.fn<(address: string) => void>();
  void startCustomerApp().then(opened);
  await vi.advanceTimersByTimeAsync(1900);
  expect(opened).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(200);
  expect(opened).toHaveBeenCalledWith('/');

  // Seven known services mean no waiting, so 100 ms are enough although the zone request still
  // hangs.
  savedAddress.write({ ...place, availableServiceCount: 7 });
  void startCustomerApp().then(opened);
  await vi.advanceTimersByTimeAsync(100);
  expect(opened).toHaveBeenCalledTimes(2);
});

test('a guest who comes back to the checkout is let in, however late the settings of the business come', async () => {
  const { backend } = await start();
  savedAddress.write({ ...place, availableServiceCount: 7 });
  backend.configuration('customer').guest_checkout = 1;
  backend.always('/api/v1/customer/config', { delay: 1500 });
  opening.ask(['/checkout']);
  navigator.enter({ pages: Object.values(pages), notFound: () => null });
  // Opens the link as soon as the start ends. If the start didn't wait for the configuration,
  // which takes 1500 ms, guest checkout would not be known to be allowed yet.
  const opened = startCustomerApp().then(() => navigator.to('/checkout').address);
  await vi.advanceTimersByTimeAsync(1600);
  expect(await opened).toBe('/checkout');
});

test('the saved address learns what its zone offers now, and nothing from a server that fails', async () => {
  const { backend } = await start();
  savedAddress.write({ ...place, zoneId: '', availableServiceCount: 0 });
  await startCustomerApp();
  // Can be read at once, because with a count of 0 the start waited for the zone.
  const now = savedAddress.read();
  expect(now?.availableServiceCount).toBeGreaterThan(0);
  expect(now?.zoneId).toBeTruthy();
  savedAddress.write({ ...now, zoneId: 'closed' });
  await startCustomerApp();
  // The count is above 0 now, so the start no longer waits and the correction arrives in the
  // background.
  await vi.waitFor(() => expect(savedAddress.read()).toEqual(now));

  backend.always(zonePath, { status: 500 });
  await startCustomerApp();
  expect(savedAddress.read()).toEqual(now);
});

/*
 * Checks what the app does when it starts, loses its connection, is locked by its settings or is
 * left again. Most journeys prepare the browser with isAtHome and open the app through startAs, or
 * through page.goto as a guest. Trouble is then staged from outside: through the backend's
 * settings and answers, through held requests for files, or through events and a clock in the
 * page. Locators are mostly limited to visible elements or to the navigation.
 */
import type { Page } from '@playwright/test';

import { phoneText } from '../src/shared/phone/phone-text';
import { expect, isAtHome, leaveByBack, test } from './journey';

/**
 * Hidden copies of a button are ignored, so that a match outside the visible page doesn't make the
 * locator ambiguous.
 */
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).and(page.locator(':visible'));
const tab = (page: Page, name: string) => page.getByRole('navigation').getByRole('button', { name });
const seen = (page: Page, text: string) => page.getByText(text).and(page.locator(':visible')).first();

test('a newcomer chooses the language first', async ({ page }) => {
  await page.goto('/');
  await button(page, 'এড়িয়ে যান').click();
  await page.getByText('English').click();
  await button(page, 'সেভ করুন').click();
  await expect(page).toHaveURL(/\/access-location/);
  await expect(page.locator('html')).toHaveAttribute('lang', 'en');
  // Loads the app afresh. English must now come from what was saved, and the same button is
  // therefore called “Skip”.
  await page.goto('/');
  await expect(page.locator('html')).toHaveAttribute('lang', 'en');
  await button(page, 'Skip').click();
  await expect(page).toHaveURL(/\/access-location/);
});

test('a start without network shows what was stored, and says so until the network is back', async ({
  page,
  backend,
  startAs,
}) => {
  // The page itself must load, as it does in the Android app without a network.
  await page.addInitScript(() => {
    // Makes navigator.onLine follow a flag in sessionStorage. The flag outlives a reload and the
    // script runs on each load, so the page is offline from its very start.
    Object.defineProperty(navigator, 'onLine', { get: () => !sessionStorage.getItem('offline') });
  });
  await isAtHome(page, backend);
  await startAs('customer');
  await expect(seen(page, 'এসি মাস্টার সার্ভিস')).toBeVisible();
  // Waits until the app has noted that answers are stored. If the connection were cut earlier, the
  // reload might have nothing to show.
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('stored_answers')), { timeout: 15_000 })
    .toBe('true');

  // Lets the requests to the backend fail in addition to the offline flag, so what is shown after
  // the reload can't be a fresh answer.
  backend.always('*', { fail: true });
  await page.evaluate(() => sessionStorage.setItem('offline', 'yes'));
  await page.reload();
  await expect(seen(page, 'এসি মাস্টার সার্ভিস')).toBeVisible();
  await expect(seen(page, 'ইন্টারনেট সংযোগ নেই')).toBeVisible();

  backend.always('*', null);
  await page.evaluate(() => {
    sessionStorage.removeItem('offline');
    // A changed getter sends no event by itself, so the page is told by hand that the network is
    // back.
    dispatchEvent(new Event('online'));
  });
  await expect(seen(page, 'আবার সংযোগ পাওয়া গেছে')).toBeVisible();
  // Both notices contain this word, the one about the lost network and the one about its return,
  // so neither may stay.
  await expect(page.getByText('সংযোগ')).toHaveCount(0);
});

test('an outdated app asks for its update, and maintenance ends by itself', async ({
  page,
  backend,
  startAs,
}) => {
  const settings = backend.configuration('customer');
  await isAtHome(page, backend);
  // Versions are compared part by part. The app counts as outdated for 3.10 but not for 3.9 below,
  // although 3.10 would be the smaller of the two as a decimal number.
  settings.min_versions.min_version_for_android = '3.10';
  await startAs('customer', '/about-us');
  await expect(button(page, 'আপডেট করুন')).toBeVisible();

  settings.min_versions.min_version_for_android = '3.9';
  settings.maintenance.maintenance_status = 1;
  settings.maintenance.selected_maintenance_system.mobile_app = 1;
  // The button makes the app look at the settings again. The version now suffices, so the app
  // moves on to the maintenance that was switched on in the meantime.
  await button(page, 'আপডেট করুন').click();
  await expect(page).toHaveURL(/\/maintenance$/);
  await expect(seen(page, phoneText(settings.business_phone))).toBeVisible();

  settings.maintenance.maintenance_status = 0;
  // Imitates a return to the app. It must then notice the end of the maintenance without a press
  // or a reload.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(tab(page, 'হোম')).toBeVisible();
});

test('maintenance for customers leaves a guest the choice of roles, and a provider the way to his work', async ({
  page,
  backend,
  startAs,
}) => {
  const { maintenance } = backend.configuration('customer');
  maintenance.maintenance_status = 1;
  maintenance.selected_maintenance_system.mobile_app = 1;
  await isAtHome(page, backend);
  // A guest meets the maintenance on an ordinary page, and the way back must reach the choice of
  // roles instead of being blocked as well.
  await page.goto('/about-us');
  await button(page, 'ফিরে যান').click();
  await expect(seen(page, 'আমি কাজ করে আয় করতে চাই')).toBeVisible();

  await startAs('provider', '/home');
  await expect(page).toHaveURL(/\/maintenance$/);
  // The maintenance is set in the customers' settings, so the provider's side still opens.
  await button(page, 'প্রোভাইডার মোডে যান').click();
  await expect(tab(page, 'ড্যাশবোর্ড')).toBeVisible();
});

test('back leads to the home tab, and pressed twice there to the role chooser', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer');
  await tab(page, 'অ্যাকাউন্ট').click();
  await page.reload();
  await expect(tab(page, 'অ্যাকাউন্ট')).toHaveAttribute('aria-current', 'page');
  // Tapping the tab that is already open must not add a step to the history, or the single step
  // back below would stay on it.
  await tab(page, 'অ্যাকাউন্ট').click();
  await page.goBack();
  await expect(tab(page, 'হোম')).toHaveAttribute('aria-current', 'page');
  await leaveByBack(page, button(page, 'এড়িয়ে যান'));
});

test('a guest is asked to join before bookings show, and comes back to the same tab', async ({
  page,
  backend,
}) => {
  await isAtHome(page, backend);
  await page.goto('/');
  await button(page, 'এড়িয়ে যান').click();
  await tab(page, 'খুঁজুন').click();
  await tab(page, 'বুকিং').click();
  await expect(page).toHaveURL(/\/not-logged-screen\?/);
  // Closing returns to the search tab, where the guest was, and not to the bookings that asked for
  // an account.
  await page.getByRole('button', { name: 'বন্ধ করুন' }).click();
  await expect(tab(page, 'খুঁজুন')).toHaveAttribute('aria-current', 'page');
});

test('a text of the business can do nothing in the app, and its links lead out of it', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  // Each trap would set the same global variable: a click handler, an image that fails to load, a
  // script and a javascript link. One look at that variable covers them together.
  const content = `<h3 onclick="stolen = 1">নিয়ম</h3><img src="x" onerror="stolen = 1"><script>stolen = 1</script>
    <a href="javascript:stolen = 1">ফাঁদ</a><a href="https://example.com/more">আরও</a><iframe src="/"></iframe>`;
  backend.always('/api/v1/customer/config/page-details/refund-policy', {
    status: 200,
    body: { response_code: 'default_200', content: { title: 'ফেরত', content } },
  });
  await startAs('customer', '/refund-policy');
  await expect(page.getByRole('heading', { name: 'নিয়ম' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'আরও' })).toHaveAttribute('target', '_blank');
  // The trap link and the heading are really clicked, since their code would not run from being
  // shown.
  await page.getByText('ফাঁদ').click();
  await page.getByRole('heading', { name: 'নিয়ম' }).click();
  expect(await page.evaluate(() => 'stolen' in globalThis)).toBe(false);
  await expect(page.locator('iframe')).toHaveCount(0);
});

test('a customer signs out, and starts over as a guest', async ({ page, backend, startAs }) => {
  await isAtHome(page, backend);
  await startAs('customer', '/account-settings');
  await button(page, 'সাইন আউট').click();
  // The first button opens a question whose own button has the same name, so the search is limited
  // to the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'সাইন আউট' }).click();
  await expect(tab(page, 'হোম')).toHaveAttribute('aria-current', 'page');
  expect(await page.evaluate(() => localStorage.getItem('morvane_token'))).toBeNull();
});

test('a link to a page that has moved opens where it is now', async ({ page, backend, startAs }) => {
  await isAtHome(page, backend);
  await startAs('customer', '/old-offers?from=mail');
  await expect(page).toHaveURL(/\/offers$/);
  // The app reports the dead address to the server. The report carries the path without its query,
  // so “from=mail” is not in it.
  const reported = backend.requests.find(({ path }) => path === '/api/v1/customer/error-link');
  expect(reported?.body).toEqual({ url: expect.stringMatching(/\/old-offers$/) });
});

test('a page whose code does not come offers another try, and a step back leads out of it meanwhile', async ({
  page,
  backend,
}) => {
  await isAtHome(page, backend);
  let isDead = true;
  // A handler that neither continues nor aborts leaves the request hanging, with no answer and no
  // error, so the app has to give up by itself.
  await page.route('**/setting-screen*.js', (route) => (isDead ? undefined : route.continue()));
  // The clock is installed before the page loads, so that the app's own timers follow it and
  // waiting times can be skipped.
  await page.clock.install();
  await page.goto('/home?page=menu');
  await page.getByRole('link', { name: 'অ্যাপের সেটিংস' }).click();
  await page.clock.runFor(1000);
  // Goes back after one second, while the code is still awaited. The link must then work a second
  // time.
  await page.goBack();
  await page.getByRole('link', { name: 'অ্যাপের সেটিংস' }).click();
  await page.clock.runFor(10_000);
  const again = page.getByRole('button', { name: 'আবার চেষ্টা করুন' });
  await expect(again).toBeVisible();
  // The file is released before the press, so the new attempt can succeed.
  isDead = false;
  await again.click();
  await expect(page.getByRole('heading', { name: 'সেটিংস' })).toBeVisible();
});

test('texts that a bad line has swallowed are asked for again, in the same language', async ({
  page,
  backend,
}) => {
  await isAtHome(page, backend);
  let asked = 0;
  // The first request counts as 1 and is left hanging. The second counts as 2 and goes through.
  await page.route('**/language/bn.json*', (route) => (++asked < 2 ? undefined : route.continue()));
  await page.clock.install();
  const first = page.waitForRequest(/bn\.json/);
  await page.goto('/home?page=menu');
  // Time may move on only after the first request has gone out, as its waiting time would
  // otherwise not have begun.
  await first;
  await page.clock.runFor(8000);
  await expect(page.getByRole('link', { name: 'অ্যাপের সেটিংস' })).toBeVisible();
});

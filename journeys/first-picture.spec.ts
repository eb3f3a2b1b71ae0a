/*
 * Checks what the HTML file shows on its own before the app's scripts run, and how the app then
 * takes over. The tests hold back, abort or add files through routes, which must be set up before
 * the page is opened or reloaded. Most navigations wait just for 'commit', because the load event
 * would not come while scripts are held. Later tests cover the copy of home that is kept in
 * localStorage and shown as #still: when it is saved, to whom it is shown and when it is removed.
 */
import type { Page } from '@playwright/test';

import { expect, isAtHome, signIn, test } from './journey';

const buyer = (page: Page) => page.getByRole('button', { name: 'বায়ার' });

/**
 * Blocks the app's scripts until the returned function is called. Until then, only the HTML file can show.
 */
async function withoutScripts(page: Page) {
  // The executor of a promise runs at once, so by the time of the return this holds the real
  // resolve function. The empty function is there for the type checker.
  let letThrough = () => {};
  const until = new Promise<void>((go) => (letThrough = go));
  await page.route('**/assets/*.js', async (route) => {
    // Once resolved, the promise stays so, and scripts asked for later pass without a wait.
    await until;
    // A reload can drop a request while it is held. Continuing it then fails, which must not fail
    // the test.
    await route.continue().catch(() => {});
  });
  return letThrough;
}

test('the role chooser shows before any file of the app is here, and a tap on it counts', async ({
  page,
}) => {
  const letThrough = await withoutScripts(page);
  await page.goto('/', { waitUntil: 'commit' });
  await buyer(page).click();
  letThrough();
  // Works only if the tap on the role was remembered and carried out when the scripts arrived,
  // since it needs the form behind that choice.
  await signIn(page, 'customer');
  await expect(page).toHaveURL(/\/language/);
});

test('a newcomer with a link reads the question for his place before the app is here, and a tap on it counts', async ({
  page,
}) => {
  const letThrough = await withoutScripts(page);
  await page.goto('/service/ac-repair', { waitUntil: 'commit' });
  await page.getByRole('button', { name: 'ম্যাপ থেকে বেছে নিন' }).click();
  letThrough();
  await expect(page).toHaveURL(/\/pick-map\?/);
  await expect(page.locator('#still')).toHaveCount(0);
});

test('the question for a place gives way to news of a dead line, and a tap on it outlives that', async ({
  page,
}) => {
  // Read anew for each request, so changing it brings the line back without touching the route.
  let isDead = true;
  let tellTap = () => {};
  const isTapped = new Promise<void>((resolve) => (tellTap = resolve));
  await page.route('**/assets/customer-*.js', async (route) => {
    // The requests fail only after the tap: the message about them removes the button.
    await isTapped;
    return isDead ? route.abort() : route.continue();
  });
  await page.goto('/service/ac-repair', { waitUntil: 'commit' });
  await page.getByRole('button', { name: 'ম্যাপ থেকে বেছে নিন' }).click();
  tellTap();
  const again = page.getByRole('button', { name: 'আবার চেষ্টা করুন' });
  // A trial click waits until the button could be clicked but doesn't click it. So the button is
  // known to be there while the line is still dead, and the real click comes after the line is
  // back.
  await again.click({ trial: true, timeout: 8000 });
  isDead = false;
  await again.click();
  // The retry button says nothing about a map, so this address can come only from the tap made
  // before the failure.
  await expect(page).toHaveURL(/\/pick-map\?/);
});

for (const kind of ['js', 'css']) {
  test(`a start whose ${kind} gets lost is made up for once the line is back`, async ({ page }) => {
    let isDead = true;
    await page.route(`**/assets/*.${kind}`, (route) => (isDead ? route.abort() : route.continue()));
    // Starts listening before the navigation, because the failure may come before goto returns.
    const failed = page.waitForEvent('requestfailed');
    await page.goto('/', { waitUntil: 'commit' });
    await failed;
    // A tap also counts if the page has to reload.
    if (kind === 'js') await buyer(page).click();
    isDead = false;
    // An aborted request gets no response, so the first one to arrive belongs to a new attempt.
    await page.waitForResponse(`**/assets/*.${kind}`);
    if (kind === 'css') await buyer(page).click();
    await expect(page.getByLabel('ফোন বা ইমেইল')).toBeVisible();
  });
}

test("a host's own script and style sheet may be missed", async ({ page }) => {
  await page.route('**/*', async (route) => {
    // Only the document is changed. fallback hands other requests on, while continue would send
    // them straight to the network.
    if (route.request().resourceType() !== 'document') return route.fallback();
    const answer = await route.fetch();
    const theirs = '<script src="/visits.js"></script><link rel="stylesheet" href="/visits.css">';
    // The tags take the place of the closing body tag, which HTML allows to be left out.
    return route.fulfill({ response: answer, body: (await answer.text()).replace('</body>', theirs) });
  });
  // Playwright asks the route added last first, so these two files are aborted before the general
  // route sees them.
  await page.route('**/visits.*', (route) => route.abort());
  // Must come before goto so that the app's timers run on this clock. runFor then fires five
  // seconds' worth of them without the wait.
  await page.clock.install();
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.method()));
  await page.goto('/');
  await page.clock.runFor(5000);
  // By now, the app would have sent a HEAD request to find out whether it can reload.
  await page.evaluate(() => fetch('/icon.svg'));
  expect(asked).not.toContain('HEAD');
});

test('a browser that is too old for the app says so', async ({ page, startAs }) => {
  // Removes the method before any script of the page runs, so the app meets a browser that lacks
  // it from the start.
  await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'toSorted'));
  await startAs('provider');
  await page.waitForLoadState('networkidle');
  await expect(page.getByText('এই ব্রাউজার অনেক পুরোনো')).toBeVisible();
});

/**
 * Each entry is one reason to expect something other than a newcomer. `stored` goes to
 * localStorage as JSON, so the text token is kept with its quotes, and `tab` goes to
 * sessionStorage as plain text.
 */
const others = {
  'a link': { address: '/sign-up' },
  'a link with an answer': { address: '/?flag=success' },
  'an account': { stored: { morvane_token: 'token' } },
  'an account of an earlier version': { stored: { corben_token: 'token' } },
  'a payment page that has ended': { tab: { morvane_left_at: '3' } },
};

for (const [what, { address = '/', stored = {}, tab = {} }] of Object.entries<{
  address?: string;
  stored?: object;
  tab?: object;
}>(others)) {
  test(`who comes by ${what} sees no role chooser, not for a moment`, async ({ page }) => {
    await withoutScripts(page);
    // The function runs in the browser and can't see the variables of the test, so the values are
    // passed in as an argument.
    await page.addInitScript(
      (values) => {
        for (const [key, value] of Object.entries(values.stored))
          localStorage.setItem(key, JSON.stringify(value));
        for (const [key, value] of Object.entries(values.tab)) sessionStorage.setItem(key, String(value));
      },
      { stored, tab },
    );
    await page.goto(address, { waitUntil: 'commit' });
    // The style sheet is the last element of the page.
    await page.locator('link[rel=stylesheet]').waitFor({ state: 'attached' });
    // A count of 0 is also true of a page that has barely begun, so the wait for the last element
    // is what gives this check its meaning.
    await expect(page.getByRole('button')).toHaveCount(0);
    await expect(page.getByRole('img', { name: 'Morvane' })).toBeVisible();
  });
}

test('home shows as it was before the app is here, but only to its own account at its own place', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  // The app must not save the page's HTML before the lists have loaded.
  backend.delayNext('/api/v1/customer/category', 4000);
  await startAs('customer');
  const kept = () => page.evaluate(() => localStorage.getItem('still_of_home'));
  await expect.poll(kept, { timeout: 15_000 }).not.toBeNull();
  // The name comes from the delayed category list, so its presence shows that the copy was made
  // after that list arrived.
  expect(await kept()).toContain('বিদ্যুতের কাজ');
  const letThrough = await withoutScripts(page);
  const still = page.locator('#still');
  const reload = () => page.reload({ waitUntil: 'commit' });
  await reload();
  await expect(still.getByText('বিদ্যুতের কাজ')).toBeVisible();

  // Any one of these must be enough to withhold the copy: another account, place, language, theme
  // or mode.
  const others = {
    morvane_user_id: 'somebody else',
    corben_user_address: 'elsewhere',
    corben_language_code: 'en',
    corben_theme: true,
    morvane_active_mode: 'provider',
  };
  for (const [key, value] of Object.entries(others)) {
    // Null if the key was not set, in which case it is removed again below. Putting the old value
    // back lets the next round test its own key alone.
    const before = await page.evaluate((name) => localStorage.getItem(name), key);
    await page.evaluate(([name, text]) => localStorage.setItem(name, text), [
      key,
      JSON.stringify(value),
    ] as const);
    await reload();
    await page.locator('link[rel=stylesheet]').waitFor({ state: 'attached' });
    await expect(still, key).toHaveCount(0);
    await page.evaluate(
      ([name, text]) => (text === null ? localStorage.removeItem(name) : localStorage.setItem(name, text)),
      [key, before] as const,
    );
  }
  // With the old values back the copy shows again, so the rounds above hid it and did not delete
  // it.
  await reload();
  await expect(still).toHaveCount(1);
  letThrough();
  await expect(still).toHaveCount(0);
  // The real page, which was below the saved HTML, now shows and has the focus.
  await expect(page.locator('[data-page="/"] [data-tab]')).toBeFocused();
  await page.getByRole('link', { name: 'বিদ্যুতের কাজ', exact: true }).click();
  await expect(page).toHaveURL(/category/);
});

test('the still of home goes with its account, and with the first news of maintenance', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer');
  const kept = () => page.evaluate(() => localStorage.getItem('still_of_home'));
  await expect.poll(kept, { timeout: 15_000 }).not.toBeNull();
  // This is the backend's live configuration, so changes to it count from the next request that
  // the app makes.
  const { maintenance } = backend.configuration('customer');
  maintenance.maintenance_status = 1;
  maintenance.selected_maintenance_system.mobile_app = 1;
  await page.reload();
  await expect(page).toHaveURL(/\/maintenance$/);
  await expect(page.locator('#still')).toHaveCount(0);
  expect(await kept()).toBeNull();

  maintenance.maintenance_status = 0;
  await page.goto('/');
  // A new copy has to exist before the account is refused, or the check for null below would pass
  // without proving anything.
  await expect.poll(kept, { timeout: 15_000 }).not.toBeNull();
  backend.always('/api/v1/customer/*', { status: 401 });
  await page.reload();
  await expect.poll(kept).toBeNull();
  await expect(page.locator('#still')).toHaveCount(0);
});

import type { Page } from '@playwright/test';

import { expect, signIn, test } from './journey';

const buyer = (page: Page) => page.getByRole('button', { name: 'বায়ার' });

/** Keeps all of the app's files away until they are let through: what shows meanwhile stands in the page itself. */
async function withoutScripts(page: Page) {
  let letThrough = () => {};
  const until = new Promise<void>((go) => (letThrough = go));
  await page.route('**/assets/*.js', async (route) => {
    await until;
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
  await signIn(page, 'customer');
  await expect(page).toHaveURL(/\/language/);
});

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
    await page.addInitScript(
      (values) => {
        for (const [key, value] of Object.entries(values.stored))
          localStorage.setItem(key, JSON.stringify(value));
        for (const [key, value] of Object.entries(values.tab)) sessionStorage.setItem(key, String(value));
      },
      { stored, tab },
    );
    await page.goto(address, { waitUntil: 'commit' });
    // The last thing in the page.
    await page.locator('link[rel=stylesheet]').waitFor({ state: 'attached' });
    await expect(page.locator('#app')).toBeEmpty();
  });
}

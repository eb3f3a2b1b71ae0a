/*
 * Walks through the browser's history with its own back and forward and checks where each step
 * ends. The app shares that history with dialogs, foreign pages and redirects, so the tests first
 * build up entries and then go back through them. Where the number of steps depends on timing,
 * going back is repeated in toPass until the expected page shows.
 */
import { expect, isAtHome, test } from './journey';

test('back, forward and the arrow agree, with a dialog open too', async ({ page }) => {
  await page.goto('/');
  const chooser = page.getByRole('button', { name: 'বায়ার' });
  const login = page.getByLabel('ফোন বা ইমেইল');
  await chooser.click();
  await expect(login).toBeVisible();

  await page.getByRole('button', { name: /\+880/ }).click();
  const countries = page.getByRole('dialog');
  await expect(countries).toBeVisible();
  // The open dialog takes a step of its own: the first back closes it and leaves the form, the
  // second leaves the form.
  await page.goBack();
  await expect(countries).toBeHidden();
  await expect(login).toBeVisible();

  await page.goBack();
  await expect(chooser).toBeVisible();
  await chooser.click();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(chooser).toBeVisible();
});

test('the browser finds no way forward into an app that was left', async ({ page, backend }) => {
  await isAtHome(page, backend);
  await page.goto('/');
  const chooser = page.getByRole('button', { name: 'বায়ার' });
  await page.getByRole('button', { name: 'এড়িয়ে যান' }).click();
  await page.getByRole('button', { name: 'অ্যাকাউন্ট' }).click();
  await page.getByRole('link', { name: 'অ্যাপের সেটিংস' }).click();
  await expect(page).toHaveURL(/settingScreen/);
  await expect(async () => {
    await page.goBack();
    await expect(chooser).toBeVisible({ timeout: 400 });
  }).toPass({ intervals: [50] });
  await page.goForward();
  // The chooser is visible already, so without this pause the check would pass before a wrong step
  // forward could show.
  await page.waitForTimeout(400);
  await expect(chooser).toBeVisible();
  await expect(page).toHaveURL(/\/$/);
});

test('another web app that ran in this tab before is in nobody’s way', async ({ page }) => {
  // Gives the tab an entry from before the app, which the last steps back must still reach.
  await page.goto('data:text/html,<h1>before</h1>');
  await page.goto('/stand-in');
  await page.evaluate(() => {
    history.replaceState({ serialCount: 0, state: {} }, '', '/');
    history.pushState({ serialCount: 1, state: {} }, '', '/');
  });
  let starts = 0;
  // Added after the earlier navigations, so the reload counts as 1 and a second start caused by
  // the foreign state would make it 2.
  page.on('load', () => starts++);
  await page.reload();
  await page.getByRole('button', { name: 'বায়ার' }).click();
  await expect(page.getByLabel('ফোন বা ইমেইল')).toBeVisible();
  expect(starts).toBe(1);
  await page.goBack();
  await expect(page.getByRole('button', { name: 'বায়ার' })).toBeVisible();
  // A busy computer may miss the first step back.
  await expect(async () => {
    await page.goBack();
    await expect(page.getByText('before')).toBeVisible({ timeout: 2000 });
  }).toPass();
});

test('no step back leads to a page that had the app’s place', async ({ page, backend, baseURL }) => {
  // The same server under another host name, which the browser treats as another origin.
  const elsewhere = `${baseURL?.replace('127.0.0.1', 'localhost')}stand-in`;
  backend.configuration('customer').error_logs = [{ url: `${baseURL}moved`, redirect_url: elsewhere }];
  await isAtHome(page, backend);
  // Several pages, since the loop below may go back too far on a slow computer.
  for (const visit of [1, 2, 3]) await page.goto(`/stand-in?${visit}`);
  await page.goto('/moved');
  await page.waitForURL(elsewhere);
  await page.evaluate((address) => location.assign(address), `${baseURL}settingScreen`);
  await expect(page.getByRole('heading', { name: 'সেটিংস' })).toBeVisible();
  const seen: string[] = [];
  page.on('framenavigated', () => seen.push(page.url()));
  await expect(async () => {
    await page.goBack();
    await expect(page).toHaveURL(/stand-in/, { timeout: 400 });
  }).toPass({ intervals: [50] });
  expect(seen).not.toContain(elsewhere);
});

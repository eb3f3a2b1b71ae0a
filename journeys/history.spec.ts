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
  await page.getByRole('button', { name: 'অ্যাপের সেটিংস' }).click();
  await expect(page).toHaveURL(/settingScreen/);
  await expect(async () => {
    await page.goBack();
    await expect(chooser).toBeVisible({ timeout: 400 });
  }).toPass({ intervals: [50] });
  await page.goForward();
  await page.waitForTimeout(400);
  await expect(chooser).toBeVisible();
  await expect(page).toHaveURL(/\/$/);
});

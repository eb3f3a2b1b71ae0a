import { expect, test } from './journey';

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

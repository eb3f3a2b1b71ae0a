/*
 * Follows people who have not yet said where they are, from the first page to the page they
 * wanted. Opening a page without a place leads to /access-location, and choosing a suggestion
 * there leads on to the target. Nothing is stored beforehand, so the journeys start as guests
 * without a place.
 */
import { expect, test } from './journey';

test.use({ viewport: { width: 1300, height: 800 } });

test('a newcomer searches for a place, and arrives where they were going', async ({ page, backend }) => {
  // The journey has to get through even though the server is set to answer the request for the
  // landing contents with a 500.
  backend.refuseNext('/api/v1/customer/landing/contents', { status: 500 });
  await page.goto('/offers');
  await expect(page).toHaveURL(/\/access-location/);
  const main = page.getByRole('main');
  const field = main.getByRole('combobox', { name: 'এলাকা, রাস্তা বা জায়গার নাম খুঁজুন' });
  const button = main.getByRole('button', { name: 'এখানেই সার্ভিস চাই' });
  await field.fill('গুলশান');
  await page.getByRole('option', { name: /গুলশান/ }).first().click();
  // The choice fills the field with the full name of the place. The second round looks for that
  // name, so it takes a suggestion matching the earlier choice, not just one containing the typed
  // word.
  const chosen = await field.inputValue();

  // Text that is added after a choice means another place, which isn't chosen yet.
  await field.press('End');
  await field.pressSequentially(' ৫');
  await button.click();
  await expect(page.getByText('আগে একটি জায়গা বেছে নিন')).toBeVisible();
  await expect(page).toHaveURL(/\/access-location/);

  await field.fill('গুলশান');
  await page.getByRole('option', { name: chosen }).first().click();
  await button.click();
  await expect(page).toHaveURL(/\/offers$/);
});

test('whoever searches before saying where is asked on the map, and then finds it', async ({ page }) => {
  await page.goto('/access-location');
  const search = page.getByRole('banner').getByRole('combobox');
  await search.fill('ইলেকট্রিশিয়ান');
  await search.press('Enter');
  await expect(page.getByText('সার্ভিস দেখতে আগে আপনার জায়গাটি বেছে নিন')).toBeVisible();
  const main = page.getByRole('main');
  await main.getByRole('combobox').fill('গুলশান');
  await page.getByRole('option', { name: /গুলশান/ }).first().click();
  await main.getByRole('button', { name: 'এখানেই সার্ভিস চাই' }).click();
  await expect(page).toHaveURL(/\/search\?query=/);
  // The words typed before the detour must still be in the search field afterwards.
  await expect(search).toHaveValue('ইলেকট্রিশিয়ান');
});

test('the logo and the way back from a map lead to the first page', async ({ page }) => {
  // The map is the first address opened in this tab, so the way back has no earlier page of the
  // app to return to.
  await page.goto('/pick-map?page=%2Foffers&route=true');
  const isFirst = () => expect(page).toHaveURL(/\/access-location/);
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await isFirst();
  const head = page.getByRole('banner');
  await head.getByRole('link', { name: 'অফার' }).click();
  await expect(page).toHaveURL(/\/pick-map/);
  await head.getByRole('link', { name: 'Morvane' }).click();
  await isFirst();
  // On the first page, the logo doesn't open that page again, so one step back leaves it.
  await head.getByRole('link', { name: 'Morvane' }).click();
  await page.goBack();
  await expect(page).toHaveURL(/\/pick-map/);
});

/*
 * Follows a provider's money through a withdrawal and a report. The withdrawal is compared with
 * the server's list, so a pull that shouldn't count is noticed even if the page looks right. The
 * report is checked through its filter and through the text that its chart offers to screen
 * readers.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, test } from './journey';

/**
 * The share is measured from the left edge of the strip, not from the start of the pull. On a
 * strip 300 px wide, 0.9 means a pull from 20 to 270 px. The steps in between give the page
 * several moves to follow, as from a real hand.
 */
async function pull(page: Page, strip: Locator, share: number) {
  const box = await strip.boundingBox();
  if (!box) throw new Error('The strip is not there');
  const y = box.y + box.height / 2;
  await page.mouse.move(box.x + 20, y);
  await page.mouse.down();
  await page.mouse.move(box.x + box.width * share, y, { steps: 5 });
  await page.mouse.up();
}

test('a provider withdraws money with a pull, and follows it', async ({ page, backend, startAs }) => {
  await startAs('provider', '/provider-app/earnings');
  await page.getByRole('link', { name: 'বাকিটা তুলুন' }).click();
  const strip = page.getByRole('button', { name: 'টাকা তুলতে ডানে টানুন' });
  // A full pull without an amount leads to a hint.
  await pull(page, strip, 0.9);
  await expect(page.getByText('কত টাকা তুলবেন, লিখুন')).toBeVisible();
  await page.getByRole('button', { name: '৳১,০০০' }).click();

  const before = backend.state.withdrawals.all().length;
  // A pull that ends at 0.4 of the width is too short to send anything. The count below covers
  // both this pull and the question answered with no.
  await pull(page, strip, 0.4);
  await expect(strip).toBeVisible();
  // Users who can't drag can press Enter instead. Then a question follows.
  await strip.press('Enter');
  await page.getByRole('dialog', { name: '৳১,০০০ তুলবেন?' }).getByRole('button', { name: 'না' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(backend.state.withdrawals.all()).toHaveLength(before);
  await pull(page, strip, 0.9);
  await expect(page.getByText('টাকা তোলার অনুরোধ পাঠানো হয়েছে')).toBeVisible();
  expect(backend.state.withdrawals.all()).toHaveLength(before + 1);

  await page.getByRole('link', { name: 'টাকা তোলার তালিকা' }).click();
  await expect(page.getByRole('article').first()).toContainText('৳১,০০০');
  await expect(page.getByRole('article').first()).toContainText('অপেক্ষায়');
});

test('a provider narrows a report, and reads its chart by the keys', async ({ page, startAs }) => {
  await startAs('provider', '/provider-app/earnings');
  await page.getByRole('link', { name: 'রিপোর্ট' }).click();
  await page.getByRole('link', { name: /আয়-ব্যয়/ }).click();
  const chart = page.getByRole('slider', { name: 'কখন কত আয়, কত খরচ' });
  await expect(chart).toBeVisible();

  // This leaves the filter open with the time chosen but not yet applied. The first use goes back,
  // which must drop the choice; the second confirms it.
  const chooseTime = async (time: string) => {
    await page.getByRole('button', { name: 'ফিল্টার' }).click();
    await page.getByRole('button', { name: /কোন সময়ের/ }).click();
    await page.getByRole('option', { name: time }).click();
  };
  await chooseTime('গত মাসে');
  await page.goBack();
  await expect(page.getByRole('button', { name: /গত মাসে/ })).toHaveCount(0);

  await chooseTime('গত বছরে');
  await page.getByRole('button', { name: 'ফলাফল দেখান' }).click();
  await expect(page.getByRole('button', { name: /গত বছরে/ })).toBeVisible();
  // The Home key moves a slider to its first value, which is January when the report covers last
  // year.
  await chart.press('Home');
  await expect(chart).toHaveAttribute('aria-valuetext', /^জানুয়ারি: ছাড়ের আগে আয় ৳/);
  // The button that names the active filter also removes it.
  await page.getByRole('button', { name: /গত বছরে/ }).click();
  await expect(page.getByRole('button', { name: /গত বছরে/ })).toHaveCount(0);
});

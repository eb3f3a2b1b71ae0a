/*
 * Checks that short messages neither hide what people need next nor disturb those who use a
 * keyboard. Positions are compared as rectangles on the screen, at three window sizes. Further
 * journeys follow the focus before, during and after a message. Refused requests and missing
 * consent serve to bring messages up.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, isAtHome, test } from './journey';

/** Returns the names of the buttons that the message covers. */
async function covered(page: Page, buttons: Locator) {
  // The element for messages can be there without content, so an empty one doesn't count.
  const message = await page.locator('[data-message]:not(:empty)').boundingBox();
  if (!message) throw new Error('No message shows');
  const names: (string | null)[] = [];
  for (const button of await buttons.all()) {
    const box = await button.boundingBox();
    // Two boxes are apart if one ends where the other begins, or earlier. For a message from 600
    // to 650 px, a button at 650 is free, but one at 640 is covered if they also overlap sideways.
    // A button without a box isn't visible, so nothing can cover it.
    const isApart =
      !box ||
      box.y >= message.y + message.height ||
      message.y >= box.y + box.height ||
      box.x >= message.x + message.width ||
      message.x >= box.x + box.width;
    if (!isApart) names.push(await button.textContent());
  }
  return names;
}

for (const [width, height] of [
  [320, 568],
  [390, 844],
  [1300, 800],
] as const) {
  test(`a message covers no button of a page, sheet or question at ${width} px`, async ({
    page,
    backend,
    startAs,
  }) => {
    await page.setViewportSize({ width, height });
    await page.goto('/access-location');
    // The page must be ready before the step back, which then brings up the hint instead of
    // leaving the app.
    await expect(page.getByRole('button', { name: 'ম্যাপ থেকে বেছে নিন' })).toBeVisible();
    await page.goBack();
    await expect(page.getByText('বের হতে আবার ব্যাক চাপুন')).toBeVisible();
    expect(await covered(page, page.locator('main').getByRole('button'))).toEqual([]);

    await isAtHome(page, backend);
    await startAs('customer', '/services');
    await page.getByRole('article').getByRole('button', { name: 'কার্টে যোগ করুন' }).first().click();
    const sheet = page.getByRole('dialog');
    await sheet.getByRole('button', { name: /বাড়ান/ }).first().click();
    backend.refuseNext('/api/v1/customer/cart/add', { message: 'এখন নেওয়া যাচ্ছে না' });
    const add = sheet.getByRole('button', { name: 'কার্টে যোগ করুন' });
    await add.click();
    await expect(page.getByText('এখন নেওয়া যাচ্ছে না')).toBeVisible();
    expect(await covered(page, sheet.getByRole('button'))).toEqual([]);

    // A click closes the message before its time is over, and nothing else.
    await page.getByText('এখন নেওয়া যাচ্ছে না').click();
    // The limit of 800 ms is what shows that the click closed the message, not the end of its
    // time.
    await expect(page.getByText('এখন নেওয়া যাচ্ছে না')).toBeHidden({ timeout: 800 });
    await expect(sheet).toBeVisible();
  });
}

test('a message with a button stays while the keyboard is on it', async ({ page, backend, startAs }) => {
  // The clock has to be replaced before the app starts its timers, so that the journey can move
  // time forward without waiting.
  await page.clock.install();
  await isAtHome(page, backend);
  await startAs('customer', '/services');
  await page.getByRole('article').getByRole('button', { name: 'কার্টে যোগ করুন' }).first().click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: /বাড়ান/ }).first().click();
  await sheet.getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  const toCart = page.locator('[data-message]').getByRole('button', { name: 'কার্ট' });
  await toCart.focus();
  // The message outlasts 20 seconds with the focus on its button. Once the focus has moved away, 6
  // seconds are enough for it to go.
  await page.clock.runFor(20_000);
  await expect(toCart).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await page.clock.runFor(6000);
  await expect(toCart).toBeHidden();
});

test('who has followed a message by keyboard goes on where it was', async ({ page, backend, startAs }) => {
  const invoice = backend.state.crmInvoices.first((one) => one.payments.length === 0);
  await startAs('provider', `/provider-app/crm-invoice?id=${invoice?.id}`);
  const send = page.getByRole('button', { name: 'পাঠান', exact: true });
  // Pressing a key on a button focuses it first, so this is the place to which the focus has to
  // return, both after the list of options and after the message.
  await send.press('Enter');
  await page.getByRole('option', { name: 'হোয়াটসঅ্যাপ' }).press('Enter');
  const open = page.locator('[data-message]').getByRole('button', { name: 'খুলুন' });
  await expect(open).toBeVisible();
  await expect(send).toBeFocused();
  await open.focus();
  await page.keyboard.press('Enter');
  await expect(open).toBeHidden();
  await expect(send).toBeFocused();
});

test('whoever is asked to agree to the terms sees them', async ({ page, backend, startAs }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await isAtHome(page, backend);
  backend.fillCart('customer', 'deep-cleaning');
  await startAs('customer', '/cart');
  await page.getByRole('button', { name: 'বুকিংয়ে এগিয়ে যান', exact: true }).click();
  await page.getByRole('button', { name: 'পেমেন্টে এগিয়ে যান', exact: true }).click();
  await expect(page.getByText('এগোতে হলে শর্তাবলিতে টিক দিন')).toBeVisible();
  const terms = page.locator('label', { hasText: 'মেনে নিচ্ছি' });
  await expect(terms).toBeInViewport({ ratio: 1 });
  // The page may still be scrolling to the terms, so the positions are measured again until
  // nothing is covered.
  await expect.poll(() => covered(page, terms)).toEqual([]);
});

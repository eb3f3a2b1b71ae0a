/*
 * Plays two customer journeys: reading a service through its tabs and coming back to it from a
 * provider's page, and swiping on the favourites list. Both call isAtHome before startAs opens the
 * page under test. The swipes are assembled from single touch events, so the second journey runs
 * with touch switched on and in a viewport as narrow as a phone.
 */
import type { Page } from '@playwright/test';

import { expect, isAtHome, test } from './journey';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });

/** Swipes over the screen with one finger. */
async function swipe(page: Page, { x, y }: { x: number; y: number }, by: number) {
  // Dragging a finger needs separate start, move and end events, which the DevTools protocol
  // accepts. Such a session exists in Chromium alone.
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', { x, y });
  // Ten moves share out the distance: from x = 250 with by = -120 they land on 238, 226 and so on
  // down to 130. The touchEnd after them carries no points, since no finger is left on the screen.
  for (let step = 1; step <= 10; step++) await touch('touchMove', { x: x + (by * step) / 10, y });
  await touch('touchEnd');
}

test('a service is read tab by tab, and each step back finds the page as it was', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer', '/service/deep-cleaning');
  await expect(page.getByText('যা যা পাচ্ছেন:')).toBeInViewport();
  await tab(page, 'রিভিউ').click();
  const answer = page.getByText('প্রোভাইডারের উত্তর').first();
  await page.getByRole('button', { name: 'উত্তর দেখুন' }).first().click();
  await expect(answer).toBeInViewport();
  await page.getByRole('link', { name: 'ঝকঝকে হোম সার্ভিস' }).first().click();
  await expect(page).toHaveURL(/\/provider\//);
  await page.goBack();
  await expect(tab(page, 'রিভিউ')).toHaveAttribute('aria-selected', 'true');
  await expect(answer).toBeInViewport();

  await page.getByRole('button', { name: 'যোগ করুন' }).click();
  await expect(page.getByRole('dialog', { name: 'পুরো বাসা ডিপ ক্লিনিং' })).toBeVisible();
});

test.describe('by touch', () => {
  test.use({ hasTouch: true, viewport: { width: 390, height: 800 } });

  test('a swipe over a favourite uncovers its bin, and one beside it leads to the next tab', async ({
    page,
    backend,
    startAs,
  }) => {
    await isAtHome(page, backend);
    await startAs('customer', '/favorite');
    const row = page.getByRole('article').filter({ hasText: 'এসি জেট ওয়াশ' });
    const bin = page.getByRole('button', { name: 'সরান: এসি জেট ওয়াশ' });
    await expect(row).toBeVisible();
    await expect(bin).not.toBeInViewport();
    const box = await row.boundingBox();
    // The finger starts 50 pixels below the top of the row, so that the swipe belongs to the
    // favourite and not to the tabs.
    await swipe(page, { x: 250, y: (box?.y ?? 0) + 50 }, -120);
    await expect(bin).toBeInViewport({ ratio: 1 });
    await bin.click();
    await page.getByRole('dialog').getByRole('button', { name: 'সরান' }).click();
    await expect(row).toHaveCount(0);
    await expect(page.getByRole('dialog')).toHaveCount(0);

    // A busy computer may miss a touch.
    await expect(async () => {
      // Swipe and check are repeated together until both succeed. The one-second limit inside
      // keeps a missed swipe from using up the time for another try.
      await swipe(page, { x: 300, y: 600 }, -250);
      await expect(tab(page, 'প্রোভাইডার')).toHaveAttribute('aria-selected', 'true', { timeout: 1000 });
    }).toPass();
    await expect(page.getByText('রূপসী বিউটি অ্যাট হোম')).toBeInViewport();
  });
});

/*
 * Checks that the app stays usable with letters of double size, or with very little room. The root
 * font size is changed in the HTML on its way to the browser, so the routing must be set up before
 * a page opens. Prices are then measured in the shown page, where a break inside a price counts as
 * a failure. The last journey shrinks the window instead of enlarging the letters.
 */
import type { Locator, Page } from '@playwright/test';

import { expect, isAtHome, test } from './journey';

test.use({ viewport: { width: 360, height: 740 } });

/**
 * Only documents are rewritten; other requests fall through to other handlers or the network. The
 * style goes directly after the tag's name, so it precedes any style attribute already there, and
 * HTML keeps the first of two equal attributes.
 */
const doubleLetters = (page: Page) =>
  page.route('**', async (route) => {
    if (route.request().resourceType() !== 'document') return route.fallback();
    const response = await route.fetch();
    const html = await response.text();
    return route.fulfill({ response, body: html.replace('<html', '<html style="font-size: 200%"') });
  });

/** Returns the prices that break into two lines, where they look like two prices. */
const brokenPrices = (shown: Locator) =>
  shown.evaluate((box) => {
    // A range has a rectangle per line that it touches. If ৳১,২০০ breaks after the comma, its
    // parts may have tops of 100 and 148, which makes two different values, and the price is
    // reported. On one line there is one value. Rounding keeps fractions of a pixel from counting
    // as another line.
    const range = document.createRange();
    const texts = document.createTreeWalker(box, NodeFilter.SHOW_TEXT);
    const found: string[] = [];
    while (texts.nextNode()) {
      const text = texts.currentNode as Text;
      for (const { 0: price, index } of text.data.matchAll(/৳[০-৯,]+/g)) {
        range.setStart(text, index);
        range.setEnd(text, index + price.length);
        if (new Set([...range.getClientRects()].map(({ top }) => Math.round(top))).size > 1)
          found.push(price);
      }
    }
    return found;
  });

test('whoever needs letters of double size can read prices, and choose a service and its time', async ({
  page,
  backend,
  startAs,
}) => {
  const { bids, posts } = backend.state;
  const customer = backend.state.accountBy('01711000001');
  // The checkout page needs a bid that is still pending, on a post of this customer that has no
  // booking yet.
  const offer = bids.first(({ post_id, status }) => {
    const post = posts.get(post_id);
    return status === 'pending' && post?.customer_user_id === customer?.id && !post?.booking_id;
  });
  await doubleLetters(page);
  await isAtHome(page, backend);

  const shown = page.locator('[data-page]:not([inert])');
  const offerPage = `custom-checkout?postId=${offer?.post_id}&providerId=${offer?.provider_id}&amount=900&bid_id=${offer?.id}`;
  for (const address of ['offers', offerPage]) {
    await startAs('customer', `/${address}`);
    await expect(shown.getByText('৳').first()).toBeVisible();
    const broken = await brokenPrices(shown);
    expect(broken, address).toEqual([]);
  }

  await startAs('customer', '/create-post');
  await page.getByRole('button', { name: /^বেছে নিন/ }).click();
  const kinds = page.getByRole('tablist', { name: 'ক্যাটাগরি' });
  await expect(page.getByRole('button', { name: /পুরো বাসা ডিপ ক্লিনিং/ })).toBeVisible();
  // A difference of 0 means that the list of categories has no part hidden below its edge.
  expect(await kinds.evaluate((list) => list.scrollHeight - list.clientHeight)).toBe(0);

  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: /^বদলান যত তাড়াতাড়ি/ }).click();
  await page.getByRole('gridcell').getByRole('button', { disabled: false }).first().click();
  await expect(page.getByRole('spinbutton').last()).toBeInViewport({ ratio: 0.8 });
});

test('a business that needs them at its desk can read its figures', async ({ page, startAs }) => {
  await page.setViewportSize({ width: 1300, height: 850 });
  await doubleLetters(page);
  const shown = page.locator('[data-page]:not([inert])');
  for (const address of ['?pageIndex=2', 'transaction-report', 'business-report']) {
    await startAs('provider', `/provider-app/${address}`);
    await expect(shown.getByText(/৳[০-৯]/).first()).toBeVisible();
    expect(await brokenPrices(shown), address).toEqual([]);
  }
});

test('where a page is enlarged until little of it shows, an address has all of that', async ({
  page,
  backend,
  startAs,
}) => {
  // A window of 1280 by 1024 px enlarged to 400 % leaves this much room: 1280 / 4 = 320 and 1024 /
  // 4 = 256.
  await page.setViewportSize({ width: 320, height: 256 });
  await isAtHome(page, backend);
  await startAs('customer', '/add-address');
  await page.getByRole('textbox', { name: 'শহর' }).focus();
  await expect(page.getByRole('button', { name: 'ফিরে যান' })).not.toBeInViewport();
  const save = page.getByRole('button', { name: 'ঠিকানা সেভ করুন' });
  await expect(save).not.toBeInViewport();
  // Focus must bring the button back into view completely, or keyboard users would press something
  // they can't see.
  await save.focus();
  await expect(save).toBeInViewport({ ratio: 1 });
});

/*
 * Opens the picture screens by their links and checks what they show: a list that starts at the
 * wanted picture, a single picture that goes straight to the zoom page, and a picture from another
 * host that is never requested. The list's address is built by `addressOf`, and zooming is judged
 * by the width that `widthOf` measures on the screen.
 */
import type { Page } from '@playwright/test';

import { expect, test } from './journey';

/**
 * The index counts from zero, so 2 means the third name, which the page calls 'ছবি ৩'. It stays 2
 * for a list of one as well. `URLSearchParams` escapes the '+', '/' and '=' that base64 can
 * contain.
 */
const addressOf = (...names: string[]) => {
  const images = names.map((name) => `/assets/sample/${name}.png`);
  const imageList = Buffer.from(JSON.stringify(images)).toString('base64');
  return `/custom-image-list-screen?${new URLSearchParams({ imageList, index: '2', appBarTitle: 'পুরস্কার জিতেছেন' })}`;
};

/**
 * An image that isn't visible has no box and counts as 0, so the polls below go on instead of
 * failing on null.
 */
const widthOf = async (page: Page) =>
  (await page.getByRole('img', { name: 'ছবি', exact: true }).boundingBox())?.width ?? 0;

test('the picture that was asked for stands in the middle, and can be looked at closely', async ({
  page,
  startAs,
}) => {
  await startAs('customer', addressOf('banner-01', 'category-beauty', 'category-ac-repair', 'banner-02'));
  const wanted = page.getByRole('button', { name: 'ছবি ৩ বড় করে দেখুন' });
  await expect(wanted).toBeInViewport({ ratio: 0.9 });
  await wanted.click();

  await expect(page).toHaveURL(/\/zoom-image/);
  const bar = page.getByRole('button', { name: 'ফিরে যান' }).locator('visible=true');
  await expect(bar).toBeVisible();
  // The fitted width is the measure for the later steps, so it is read after the picture has got a
  // real size.
  await expect.poll(() => widthOf(page)).toBeGreaterThan(100);
  const fitted = await widthOf(page);
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, -500);
  await expect.poll(() => widthOf(page)).toBeGreaterThan(fitted * 2);
  await expect(bar).toBeHidden();
  // Scrolls back much further than it scrolled in, 2000 against 500. The width must still end at
  // exactly the fitted one, so the picture can't shrink below it.
  await page.mouse.wheel(0, 2000);
  await expect.poll(() => widthOf(page)).toBe(fitted);
  await bar.click();
  await expect(wanted).toBeInViewport();
});

test('a single picture needs no list', async ({ page, startAs }) => {
  await startAs('customer', addressOf('banner-01'));
  await expect(page).toHaveURL(/\/zoom-image/);
  await expect(page.getByRole('heading', { name: 'ছবি', exact: true })).toBeVisible();
});

test('a link shows no picture from elsewhere inside the app', async ({ page, startAs }) => {
  const asked: string[] = [];
  // Notes each request to this host before aborting it, so the test needs no network. The list is
  // compared after the heading has appeared, when the page has made up its mind.
  await page.route('https://elsewhere.example/**', (route) => {
    asked.push(route.request().url());
    return route.abort();
  });
  const picture = 'https://elsewhere.example/hoax.png';
  await startAs('customer', `/zoom-image?${new URLSearchParams({ image: 'খবর', imagePath: picture })}`);
  await expect(page.getByRole('heading', { name: 'এই ঠিকানায় কোনো পেজ নেই' })).toBeVisible();
  expect(asked).toEqual([]);
});

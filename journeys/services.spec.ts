/*
 * Checks the list of services: filling and replacing the cart from a card, marking favourites,
 * loading a very long list and sending guests to the sign-in. The tests act on the cards and on
 * the dialog that a card opens, then compare the screen with the cart stored on the backend.
 * Refused, held and cut-off requests are set up before the click that triggers them, so that the
 * moment of failure is fixed. Signing in keeps the way back to where the guest was.
 */
import type { Page } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { textIn } from '../backend/words';
import { expect, isAtHome, test } from './journey';

const card = (page: Page, name: string) => page.getByRole('article').filter({ hasText: name });
/**
 * Lines of all stored carts are put into one list and written as slug and quantity, for example
 * "deep-cleaning × 2". Comparing whole lists also reveals a line that should have gone.
 */
const cartOf = ({ state }: Backend) =>
  [...state.carts.values()]
    .flatMap(({ lines }) => lines)
    .map((line) => `${state.services.get(line.service_id)?.slug} × ${line.quantity}`);

test('a service goes into the cart from its card, and another kind only takes its place after a yes', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer', '/services');
  const sheet = page.getByRole('dialog');
  // The cards have a button of the same name, so this one is looked up inside the dialog.
  const add = sheet.getByRole('button', { name: 'কার্টে যোগ করুন' });

  await card(page, 'পুরো বাসা ডিপ ক্লিনিং').getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  // Nothing has been chosen yet, and an empty choice must not be sent. Each click on the plus
  // button then adds one, which makes two.
  await expect(add).toBeDisabled();
  const more = sheet.getByRole('button', { name: '১–২ রুম: বাড়ান' });
  await more.click();
  await more.click();
  // Only the next request is refused. The second click on the same button must succeed without
  // choosing again, so the dialog has to survive the refusal with its quantity of two.
  backend.refuseNext('/api/v1/customer/cart/add', { message: 'এখন নেওয়া যাচ্ছে না' });
  await add.click();
  await expect(page.getByText('এখন নেওয়া যাচ্ছে না')).toBeVisible();
  await add.click();
  await expect(page.getByText('কার্টে যোগ হয়েছে')).toBeVisible();
  await expect(sheet).toBeHidden();
  // The number on the cart counts lines, not pieces: one service taken twice shows as 1.
  await expect(page.getByRole('link', { name: 'কার্ট: ১' })).toBeVisible();
  expect(cartOf(backend)).toEqual(['deep-cleaning × 2']);

  await card(page, 'রান্নাঘর ডিপ ক্লিনিং').getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  await sheet.getByRole('button', { name: /বাড়ান/ }).first().click();
  await add.click();
  // The new service belongs to another kind, so the old line is given up only after this question.
  // The check below finds the new line alone.
  await page.getByRole('dialog', { name: 'কার্ট খালি করবেন?' }).getByRole('button', { name: 'হ্যাঁ' }).click();
  await expect(sheet).toHaveCount(0);
  expect(cartOf(backend)).toEqual(['kitchen-cleaning × 1']);
});

test('a link finds the cart as it was left, and so does a replacement that the connection cut off', async ({
  page,
  backend,
  startAs,
  context,
}) => {
  await isAtHome(page, backend);
  backend.fillCart('customer', 'deep-cleaning', 2);
  const [cart] = backend.state.carts.values();
  const provider = backend.state.businesses.all()[0];
  // The cart gets a provider of its own, so that the dialog has a choice to restore besides the
  // quantity.
  Object.assign(cart ?? {}, { provider_id: provider?.id });
  await startAs('customer', '/services');
  await expect(page.getByRole('link', { name: 'কার্ট: ১' })).toBeVisible();
  const sheet = page.getByRole('dialog');
  const chosen = sheet.getByText(textIn('bn', provider?.company_name ?? ''));

  await card(page, 'পুরো বাসা ডিপ ক্লিনিং').getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  await expect(chosen).toBeVisible();
  await expect(sheet.getByRole('listitem').first()).toContainText('২');
  await sheet.getByRole('button', { name: 'বন্ধ করুন' }).click();
  await expect(sheet).toHaveCount(0);

  await card(page, 'রান্নাঘর ডিপ ক্লিনিং').getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  // The provider belongs to the service in the cart and must not appear as chosen for a different
  // one.
  await expect(chosen).toHaveCount(0);
  await sheet.getByRole('button', { name: /বাড়ান/ }).first().click();
  // The line drops exactly when the new service is sent, after the old cart has been emptied. That
  // is the worst moment: the backend then holds nothing, as the empty list below confirms.
  await page.route('**/cart/add', async (route) => {
    await context.setOffline(true);
    await route.abort();
  });
  await sheet.getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  const question = page.getByRole('dialog', { name: 'কার্ট খালি করবেন?' });
  await question.getByRole('button', { name: 'হ্যাঁ' }).click();
  // The app waits twelve seconds for the network before it shows this, as most networks are back by then.
  await expect(page.getByText('ইন্টারনেট সংযোগ নেই')).toBeVisible({ timeout: 30_000 });
  expect(cartOf(backend)).toEqual([]);
  await expect(question).toHaveCount(0);
  // The route has to go before the line returns, or a repeated request to add would cut the
  // connection again. The app then puts the earlier cart back by itself.
  await page.unroute('**/cart/add');
  await context.setOffline(false);
  await expect.poll(() => cartOf(backend)).toEqual(['deep-cleaning × 2']);
});

test('a heart is red once the server has marked the service, and a guest is shown the way in', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer', '/services');
  const heart = card(page, 'নিয়মিত ঘর পরিষ্কার').getByRole('button', { name: 'পছন্দের' });
  const path = '/api/v1/customer/favorite/service';
  backend.always(path, { fail: true });
  await heart.click();
  await expect(page.getByRole('status').filter({ hasText: 'সংযোগ' })).toBeVisible();
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
  backend.always(path, null);
  // While the first answer is held, the second click must not count as taking the heart back. If
  // it did, the service would end up unmarked.
  const held = backend.holdNext(path);
  await heart.dblclick();
  held.release();
  await expect(heart).toHaveAttribute('aria-pressed', 'true');

  // Removing the token turns the same browser into a guest's, and the reload makes the app notice.
  await page.evaluate(() => localStorage.removeItem('morvane_token'));
  await page.reload();
  await expect(heart).toHaveAttribute('aria-pressed', 'false');
  await heart.click();
  await page.getByRole('button', { name: 'সাইন ইন' }).click();
  await expect(page).toHaveURL(/\/sign-in\?redirect_to=%2Fservices/);
});

test('of a thousand services only those near the screen fetch their pictures', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  const pictures = new Set<string>();
  // The number in the address tells these pictures from others, and the set counts a picture once
  // even if it is asked for again.
  page.on('request', (request) => request.url().includes('?number=') && pictures.add(request.url()));
  await page.route('**/api/v1/customer/service?*', async (route) => {
    const answer = (await (await route.fetch()).json()) as { content: { data: object[] } };
    // The thousand entries repeat the first ten of the real answer, so number 999 takes its fields
    // from entry 9. Own ids, names and picture addresses keep them apart.
    const data = Array.from({ length: 1000 }, (_, number) => ({
      ...answer.content.data[number % 10],
      id: `service-${number}`,
      name: `সেবা ${number}`,
      thumbnail_full_path: `/storage/${number}.webp?number=${number}`,
    }));
    await route.fulfill({
      json: { ...answer, content: { data, current_page: 1, last_page: 1, total: 1000 } },
    });
  });
  await startAs('customer', '/services');
  await expect(card(page, 'সেবা 0')).toBeVisible();
  // Pictures are counted once the network is quiet, since an earlier count could be low merely
  // because loading had not finished.
  await page.waitForLoadState('networkidle');
  expect(pictures.size).toBeLessThan(40);
  await page.locator('[data-page="/services"]').evaluate((box) => box.scrollTo(0, box.scrollHeight));
  await expect(card(page, 'সেবা 999')).toBeInViewport();
  expect(pictures.size).toBeLessThan(100);
  // After the jump to the end, few cards may exist in the page at all: those far from the screen
  // are not kept in it.
  expect(await page.getByRole('article').count()).toBeLessThan(60);
});

test('a guest whom the business lets book only with an account finds the way in', async ({
  page,
  backend,
}) => {
  backend.configuration('customer').guest_checkout = 0;
  await isAtHome(page, backend);
  await page.goto('/services');
  await card(page, 'পুরো বাসা ডিপ ক্লিনিং').getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: /বাড়ান/ }).first().click();
  await sheet.getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  await expect(page).toHaveURL(/\/not-logged-screen/);
  await page.getByRole('button', { name: 'সাইন ইন' }).click();
  await expect(page, 'and from there back to the service').toHaveURL(/\/sign-in\?redirect_to=%2Fservice%2F/);
});

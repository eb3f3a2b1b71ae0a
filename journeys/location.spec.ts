/*
 * Covers how a customer's place is set and changed: by the device's position, a saved address, a
 * well-known area or a search. The journeys act in the page, then compare the place in the
 * browser's storage, and partly the server's state, with what was chosen. The storage is read once
 * without retries, so a wait for the new page or the closed dialog has to come before it.
 */
import type { Page } from '@playwright/test';

import { expect, test } from './journey';

const dhaka = { latitude: 23.7937, longitude: 90.4066 };

/**
 * The place is stored as JSON inside a JSON string, so it takes two rounds of parsing. Without a
 * stored place, the fallback "null" in quotes becomes the text null in the first round and the
 * value null in the second.
 */
const savedPlace = (page: Page) =>
  page.evaluate(
    () => JSON.parse(JSON.parse(localStorage.getItem('corben_user_address') ?? '"null"')) as unknown,
  );

test('a guest allows the position after all, and arrives where they were going', async ({
  page,
  context,
}) => {
  // Setting a position doesn't grant the permission to read it. The first try therefore ends in
  // the dialog, and the second works after the grant.
  await context.setGeolocation(dhaka);
  await page.goto('/offers');
  await expect(page).toHaveURL(/\/access-location/);

  await page.getByRole('button', { name: 'বর্তমান লোকেশন ব্যবহার করুন' }).click();
  const dialog = page.getByRole('dialog', { name: 'লোকেশনের অনুমতি বন্ধ আছে' });
  await expect(dialog).toBeVisible();
  await context.grantPermissions(['geolocation']);
  await dialog.getByRole('button', { name: 'আবার চেষ্টা করুন' }).click();

  await expect(page).toHaveURL(/\/offers$/);
  expect(await savedPlace(page)).toMatchObject({ lat: '23.7937', lon: '90.4066', city: 'ঢাকা' });
});

test('a move to another zone empties the cart first, or does not happen', async ({
  page,
  startAs,
  backend,
}) => {
  await startAs('customer', '/access-location');
  await page.getByRole('button', { name: /বনানী/ }).click();
  await expect(page).toHaveURL(/\/home/);
  const before = await savedPlace(page);
  // The cart is filled after the first choice of a place, so that the question about emptying it
  // belongs to the second choice.
  backend.fillCart('customer', 'deep-cleaning');
  // Carts count by their lines, so a cart that stays in the map without lines counts as empty.
  const carts = () => [...backend.state.carts.values()].filter(({ lines }) => lines.length > 0).length;
  const filled = carts();

  await page.goto('/access-location');
  await page.getByRole('button', { name: /চট্টগ্রাম/ }).click();
  const yes = page.getByRole('dialog').getByRole('button', { name: 'হ্যাঁ' });
  // The first attempt to empty the cart fails. The old place must then remain, since otherwise the
  // customer would be in the new zone with services from the old one. The second click on the same
  // button succeeds.
  backend.refuseNext('/api/v1/customer/cart/data/empty', { status: 500 });
  await yes.click();
  await expect(page.getByText('আমাদের সার্ভারে সমস্যা হচ্ছে')).toBeVisible();
  expect(await savedPlace(page)).toEqual(before);

  await yes.click();
  await expect(page).toHaveURL(/\/home/);
  expect(await savedPlace(page)).toMatchObject({ address: expect.stringContaining('চট্টগ্রাম') });
  // Exactly one cart has been emptied, so the carts of others are untouched.
  expect(carts()).toBe(filled - 1);
});

test('an address of the book is changed, and deleted once the customer is sure', async ({
  page,
  startAs,
  backend,
}) => {
  // The route parameter holds /address, where the choice of a place leads afterwards.
  await startAs('customer', '/access-location?route=%2Faddress');
  await page.getByRole('button', { name: /বনানী/ }).click();
  await expect(page).toHaveURL(/\/address$/);

  // The address where the customer is now can't be changed or deleted.
  const here = page.getByRole('listitem').first();
  await expect(here).toContainText('বনানী');
  await expect(here.getByRole('button')).toHaveCount(0);
  const office = page.getByRole('listitem').filter({ hasText: 'অফিস' });
  await office.getByRole('button', { name: 'ঠিকানা বদলান' }).click();
  // The URL stays in the browser's history, so it must not contain names or phone numbers.
  await expect(page).toHaveURL(/\/edit-address\?id=\d+&page=address(&carried=\w+)?$/);
  // After a reload, the form can't rely on what the previous page held in memory.
  await page.reload();
  await page.getByPlaceholder('যেমন ৩য় তলা').fill('১২');
  await page.getByLabel('কোথায় সার্ভিস চান').fill('কারওয়ান বাজার, লাল গেটের পাশে');
  await page.getByRole('button', { name: 'ঠিকানা বদলান' }).click();
  await expect(office).toContainText('লাল গেটের পাশে');
  // The journey never types the postcode, yet it must be part of the saved address.
  expect(backend.state.addresses.all()).toContainEqual(
    expect.objectContaining({ floor: '১২', address: 'কারওয়ান বাজার, লাল গেটের পাশে', zip_code: '1215' }),
  );

  await office.getByRole('button', { name: 'ঠিকানা মুছুন' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'হ্যাঁ' }).click();
  await expect(page.getByText('ঠিকানাটি মুছে ফেলা হয়েছে')).toBeVisible();
  await expect(office).toHaveCount(0);
});

test('another place is found from home, by a well-known area or by search', async ({ page, startAs }) => {
  await startAs('customer', '/access-location');
  await page.getByRole('button', { name: /বনানী/ }).click();
  await expect(page).toHaveURL(/\/home/);
  const place = page.getByRole('button', { name: /যেখানে সার্ভিস নেবেন/ });
  await place.click();
  // Without the exact match, a longer name that contains this one would fit too.
  await page.getByRole('dialog').getByRole('button', { name: 'গুলশান', exact: true }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(await savedPlace(page)).toMatchObject({ lat: '23.7925', city: 'Gulshan' });

  await expect(place).toContainText('গুলশান');
  await place.click();
  await page.getByRole('dialog').getByRole('searchbox').fill('উত্তরা');
  // The country at the end tells a full address from a button that has just the name of an area.
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /উত্তরা.*, বাংলাদেশ/ })
    .first()
    .click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(await savedPlace(page)).toMatchObject({ address: expect.stringContaining('উত্তরা') });
});

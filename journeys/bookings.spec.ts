/*
 * Plays bookings through the customer's or guest's pages while the test holds the backend in the
 * same process. Each test picks a booking from the backend's state, opens a page on it, and then
 * acts either through the page or directly on the backend as the business would. Checks run both
 * ways: the page must show what the backend did, and the state must hold what the user did. Direct
 * writes to the state are followed by bookingChanged when an open page has to learn of them.
 */
import type { Page } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { day, wall } from '../backend/clock';
import { bookingChanged } from '../backend/notify';
import { advance } from '../backend/rules/bookings';
import { take } from '../backend/rules/place';
import { newId } from '../backend/state';
import { barriers } from './accessible';
import { expect, isAtHome, test } from './journey';

/** Returns the latest booking of a service, and its business. */
function booked({ state }: Backend, service: string) {
  const id = state.services.all().find(({ slug }) => slug === service)?.id;
  const booking = state.bookings.all().findLast(({ lines }) => lines.some((line) => line.service_id === id));
  // The asked business comes first, so a booking that still waits for an answer gives the business
  // that can take it; otherwise the provider on the booking counts.
  const business = state.businesses.get(booking?.asked_provider_id ?? booking?.provider_id ?? '');
  if (!booking || !business) throw new Error(`Nobody has booked ${service}`);
  return { booking, business };
}

const openFromList = (page: Page, name: string) =>
  page.getByRole('article').filter({ hasText: name }).getByRole('link').click();

test('a customer follows a booking from its placement to the review', async ({ page, backend, startAs }) => {
  await isAtHome(page, backend);
  await startAs('customer', '/booking-list?isFromMenu=true');
  const { booking, business } = booked(backend, 'ac-master-service');
  await page.getByRole('tab', { name: 'অপেক্ষায়' }).click();
  await openFromList(page, 'এসি মাস্টার সার্ভিস');
  await expect(page.getByRole('heading', { name: 'উত্তরের অপেক্ষায়' })).toBeVisible();

  // An open menu stays open while the booking changes.
  await page.getByRole('button', { name: 'বুকিংয়ের বিবরণ' }).click();
  const menu = page.getByRole('menu');
  await expect(menu.getByRole('menuitem', { name: 'বুকিং বাতিল করুন' })).toBeVisible();
  // The business accepts while the page is open. No reload follows, so the new text has to reach
  // the page by itself.
  take(backend, booking, business.id, business.user_id);
  await expect(page.getByText('আসবেন')).toBeVisible();
  await expect(menu).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText(booking.booking_otp ?? '-')).toBeVisible();

  const extra = { service_addon_id: null, note: null, quantity: 1, photo: null, responded_at: null };
  backend.state.extras.add({
    ...extra,
    id: newId(),
    booking_id: booking.id,
    name: 'গ্যাস ভরা',
    unit_price: 500,
    total: 500,
    status: 'pending',
    requested_by_type: 'provider-admin',
    created_at: booking.created_at,
  });
  // Adding the extra only writes to the store; this call announces it to the open page.
  bookingChanged(backend, booking);
  const agree = page.getByRole('button', { name: 'রাজি গ্যাস ভরা' });
  await agree.click();
  // Without exact, the name would also match any longer button name that contains the same word.
  await page.getByRole('dialog').getByRole('button', { name: 'রাজি', exact: true }).click();
  await expect(page.getByText('বাড়তি কাজে রাজি হয়েছেন')).toBeVisible();
  // The locator is looked up anew here, so this proves that the button went away after the
  // consent.
  await expect(agree).toHaveCount(0);

  // The status has to change before the announcement, or the page could fetch the old one.
  const goOn = (status: 'ongoing' | 'completed') => {
    advance(backend, booking, status, business.user_id);
    bookingChanged(backend, booking);
  };
  goOn('ongoing');
  await expect(page.getByRole('heading', { name: 'কাজ চলছে' })).toBeVisible();
  // Waits for the message to go, so that the accessibility check sees the page without it.
  await expect(page.getByText('বাড়তি কাজে রাজি হয়েছেন')).toHaveCount(0);
  expect(await barriers(page)).toEqual([]);
  goOn('completed');
  await page.getByRole('button', { name: 'রিভিউ দিন' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'রিভিউ দিন' }).click();
  // Force skips Playwright's checks that the input itself can be clicked, for example when
  // something else covers it. Choosing 4 out of 5 must end up as review_rating 4 below.
  await page.getByLabel('৫-এর মধ্যে ৪').check({ force: true });
  await page.getByLabel('কেমন হলো, লিখুন').fill('খুব ভালো');
  await page.getByRole('button', { name: 'রিভিউ পাঠান' }).click();
  await expect(page.getByText('রিভিউ পেয়েছি, ধন্যবাদ!')).toBeVisible();
  expect(backend.state.reviews.all().findLast((review) => review.booking_id === booking.id)).toMatchObject({
    review_rating: 4,
    review_comment: 'খুব ভালো',
  });
});

test('one date of a series is called off, and the others stay', async ({ page, backend, startAs }) => {
  await isAtHome(page, backend);
  const { booking: series } = booked(backend, 'regular-cleaning');
  // The booking found may be one date or the series itself, so its own id stands in when it has no
  // series_id.
  const dates = backend.state.bookings.all((one) => one.series_id === (series.series_id ?? series.id));
  await startAs('customer', `/repeat-booking?booking_id=${dates[0]?.series_id}`);
  await page.getByRole('tab', { name: 'সব দিন' }).click();
  expect(await barriers(page)).toEqual([]);
  const last = dates.at(-1);
  // The last button on the page has to belong to the last date in the store, because the final
  // check expects exactly that one to be canceled.
  await page.getByRole('button', { name: 'আরও দেখুন: বুকিং' }).last().click();
  await page.getByRole('menuitem', { name: 'এই তারিখ বাতিল করুন' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'হ্যাঁ, বাতিল করুন' }).click();
  await expect(page.getByText('তারিখটি বাতিল হয়েছে')).toBeVisible();
  // Exact keeps this from matching the longer message checked just above, which contains the same
  // word.
  await expect(page.getByText('বাতিল', { exact: true })).toBeVisible();
  // The dates were read before the click, so this relies on the store changing those same objects
  // in place. It also fails if a second date was canceled.
  expect(dates.filter(({ booking_status }) => booking_status === 'canceled')).toEqual([last]);
});

test('of a series whose last date nobody closed, the visit that comes shows too, and lists follow what is done on its page', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  const series = backend.state.bookings.first(
    (one) => one.repeat !== null && one.booking_status === 'ongoing',
  );
  const dates = backend.state.bookings.all((one) => one.series_id === series?.id);
  const [missed, coming] = dates.filter(({ booking_status }) => booking_status === 'accepted');
  // Moves the first accepted date two days into the past before the page opens, so it is overdue
  // yet still accepted, while the second stays ahead.
  Object.assign(missed ?? {}, { service_schedule: wall(Date.now() - 2 * day) });
  await startAs('customer', `/repeat-booking?booking_id=${series?.id}`);
  // If the data lacked one of the dates, the selector would look for "undefined" and the test
  // would fail here.
  for (const date of [missed, coming]) await expect(page.locator(`a[href*="${date?.id}"]`)).toBeVisible();

  await page.getByRole('button', { name: 'সব তারিখ দেখুন' }).click();
  const list = page.getByRole('dialog', { name: 'সব তারিখ দেখুন' });
  // No date is canceled yet, so the same word at the end can only come from the cancellation in
  // between.
  await expect(list.getByText('বাতিল', { exact: true })).toHaveCount(0);
  await list.locator(`a[href*="${coming?.id}"]`).click();
  await page.getByRole('button', { name: 'আরও দেখুন: বুকিংয়ের বিবরণ' }).click();
  await page.getByRole('menuitem', { name: 'এই তারিখ বাতিল করুন' }).click();
  await page.getByRole('button', { name: 'হ্যাঁ, বাতিল করুন' }).click();
  await expect(page.getByRole('heading', { name: 'তারিখটি বাতিল হয়েছে' })).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  // The test does not open the list again: going back must bring it up with the new status.
  await expect(list.getByText('বাতিল', { exact: true })).toBeVisible();
});

test('a guest finds a booking by its number and phone', async ({ page, backend }) => {
  await isAtHome(page, backend);
  const { booking } = booked(backend, 'deep-cleaning');
  await page.goto('/track-booking');
  // The number is typed in Bengali digits and matches no booking, so the search has to answer with
  // a message.
  await page.getByLabel('বুকিং নম্বর').fill('১২৩');
  await page.getByLabel('ফোন নম্বর').fill('01711000001');
  const search = page.getByRole('button', { name: 'বুকিং ট্র্যাক করুন' });
  await search.click();
  await expect(page.getByText('এমন কোনো বুকিং নেই')).toBeVisible();
  // The second search puts a # before the number, and the field has to accept that form too.
  await page.getByLabel('বুকিং নম্বর').fill(`#${booking.readable_id}`);
  await search.click();
  await expect(page.getByRole('heading', { name: 'কাজ চলছে' })).toBeVisible();
  // The result must survive a reload, without the guest typing the number and phone again.
  await page.reload();
  await expect(page.getByRole('heading', { name: 'কাজ চলছে' })).toBeVisible();
  // This comes after the heading is visible, since a page that is still loading would also have no
  // such button.
  await expect(page.getByRole('button', { name: 'মেসেজ লিখুন' })).toHaveCount(0);
});

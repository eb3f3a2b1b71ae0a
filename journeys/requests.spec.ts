/*
 * Tests what a provider does with requests and dues: answering those that wait, reading on while a
 * new one arrives, and paying what is owed. `businessIn` finds the provider's business in the
 * backend's state, which the tests change directly to set up a new request or a debt. The numbers
 * in the first test build on each other: four requests wait, one is accepted, one is declined, and
 * two are left.
 */
import type { Backend } from '../backend/backend';
import { offer } from '../backend/rules/place';
import { newId } from '../backend/state';
import { expect, test } from './journey';

const businessIn = ({ state }: Backend) => {
  const owner = state.accountBy('01711000002')?.id;
  const business = state.businesses.first(({ user_id }) => user_id === owner);
  // Fails here with a clear message, before a missing business could cause a confusing error in a
  // test.
  if (!business) throw new Error('The sample provider has no business');
  return business;
};

test('a provider answers what waits, and each answer asks once', async ({ page, startAs }) => {
  await startAs('provider', '/provider-app/?pageIndex=0');
  await expect(page.getByText('৪টি রিকোয়েস্ট আপনার উত্তরের অপেক্ষায়')).toBeVisible();
  // A double click must open one dialog. With two, the next line would match two buttons and fail.
  await page.getByRole('button', { name: /^নিন/ }).first().dblclick();
  await page.getByRole('dialog').getByRole('button', { name: 'নিন', exact: true }).click();
  await expect(page).toHaveURL(/booking-details/);
  await page.getByRole('button', { name: 'ফিরে যান' }).click();

  await expect(page.getByText('৩টি রিকোয়েস্ট আপনার উত্তরের অপেক্ষায়')).toBeVisible();
  await page.getByRole('button', { name: '৩টিই দেখুন' }).click();
  await expect(page.getByRole('tab', { name: 'অপেক্ষায় ৩' })).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('button', { name: 'ছেড়ে দিন' }).first().click();
  await page.getByRole('dialog').getByRole('button', { name: 'ছেড়ে দিন' }).click();
  await expect(page.getByRole('tab', { name: 'অপেক্ষায় ২' })).toBeVisible();
  await expect(page.getByRole('article')).toHaveCount(2);
});

test('a new request comes in above what the provider is reading', async ({ page, backend, startAs }) => {
  await startAs('provider', '/provider-app/?pageIndex=3');
  const last = page.getByRole('article').last();
  await last.scrollIntoViewIfNeeded();
  // Measured after scrolling and before the new request exists, as this is the position that the
  // card has to keep.
  const before = await last.boundingBox();
  const title = await last.getByRole('heading').textContent();

  const { state } = backend;
  // Takes a single booking as the pattern, because one that repeats or belongs to a series would
  // bring its other dates into play.
  const like = state.bookings
    .all()
    .findLast((one) => one.booking_status === 'pending' && !one.repeat && !one.series_id);
  if (!like) throw new Error('Nothing waits');
  const now = new Date(backend.now()).toISOString();
  const id = newId();
  // The copy gets its own id, number and time, and names this provider's business as the one that
  // is asked. Everything else stays as in the pattern.
  state.bookings.add({
    ...like,
    id,
    readable_id: '100999',
    created_at: now,
    asked_provider_id: businessIn(backend).id,
  });
  // The booking was added just above, so the fallback is there for the type.
  offer(backend, state.bookings.get(id) ?? like);

  await expect(page.getByRole('tab', { name: 'অপেক্ষায় ৫' })).toBeVisible();
  await expect(page.getByRole('article')).toHaveCount(5);
  // The new booking is a copy, so two cards can have the same title. The new one comes in on top,
  // so the last match is the card that was measured.
  const same = page
    .getByRole('article')
    .filter({ hasText: title ?? '' })
    .last();
  // Allows less than 3 pixels of difference: from 400 to 402 passes, to 403 fails. The height of a
  // whole new card would be far more.
  expect(Math.abs(((await same.boundingBox())?.y ?? 0) - (before?.y ?? 0))).toBeLessThan(3);
});

test('dues are paid online, and the provider is back where they stood', async ({
  page,
  backend,
  startAs,
}) => {
  // Sets both sides, so the provider owes exactly 800 and nothing is set off against it.
  Object.assign(businessIn(backend).account, { account_payable: 800, account_receivable: 0 });
  await startAs('provider', '/provider-app/earnings');
  await page.getByRole('button', { name: 'টাকা দিন' }).click();
  await page.getByText('বিকাশ', { exact: true }).click();
  await page.getByRole('button', { name: 'ঠিক আছে' }).click();
  // The first payment fails on purpose. The provider must come back to a page from which the same
  // steps can be taken again.
  await page.getByRole('button', { name: /Let it fail/ }).click();
  await expect(page.getByText('টাকা যায়নি')).toBeVisible();

  await page.getByRole('button', { name: 'টাকা দিন' }).click();
  await page.getByText('বিকাশ', { exact: true }).click();
  await page.getByRole('button', { name: 'ঠিক আছে' }).click();
  await page.getByRole('button', { name: 'টাকা দিন · Pay' }).click();
  await expect(page.getByText('টাকা জমা হয়েছে')).toBeVisible();
  await expect(page).toHaveURL(/provider-app\/earnings/);
  // Once the dues are paid, the line that says what the provider owes must be gone, not just show
  // zero.
  await expect(page.getByText('আপনি দেবেন')).toHaveCount(0);
});

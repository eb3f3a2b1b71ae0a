/*
 * Follows one person through the provider's book: entered as a lead, turned into a customer, then
 * found by number and given a note. The steps build on each other, since the later ones look for
 * the name that was filled in at the start.
 */
import { expect, test } from './journey';

test('a lead becomes a customer, and what to know of them is there before each job', async ({
  page,
  backend,
  startAs,
}) => {
  // The number of an existing customer, which must bring up the question about a known number
  // below.
  const [known] = backend.state.crmCustomers.all(({ stage }) => stage === 'customer');
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await startAs('provider', '/provider-app/crm-leads');
  await page.getByRole('link', { name: 'সম্ভাব্য গ্রাহক যোগ করুন' }).click();
  await page.getByLabel('নাম').fill('আলো স্টুডিও');
  await page.getByLabel('ফোন').fill(known?.phone ?? '');
  await button('সেভ করুন').click();
  await expect(page.getByRole('heading', { name: 'এই নম্বরের গ্রাহককে দেখবেন?' })).toBeVisible();
  await button('না').click();

  // The form keeps its text when the user leaves the page, and when the server fails.
  await page.getByLabel('ফোন').fill('০১৯১১২২৩৩৪৪');
  await button('ফিরে যান').click();
  await page.getByRole('link', { name: 'সম্ভাব্য গ্রাহক যোগ করুন' }).click();
  // Refuses a single request, so the same form can be saved by the second click without filling it
  // in again.
  backend.refuseNext('/api/v1/provider/crm/customers', { status: 500 });
  await button('সেভ করুন').click();
  // Typed in Bengali digits and kept in Latin ones.
  await expect(page.getByLabel('ফোন')).toHaveValue('01911223344');
  await button('সেভ করুন').click();

  const lead = page.getByRole('article').filter({ hasText: 'আলো স্টুডিও' });
  await lead.getByRole('button', { name: 'নতুন' }).click();
  await page.getByRole('option', { name: 'গ্রাহক হয়েছেন' }).click();
  await expect(lead).toHaveCount(0);

  await page.goto('/provider-app/crm-customers');
  // A middle part of the number is enough: 191122 is found in 01911223344.
  await page.getByRole('searchbox').fill('১৯১১২২');
  await expect(page.getByRole('listitem')).toHaveCount(1);
  await page.getByRole('link', { name: /আলো স্টুডিও/ }).click();
  await button('নোট').first().click();
  await page.getByRole('textbox', { name: 'নোট' }).fill('কলিং বেল নষ্ট, ফোন করুন');
  // force skips the checks for whether the switch can be clicked, but check still fails if it
  // doesn't end up on.
  await page.getByRole('switch', { name: 'সবার ওপরে রাখুন' }).check({ force: true });
  await button('সেভ করুন').click();
  await expect(button('কলিং বেল নষ্ট, ফোন করুন')).toBeVisible();
});

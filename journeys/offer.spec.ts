/*
 * Follows one offer through three roles against one backend: a provider sends it in a chat, the
 * customer agrees to it, the provider gives the job to a serviceman, and the serviceman ends it.
 * The customer uses the test's own page, while `phoneOf` supplies a page for each of the other two
 * roles. The offer's text is the thread: each role finds the card or link by it, so each step
 * needs the one before it.
 */
import type { Page } from '@playwright/test';

import { expect, isAtHome, loginOf, test } from './journey';

/**
 * With a string, `exact` asks for the whole name, so 'পাঠান' doesn't also match 'প্রস্তাব পাঠান'.
 * Playwright ignores `exact` for a regular expression.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).click();

test('an offer in a chat becomes a job that a serviceman does', async ({
  page: customer,
  backend,
  startAs,
  phoneOf,
}) => {
  const { state } = backend;
  const [asks, offers] = (['customer', 'provider'] as const).map(
    (role) => state.accountBy(loginOf(role).phone)?.id,
  );
  // Both ids must be among the members, so a chat that one of the two has with somebody else is
  // passed over.
  const channel = state.channels.first(({ members }) =>
    [asks, offers].every((id) => members.some(({ user_id }) => user_id === id)),
  );
  const provider = await phoneOf('provider', `/provider-app/chat-screen?channelID=${channel?.id}`);
  await tap(provider, 'প্রস্তাব পাঠান');
  await provider.getByLabel('কী কাজ').fill('ছাদের ট্যাংক পরিষ্কার');
  // A sheet that was closed keeps its text.
  await provider.keyboard.press('Escape');
  await expect(provider.getByLabel('কী কাজ')).toHaveCount(0);
  await tap(provider, 'প্রস্তাব পাঠান');
  await expect(provider.getByLabel('কী কাজ')).toHaveValue('ছাদের ট্যাংক পরিষ্কার');
  await provider.getByLabel('কাজ বা জিনিসের নাম').fill('ট্যাংক ধোয়া');
  await provider.getByLabel('প্রতিটির দাম').fill('১২০০');
  await provider.getByLabel('পরিমাণ').fill('2');
  // 1200 for each piece times 2 makes 2400. The price is typed in Bangla digits and the quantity
  // in Latin ones, so the sum also proves that the form reads both.
  await expect(provider.getByText('৳২,৪০০').last()).toBeVisible();
  await tap(provider, 'পাঠান');
  await expect(provider.getByText('ছাদের ট্যাংক পরিষ্কার')).toBeVisible();

  await isAtHome(customer, backend, 'banani');
  await startAs('customer', `/chat-screen?channelID=${channel?.id}`);
  const card = customer.getByRole('article').filter({ hasText: 'ছাদের ট্যাংক পরিষ্কার' });
  await card.getByRole('button', { name: 'রাজি' }).click();
  // The dialog's button has the same name as the one on the card, so the search has to be limited
  // to the dialog.
  await customer.getByRole('dialog').getByRole('button', { name: 'রাজি' }).click();
  await expect(card.getByText('রাজি হয়েছেন')).toBeVisible();

  // Without push messages, the provider has to reload the page.
  await provider.reload();
  await provider
    .getByRole('article')
    .filter({ hasText: 'ছাদের ট্যাংক পরিষ্কার' })
    .getByRole('link', { name: 'কাজটি দেখুন' })
    .click();
  await provider.getByText('এখনো কাউকে দেওয়া হয়নি').click();
  await provider.getByRole('dialog').getByRole('button', { name: /রফিকুল/ }).click();
  await expect(provider.getByRole('button', { name: 'রফিকুল ইসলাম বদলান' })).toBeVisible();

  const serviceman = await phoneOf('serviceman', '/serviceman-app/?pageIndex=0');
  await serviceman.getByRole('button', { name: /তারপর/ }).click();
  await serviceman.getByRole('link', { name: /ছাদের ট্যাংক পরিষ্কার/ }).click();
  await tap(serviceman, 'শেষ');
  await serviceman.getByRole('dialog').getByRole('button', { name: 'শেষ' }).click();
  // Only the status still has this text: the button and the dialog are gone.
  await expect(serviceman.getByText('শেষ', { exact: true }).filter({ visible: true })).toHaveCount(1);
  // Without `exact`, this also rules out a button whose name merely contains the word.
  await expect(serviceman.getByRole('button', { name: 'শেষ' })).toHaveCount(0);
});

/*
 * Covers posts, in which a customer wishes for a service and a provider bids for it. The first two
 * tests choose a wish or a bid from the backend's state and delete the bids that would be in the
 * way before they open a page. They then take the bid as far as the checkout, or decline it. The
 * last two write a new post and check that its text and its place survive other pages, a full load
 * and a long way back.
 */
import { textIn } from '../backend/words';
import { expect, hearsPushes, isAtHome, test } from './journey';

test('a provider makes an offer for what a customer wishes for, and the customer takes it', async ({
  page,
  backend,
  startAs,
  phoneOf,
}) => {
  const { state } = backend;
  const business = state.businesses.first(({ user_id }) => user_id === state.accountBy('01711000002')?.id);
  const customer = state.accountBy('01711000001');
  // A wish that already has a booking is settled and takes no more offers here, so it is left out.
  const wish = state.posts.first(
    ({ customer_user_id, booking_id }) => customer_user_id === customer?.id && !booking_id,
  );
  if (!wish || !business) throw new Error('Nobody wishes for anything');
  // A card with the provider's own bid shows a button to withdraw it. Old bids are removed so that
  // the card has the button to make one.
  for (const { id, post_id } of state.bids.all()) if (post_id === wish.id) state.bids.delete(id);

  await isAtHome(page, backend);
  await startAs('customer', `/provider-offer-list?postId=${wish.id}`);
  // Has to come before the provider sends anything: the customer's page isn't reloaded, so the
  // offer can reach it by push alone.
  await hearsPushes(backend, 'customer');
  const provider = await phoneOf('provider', '/provider-app/customer-requests');
  const card = provider.getByRole('article').filter({ hasText: textIn('bn', wish.service_description) });
  await card.getByRole('button', { name: 'প্রস্তাব দিন' }).click();
  await provider.getByRole('button', { name: 'প্রস্তাব দিন' }).click();
  // A price of 1 is below the least one allowed, so the form must answer with that limit.
  await provider.getByLabel('আপনার দাম').fill('১');
  const send = provider.getByRole('button', { name: 'প্রস্তাব পাঠান' });
  await send.click();
  await expect(provider.getByText(/^দাম অন্তত ৳/)).toBeVisible();

  // After an error of the server, the form still has the offer, which is then sent only once.
  await provider.getByLabel('আপনার দাম').fill('৯,৫০০');
  backend.refuseNext('/api/v1/provider/post/bid', { status: 500 });
  await send.click();
  await expect(provider.getByText('প্রস্তাব পাঠানো যায়নি। আবার চেষ্টা করুন।')).toBeVisible();
  // The second click of the pair must not make a second offer.
  await send.dblclick();
  await expect(provider.getByText('আপনার প্রস্তাব গ্রাহকের কাছে পৌঁছেছে')).toBeVisible();
  await expect(provider.getByRole('tab', { name: 'আমার প্রস্তাব' })).toHaveAttribute('aria-selected', 'true');
  await expect(card.getByRole('button', { name: 'প্রস্তাব তুলে নিন' })).toBeVisible();
  await card.getByRole('link').click();
  // After a reload the price has to come from the backend and not from what the form remembered.
  // The locator allows one match, so the same price shown twice would fail.
  await provider.reload();
  await expect(provider.getByText('৳৯,৫০০')).toBeVisible();
  await expect(provider.getByRole('button', { name: 'প্রস্তাব দিন' })).toBeHidden();

  // The customer sees the offer at once, on any page of the app.
  const offer = page.getByRole('dialog').filter({ hasText: textIn('bn', business.company_name) });
  await expect(offer).toContainText('৯,৫০০');
  // The dialog ignores taps until the customer can have read it.
  await page.waitForTimeout(1000);
  await offer.getByRole('button', { name: 'রাজি' }).click();
  await expect(page).toHaveURL(/checkout/);

  // The house number is corrected on a separate page, which must survive a reload.
  await page.getByRole('button', { name: 'বদলান' }).nth(1).click();
  // The entry may be named as the post's place or as a chosen place. Either one leads to the same
  // form.
  await page.getByRole('button', { name: /^(আপনার পোস্টের জায়গা|যে জায়গা বেছেছেন)/ }).click();
  const house = page.getByRole('textbox', { name: 'বাড়ি নম্বর' });
  await house.fill('৭৭');
  // Nothing has been confirmed yet, so the typed number survives only if the page stores it while
  // it is being written.
  await page.reload();
  await expect(house).toHaveValue('৭৭');
  await page.getByRole('button', { name: 'ঠিকানা বদলান' }).click();
  await expect(page.getByText(/বাড়ি নম্বর: ৭৭/)).toBeVisible();
});

test('who declines the only offer is back at their wishes, and from a notification back leads home', async ({
  page,
  backend,
  startAs,
}) => {
  const { state } = backend;
  const customer = state.accountBy('01711000001');
  // Looks for a bid that can still be declined: pending, on a wish of this customer, and without a
  // booking.
  const offer = state.bids.first(({ post_id, status }) => {
    const post = state.posts.get(post_id);
    return status === 'pending' && post?.customer_user_id === customer?.id && !post?.booking_id;
  });
  if (!offer) throw new Error('Nobody has offered anything');
  // Removes the rival bids on the same post. Declining the one that is left then empties the list,
  // and the app goes back to the wishes.
  for (const { id, post_id } of state.bids.all())
    if (post_id === offer.post_id && id !== offer.id) state.bids.delete(id);

  await isAtHome(page, backend);
  // The parameter marks the page as opened from a notification, so no earlier page of the app lies
  // below it and the back button has to lead home.
  await startAs('customer', '/my-post?fromNotification=fromNotification');
  await page.locator(`a[href*="postId=${offer.post_id}"]`).click();
  await page.getByRole('button', { name: 'ফিরিয়ে দিন' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'ফিরিয়ে দিন' }).click();
  await expect(page).toHaveURL(/\/my-post/);
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(page).toHaveURL(/\/(home.*)?$/);
});

test('a post for a mother’s flat stays there while it is written, and the next booking goes home', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  // Filled before the app starts, so that the cart has one service to book later, beside the post.
  backend.fillCart('customer', 'deep-cleaning');
  await startAs('customer', '/home');
  await page.locator('a[href*="create-post"]').first().click();
  await page.getByRole('textbox').first().fill('রান্নাঘর পরিষ্কার');
  await page.getByRole('button', { name: /বদলান ধানমন্ডি/ }).click();
  await page.getByRole('button', { name: 'যে জায়গা বেছেছেন' }).click();
  await page.getByRole('textbox', { name: 'কোথায় সার্ভিস চান' }).fill('বাসা ৯, রোড ২');
  await page.getByRole('textbox', { name: 'নাম' }).fill('মা');
  await page.getByRole('button', { name: 'ঠিকানা বদলান' }).click();
  // Used twice: right after the change, and at the end to find the same place again.
  const place = page.getByRole('button', { name: /বদলান বাসা ৯/ });
  await expect(place).toBeVisible();

  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await page.locator('a[href*="/services"]').first().click();
  await page.getByRole('link', { name: 'কার্ট: ১' }).click();
  await page.getByRole('button', { name: 'বুকিংয়ে এগিয়ে যান' }).click();
  // The booking must still go to the saved address in ধানমন্ডি. The address on 'রোড ২' belongs to
  // the post alone.
  await expect(page.getByRole('button', { name: /বদলান ধানমন্ডি/ })).toBeVisible();
  // A full load drops what the page had in memory, so the place must come from storage.
  await page.goto('/create-post');
  await expect(place).toBeVisible();
});

test('a post and its place outlast many pages that a menu has opened above them', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await page.setViewportSize({ width: 1300, height: 800 });
  await startAs('customer', '/create-post');
  const text = page.getByRole('textbox', { name: 'কাজটা কেমন?' });
  await text.fill('অফিস পরিষ্কার');
  await page.getByRole('button', { name: /বদলান ধানমন্ডি/ }).click();
  await page.getByRole('button', { name: 'যে জায়গা বেছেছেন' }).click();
  await page.getByRole('textbox', { name: 'বাড়ি নম্বর' }).fill('৭৭');
  await page.getByRole('button', { name: 'ঠিকানা বদলান' }).click();
  await expect(page.getByText(/বাড়ি নম্বর: ৭৭/)).toBeVisible();
  const menu = page.getByRole('navigation');
  // Even numbers open the services and odd ones the categories, so each tap leads to another page
  // and adds a step to the history.
  for (let tap = 0; tap < 22; tap++) {
    await menu.getByRole('link', { name: tap % 2 ? 'ক্যাটাগরি' : 'সার্ভিস', exact: true }).click();
    // Waiting for the address keeps the next tap from overtaking this one, which would leave fewer
    // pages than taps.
    await expect(page).toHaveURL(tap % 2 ? /\/categories/ : /\/services/);
  }
  // As many steps back as there were taps, 22, which ends on the post again.
  for (let tap = 0; tap < 22; tap++) await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(text).toHaveValue('অফিস পরিষ্কার');
  await expect(page.getByText(/বাড়ি নম্বর: ৭৭/)).toBeVisible();
});

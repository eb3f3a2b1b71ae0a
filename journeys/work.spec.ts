/*
 * Plays bookings through with several apps open at once, those of the customer, the provider and
 * the serviceman, each on a page of its own from phoneOf or startAs. They share one backend: a
 * press in one app changes its state, and the other apps are expected to show it without a reload.
 * Some journeys change that state directly to imitate somebody else's work, and tell the apps with
 * bookingChanged only where they should know at once. Final results are read from the same booking
 * objects, which are picked beforehand by their properties.
 */
import type { Page } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { wall } from '../backend/clock';
import { bookingChanged } from '../backend/notify';
import { expect, isAtHome, loginOf, test } from './journey';

/**
 * The exact name keeps a short one such as “নিন” from also finding longer names that contain it.
 * Several equal buttons still raise an error, which is why buttons in dialogs are often searched
 * for inside the dialog.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Ticks a checkbox. Its drawing covers it, so Playwright has to be forced. */
const tick = (page: Page, name: RegExp) => page.getByRole('checkbox', { name }).check({ force: true });

const title = (page: Page, name: string | RegExp) => page.getByRole('heading', { name, exact: true });

/** Finds a text that only screen readers get. */
const said = (page: Page, text: string | RegExp) => page.locator('output.sr-only').filter({ hasText: text });

/** Waits until an app has subscribed to this channel of the socket. */
const hears = (backend: Backend, channel: string) =>
  expect.poll(() => backend.socket.listeners(channel)).toBeGreaterThan(0);

/** Chooses a status in the bar below the booking. */
async function moveOn(phone: Page, status: string) {
  // The name is matched by its beginning, so whatever follows it, such as the current status,
  // doesn't matter. Choosing a status may lead to a question or merely fill in a form, and the
  // caller handles what comes next.
  await phone.getByRole('button', { name: /^বুকিংয়ের অবস্থা/ }).click();
  await phone.getByRole('dialog').getByText(status, { exact: true }).click();
}

test('a booking goes through three phones, and each shows what the others do', async ({
  page: customer,
  backend,
  startAs,
  phoneOf,
}) => {
  const { state } = backend;
  // Finds the business through the account that owns it, because the socket channel is named after
  // the business and not after the user.
  const business = state.businesses.first(
    ({ user_id }) => user_id === state.accountBy(loginOf('provider').phone)?.id,
  );
  const provider = await phoneOf('provider', '/provider-app/?pageIndex=0');
  const serviceman = await phoneOf('serviceman', '/serviceman-app/?pageIndex=0');
  // The provider must be listening before the customer books, as the notice of the new booking is
  // expected without a reload.
  await hears(backend, `private-provider.${business?.id}`);

  await isAtHome(customer, backend, 'banani');
  // Fills the cart in the backend, so the journey begins at the cart instead of choosing a service
  // first.
  backend.fillCart('customer', 'deep-cleaning');
  await startAs('customer', '/cart');
  await tap(customer, 'বুকিংয়ে এগিয়ে যান');
  await tick(customer, /মেনে নিচ্ছি/);
  await tap(customer, 'পেমেন্টে এগিয়ে যান');
  await customer.getByText('কাজ শেষে নগদ').click();
  await tap(customer, 'বুকিং করুন');
  await expect(provider.getByText('নতুন বুকিং এসেছে')).toBeVisible();
  // Just before midnight, the booking would be for tomorrow, and the app would ask before starting it.
  Object.assign(state.bookings.all().at(-1) ?? {}, { service_schedule: wall(Date.now()) });
  await tap(provider, 'দেখুন');
  // The text is for screen readers, so it is checked for being in the page and not for being
  // visible.
  await expect(said(customer, 'বুকিং হয়ে গেছে')).toBeAttached();
  await tap(customer, 'বুকিং দেখুন');
  await expect(title(customer, 'প্রোভাইডার খুঁজছি')).toBeVisible();

  await tap(provider, 'নিন');
  await provider.getByRole('dialog').getByRole('button', { name: 'নিন' }).click();
  await expect(customer.getByText('কনফার্ম').first()).toBeVisible();
  // The pressed button is gone, so the focus moves to the button in its place.
  await expect(provider.locator('footer :focus')).toContainText('শুরু করুন');
  await tap(provider, 'সার্ভিসম্যান ঠিক করুন');
  await provider.getByRole('dialog').getByRole('button', { name: /রফিকুল/ }).click();
  await tap(provider, 'হ্যাঁ');
  await expect(provider.getByRole('button', { name: 'অন্য কাউকে দিন' })).toBeVisible();
  await expect(customer.getByText('রফিকুল ইসলাম').first()).toBeVisible();

  // The booking made above is the newest, hence the last in the list. Its id finds the link on the
  // serviceman's phone.
  const booking = state.bookings.all().at(-1);
  await serviceman.locator(`a[href*="${booking?.id}"]`).first().click();
  await tap(serviceman, 'শুরু করুন');
  await expect(title(customer, 'কাজ চলছে')).toBeVisible();
  await expect(title(provider, 'কাজ চলছে')).toBeVisible();

  await tap(serviceman, 'বাড়তি কাজ যোগ করুন');
  await tap(serviceman, 'নিজে লিখুন');
  await serviceman.getByLabel('কী লাগবে').fill('নতুন কল');
  // The price is typed in Bengali digits and means 350. The quantity is left alone, so the other
  // phones show one piece.
  await serviceman.getByLabel('প্রতিটির দাম').fill('৩৫০');
  await tap(serviceman, 'গ্রাহককে জিজ্ঞেস করুন');
  for (const phone of [customer, provider])
    await expect(phone.getByText('নতুন কল × ১', { exact: true })).toBeVisible();
  // The customer also hears the question, including that its answer is still open.
  await expect(said(customer, /নতুন কল × ১, উত্তর বাকি/)).toBeAttached();
  await tap(customer, 'রাজি নতুন কল × ১');
  await customer.getByRole('dialog').getByRole('button', { name: 'রাজি' }).click();
  // The button below the question is gone too, so the focus moves to what is in its place.
  await expect(customer.locator(':focus')).toContainText('নতুন কল × ১');
  for (const phone of [serviceman, provider])
    await expect(phone.getByText('রাজি', { exact: true })).toBeVisible();

  await moveOn(serviceman, 'শেষ');
  // Starts waiting for the file dialog before the press that opens it. Awaiting it here would
  // block, because the press comes afterwards.
  const chooser = serviceman.waitForEvent('filechooser');
  await tap(serviceman, 'গ্যালারি থেকে নিন');
  await (await chooser).setFiles('public/assets/sample/banner-01.png');
  await tap(serviceman, 'গ্রাহকের কোড চান');
  // The cash has to be mentioned before the code is entered, as the booking is paid after the
  // work.
  await expect(serviceman.getByText(/^আগে নগদ ৳/)).toBeVisible();
  // The code is read from the customer's screen, the way one person would tell it to the other. It
  // proves that both sides see the same booking.
  const code = await customer.getByLabel('আপনার কোড').textContent();
  await serviceman.getByRole('textbox', { name: 'কোড যাচাই' }).fill(code ?? '');
  await tap(serviceman, 'পাঠান');
  for (const phone of [serviceman, customer, provider]) {
    await expect(title(phone, 'কাজ শেষ')).toBeVisible();
    await expect(phone.getByRole('heading', { name: 'কাজ শেষের ছবি', exact: true })).toBeVisible();
  }
});

test('one date of a series is done, and the series counts it', async ({ backend, phoneOf }) => {
  const { state } = backend;
  // The series is a booking with a repeat, and its dates are bookings of their own that point to
  // it through series_id.
  const series = state.bookings.first((one) => one.repeat !== null && one.booking_status === 'ongoing');
  const provider = await phoneOf('provider', `/provider-app/repeat-booking-details?booking_id=${series?.id}`);
  const customer = await phoneOf('customer', `/repeat-booking?booking_id=${series?.id}`);
  // Two of six dates are done at the start. Finishing one more must raise the count to three on
  // both phones that show the series.
  await expect(provider.getByText('৬ দিনের মধ্যে ২ দিন শেষ')).toBeVisible();
  const next = state.bookings.first(
    (one) => one.series_id === series?.id && one.booking_status === 'accepted',
  );
  const serviceman = await phoneOf(
    'serviceman',
    `/serviceman-app/booking-details?sub_booking_id=${next?.id}`,
  );

  // The provider goes from the series to the date by its link, so that the way back at the end
  // returns to the series and its new count.
  await provider.locator(`a[href*="${next?.id}"]`).click();
  await moveOn(provider, 'চলছে');
  await tap(provider, 'বদলান');
  for (const phone of [serviceman, customer]) await expect(title(phone, 'কাজ চলছে')).toBeVisible();
  await moveOn(serviceman, 'শেষ');
  // Skips the photo, which the dialog allows here.
  await tap(serviceman, 'এড়িয়ে যান');
  // No phone shows this date's code to the test, so it is taken from the booking itself.
  await serviceman.getByRole('textbox', { name: 'কোড যাচাই' }).fill(next?.booking_otp ?? '');
  await tap(serviceman, 'পাঠান');
  await expect(title(provider, 'কাজ শেষ')).toBeVisible();
  await tap(provider, 'ফিরে যান');
  for (const phone of [provider, customer])
    await expect(phone.getByText('৬ দিনের মধ্যে ৩ দিন শেষ')).toBeVisible();
});

test('what ends a booking is asked about once, in its menu and in the form that changes it', async ({
  page,
  backend,
  startAs,
}) => {
  // Without code and photo, nothing but the question stands between the press and the end of the
  // booking.
  Object.assign(backend.configuration('provider'), {
    booking_otp_verification: 0,
    service_complete_photo_evidence: 0,
  });
  // Needs an accepted booking with a serviceman and payment in cash, as the question names the
  // amount. Series and their dates are left out.
  const job = backend.state.bookings.first(
    (one) =>
      one.serviceman_id !== null &&
      one.booking_status === 'accepted' &&
      one.payment_method === 'cash_after_service' &&
      !one.series_id &&
      !one.repeat,
  );
  await startAs('provider', `/provider-app/booking-details?booking_id=${job?.id}`);
  await moveOn(page, 'বাতিল');
  await tap(page, 'বদলান');
  await expect(page.getByRole('dialog', { name: 'বুকিংটি বাতিল করবেন?' })).toBeVisible();
  // Declining leaves the status as it was, so the same booking can be used for the next question.
  await tap(page, 'এখন না');
  await moveOn(page, 'শেষ');
  await tap(page, 'বদলান');
  const question = page.getByRole('dialog', { name: 'কাজ কি শেষ?' });
  await expect(question).toContainText(/নগদ ৳[০-৯,.]+ পেয়েছেন বলে ধরা হবে/);
  // Kept for comparison, because the amount in the open question has to change.
  const before = await question.innerText();
  const [line] = job?.lines ?? [];
  if (job && line) {
    // Adds one piece in the backend and announces it, as if somebody else had changed the services
    // while the question was open.
    line.quantity += 1;
    bookingChanged(backend, job);
  }
  // The question shows the new amount.
  await expect(question).not.toHaveText(before, { useInnerText: true });
  await expect(question).toContainText('নগদ');
  await question.getByRole('button', { name: 'না' }).click();
  await tap(page, 'বুকিং বদলান');
  await moveOn(page, 'শেষ');
  await tap(page, 'সেভ করুন');
  await expect(question).toContainText('নগদ');
  // Neither the refusal in the menu nor the open question in the form may have changed the booking
  // yet.
  expect(job?.booking_status).toBe('accepted');
  // This change is not announced, so the form still holds the old services when it is saved. The
  // server's answer then has to reveal the difference.
  if (line) line.quantity = 9;
  await question.getByRole('button', { name: 'শেষ করুন' }).click();
  await expect(page.getByText('এর মধ্যে অন্য কেউ সার্ভিসগুলো বদলেছেন।')).toBeVisible();
  // The second save goes on with the services of the others, and asks its question again. The
  // quantity therefore stays 9 at the end.
  await tap(page, 'সেভ করুন');
  await question.getByRole('button', { name: 'শেষ করুন' }).click();
  await expect(title(page, 'কাজ শেষ')).toBeVisible();
  expect([job?.booking_status, line?.quantity]).toEqual(['completed', 9]);
});

test('a date of a series counts as paid, and is closed to changes, only after a question', async ({
  page,
  backend,
  startAs,
}) => {
  // A date of a series is chosen that is accepted and has a serviceman, since his app opens it.
  const date = backend.state.bookings.first(
    (one) => one.series_id !== null && one.booking_status === 'accepted' && one.serviceman_id !== null,
  );
  await startAs('serviceman', `/serviceman-app/booking-details?sub_booking_id=${date?.id}`);
  await tap(page, 'বুকিং বদলান');
  await page.getByRole('switch', { name: 'পেমেন্ট' }).check({ force: true });
  await tap(page, 'সেভ করুন');
  await tap(page, 'না');
  // After the refusal the booking must still be unpaid, and the form must still hold the switch
  // for the second save.
  expect(date?.is_paid).toBe(0);
  await tap(page, 'সেভ করুন');
  await tap(page, 'হ্যাঁ, পেয়েছি');
  await expect(page.getByText('বুকিং বদলানো হয়েছে')).toBeVisible();
  expect(date?.is_paid).toBe(1);
});

test('who changes services that somebody else has just changed goes on with theirs', async ({
  backend,
  phoneOf,
}) => {
  const job = backend.state.bookings.first(
    (one) => one.serviceman_id !== null && one.booking_status === 'accepted' && !one.series_id && !one.repeat,
  );
  const owner = await phoneOf('provider', `/provider-app/booking-details?booking_id=${job?.id}`);
  const serviceman = await phoneOf('serviceman', `/serviceman-app/booking-details?booking_id=${job?.id}`);
  // The starting quantity is kept because both people raise the same line from it.
  const before = job?.lines[0]?.quantity ?? 0;
  const more = /: বাড়ান$/;
  for (const phone of [owner, serviceman]) {
    await tap(phone, 'বুকিং বদলান');
    await phone.getByRole('button', { name: more }).first().click();
  }
  // The owner presses once more, so the two forms differ: from a quantity of 1, the owner's shows
  // 3 and the serviceman's 2.
  await owner.getByRole('button', { name: more }).first().click();
  // Inside the form the status is merely prepared. It reaches the booking with the serviceman's
  // save further down.
  await moveOn(serviceman, 'চলছে');
  await tap(owner, 'সেভ করুন');
  // The owner's save reaches the open form of the serviceman, who is told that the services are no
  // longer those he started from.
  await expect(serviceman.getByText('এর মধ্যে অন্য কেউ সার্ভিসগুলো বদলেছেন।')).toBeVisible();
  await expect(owner.getByText('বুকিং বদলানো হয়েছে')).toBeVisible();
  // The owner picks the cancellation before the work starts. The serviceman's save then overtakes
  // it, and the owner has to learn that it is no longer possible.
  await moveOn(owner, 'বাতিল');
  await tap(serviceman, 'সেভ করুন');
  await expect(serviceman.getByText('কাজ শুরু হয়েছে')).toBeVisible();
  await expect(owner.getByText('কাজ শুরু হয়ে গেছে, এখন আর বাতিল করা যাবে না।')).toBeVisible();
  const [line] = job?.lines ?? [];
  // The owner's services and the serviceman's status both survive: from 1, the quantity is 3 and
  // the status “ongoing”. The serviceman's own 2 was dropped.
  expect([job?.booking_status, line?.quantity]).toEqual(['ongoing', before + 2]);

  // The phone ends the serviceman's app before he has saved his changes.
  await expect(async () => {
    await serviceman.getByRole('button', { name: more }).first().click();
    // The button to undo shows that the form holds an unsaved change. If the press came too early,
    // toPass repeats it.
    await expect(serviceman.getByRole('button', { name: 'আগের মতো করুন' })).toBeVisible({ timeout: 2000 });
  }).toPass();
  // The services change behind the unsaved form, without a notice to the apps.
  if (line) line.quantity = 9;
  // The reload must bring back the unsaved changes together with the services they were based on.
  // Otherwise the save would overwrite the 9 unnoticed.
  await serviceman.reload();
  await tap(serviceman, 'সেভ করুন');
  await expect(serviceman.getByText('এর মধ্যে অন্য কেউ সার্ভিসগুলো বদলেছেন।')).toBeVisible();
  expect(line?.quantity).toBe(9);
});

test('forms that a link opens wait for the settings that they depend on', async ({ backend, phoneOf }) => {
  const job = backend.state.bookings.first(
    (one) => one.serviceman_id !== null && one.booking_status === 'accepted' && !one.series_id && !one.repeat,
  );
  // Delays the settings by a second and a half before the apps open, so that each form is
  // requested while they are still on their way.
  backend.always('/api/v1/provider/config', { delay: 1500 });
  const booking = await phoneOf('provider', `/provider-app/edit-booking?kind=regular&id=${job?.id}`);
  const business = await phoneOf('provider', '/provider-app/business-settings');
  // The link opens the form directly, with no earlier page that could have loaded the settings. It
  // must appear once they arrive instead of giving up.
  await expect(booking.getByRole('button', { name: 'সেভ করুন' })).toBeVisible();
  await expect(business.getByLabel('কত বছর ধরে কাজ করছেন')).toBeVisible();
});

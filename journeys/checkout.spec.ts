/*
 * Takes carts through checkout and payment, and compares what the page says with the bookings in
 * the backend. A table of payment methods is run in two window sizes, and the tests after it cover
 * what can go wrong or change on the way: coupons, addresses, failed or abandoned payments, lost
 * connections and reminders. Most begin by putting a cart or a booking into the backend before the
 * app opens, then work through the page. The helper that lists new bookings has to be set up
 * before the one under test is made.
 */
import type { Page } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { bookingChanged } from '../backend/notify';
import { expect, isAtHome, test, unpaidIn } from './journey';

/**
 * Several button names contain others: "টাকা দিন" is also part of "টাকা দিন · Pay". Without the
 * exact match, such a lookup could find the wrong button or more than one.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/** Ticks a checkbox. Its drawing covers it, so Playwright has to be forced. */
const tick = (page: Page, name: RegExp) => page.getByRole('checkbox', { name }).check({ force: true });

/** Goes from the cart to the payment methods. */
async function goToPayment(page: Page) {
  // Needs an open cart that can be booked and whose address and contact are complete, because it
  // fills in nothing but the consent. It returns once the payment methods are visible, so callers
  // can choose one right away.
  await tap(page, 'বুকিংয়ে এগিয়ে যান');
  await tick(page, /মেনে নিচ্ছি/);
  await tap(page, 'পেমেন্টে এগিয়ে যান');
  await expect(page.getByText('কীভাবে টাকা দেবেন?')).toBeVisible();
}

/** Returns a function that lists the bookings made since this call. */
const madeIn = ({ state }: Backend) => {
  // Remembers how many bookings there are now and later skips that many. With 5 at the start and 6
  // afterwards, the result is the one at index 5. This relies on new bookings being added at the
  // end.
  const seen = state.bookings.all().length;
  return () => state.bookings.all().slice(seen);
};

const booked = (page: Page) => expect(page.getByRole('heading', { name: /বুকিং হয়ে গেছে/ })).toBeVisible();

/**
 * The keys become part of the test titles, and the values set the size of the window.
 */
const windows = { phone: { width: 390, height: 844 }, 'wide window': { width: 1300, height: 900 } };

/**
 * One row of the table below: how to pay, and what the stored booking must then contain.
 */
interface Way {
  /** Balance of the wallet before the payment. */
  wallet?: number;
  /**
   * Starts at the choice of payment methods and ends with the last action of the customer. The
   * shared test waits for the confirmation itself.
   */
  pay: (page: Page) => Promise<unknown>;
  booking: Record<string, unknown>;
}

/**
 * Each key completes the title "a cart is paid …".
 */
const ways: Record<string, Way> = {
  'in cash': {
    async pay(page) {
      await page.getByText('কাজ শেষে নগদ').click();
      await tap(page, 'বুকিং করুন');
    },
    booking: { payment_method: 'cash_after_service', is_paid: 0 },
  },
  'from the wallet': {
    wallet: 50_000,
    async pay(page) {
      // The balance covers the whole price, so no second method has to be chosen.
      await tap(page, 'ব্যবহার করুন ওয়ালেট থেকে দিন');
      await tap(page, 'বুকিং করুন');
    },
    booking: { payment_method: 'wallet_payment', is_paid: 1 },
  },
  'partly from the wallet': {
    wallet: 100,
    async pay(page) {
      // With ৳100 the wallet pays only a part, so another method has to cover the rest. The
      // booking then carries the name of that other method, and the wallet appears among its
      // partial payments.
      await tap(page, 'ব্যবহার করুন ওয়ালেট থেকে দিন');
      const said = page.getByRole('status').filter({ hasText: '৳১০০ ওয়ালেট থেকে যাবে' });
      // The announcement confirms that the wallet has been taken into account before the second
      // method is chosen.
      await expect(said).toBeAttached();
      await page.getByText('কাজ শেষে নগদ').click();
      await tap(page, 'বুকিং করুন');
    },
    booking: {
      payment_method: 'cash_after_service',
      partial_payments: [expect.objectContaining({ paid_with: 'wallet', paid_amount: 100 })],
    },
  },
  online: {
    async pay(page) {
      await page.getByText('বিকাশ', { exact: true }).click();
      await tap(page, 'বুকিং করুন');
      // This button belongs to the payment page that opens after the booking button. Cash and
      // wallet payments don't go through it.
      await page.getByRole('button', { name: 'টাকা দিন · Pay' }).click();
    },
    booking: { payment_method: 'bkash', is_paid: 1 },
  },
  'outside the app': {
    async pay(page) {
      await page.getByText('ব্যাংক বা মোবাইলে নিজে পাঠিয়ে').click();
      await tap(page, 'বুকিং করুন');
      await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill('01711000001');
      // The transaction number is still empty at this first tap, so it must not finish the
      // payment. The form has to remain, or the next line would find no field to fill.
      await tap(page, 'টাকা পাঠিয়েছি');
      await page.getByLabel('ট্রানজেকশন নম্বর').fill('TRX1');
      await tap(page, 'টাকা পাঠিয়েছি');
    },
    booking: {
      payment_method: 'offline_payment',
      offline_payment: [
        { key: 'যে নম্বর থেকে পাঠিয়েছেন', value: '01711000001' },
        { key: 'ট্রানজেকশন নম্বর', value: 'TRX1' },
      ],
    },
  },
};

// Two window sizes and five ways to pay make ten tests.
for (const [window, viewport] of Object.entries(windows)) {
  test.describe(`on a ${window}`, () => {
    // Inside the group, so that the size holds for its tests and not for the rest.
    test.use({ viewport });
    for (const [name, { wallet = 0, pay, booking }] of Object.entries(ways)) {
      test(`a cart is paid ${name}`, async ({ page, backend, startAs }) => {
        await isAtHome(page, backend);
        backend.fillCart('customer', 'deep-cleaning');
        // Written for every way to pay, with 0 where the row names no balance, so that money
        // already in the wallet can't change the result.
        Object.assign(backend.state.accountBy('01711000001') ?? {}, { wallet_balance: wallet });
        const made = madeIn(backend);
        await startAs('customer', '/cart');
        await goToPayment(page);
        await pay(page);
        await booked(page);
        // Comparing with a list of one also fails if the cart was booked twice.
        expect(made()).toEqual([expect.objectContaining(booking)]);
      });
    }
  });
}

test('a coupon that makes a cart too small to be booked is taken off there', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  backend.fillCart('customer', 'fan-repair');
  const coupon = backend.state.coupons.first(({ coupon_code }) => coupon_code === 'SHUVO10');
  // Puts the coupon straight on the carts, which skips entering it in the app.
  for (const cart of backend.state.carts.values()) cart.coupon_id = coupon?.id ?? null;
  // The cart costs ৳315, and ৳280 with the coupon.
  const settings = backend.configuration('customer');
  // At 316 the cart is too small even without the coupon, since it costs 315. Taking the coupon
  // off wouldn't help, so no button for that may appear.
  settings.min_booking_amount = 316;
  await startAs('customer', '/cart');
  const goOn = () => tap(page, 'বুকিংয়ে এগিয়ে যান');
  const remove = page.getByRole('button', { name: 'কুপন সরান' });
  await goOn();
  await expect(page.getByRole('status').filter({ hasText: 'অন্তত ৳৩১৬' })).toBeVisible();
  await expect(remove).toHaveCount(0);
  // Now ৳280 with the coupon is too little, but ৳315 without it is just enough. The app therefore
  // offers to remove it, and going on must work afterwards.
  settings.min_booking_amount = 315;
  // The limit was changed in the backend, so the page has to load its settings again.
  await page.reload();
  await goOn();
  await remove.click();
  await expect(page.getByText('৳৩১৫').last()).toBeVisible();
  await goOn();
  await expect(page.getByRole('checkbox', { name: /মেনে নিচ্ছি/ })).toBeAttached();
});

test('whoever has only named an area is asked for the house once, and it goes out with the booking', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend, 'banani');
  const { addresses } = backend.state;
  const entry = addresses.first(({ lat }) => lat === '23.7937');
  // Leaves an address with a position but without street and house, as if only the area had been
  // named.
  Object.assign(entry ?? {}, { street: null, house: null });
  backend.fillCart('customer', 'deep-cleaning');
  const made = madeIn(backend);
  await startAs('customer', '/cart');
  await tap(page, 'বুকিংয়ে এগিয়ে যান');
  await expect(page.getByRole('button', { name: /বদলান সড়ক ১১/ })).toBeVisible();
  // Changes who is to be called for this booking. The saved address must keep its own number,
  // which is checked at the end.
  await page.getByRole('button', { name: /বদলান.*1711/ }).click();
  const contact = page.getByRole('dialog');
  await contact.getByLabel('নাম').fill('মা');
  await contact.getByLabel('ফোন নম্বর').fill('01911000009');
  await contact.getByRole('button', { name: 'সেভ করুন' }).click();
  await tick(page, /মেনে নিচ্ছি/);
  await tap(page, 'পেমেন্টে এগিয়ে যান');
  // This question comes only on the way to the payment, when the house number is really needed.
  const question = page.getByRole('dialog', { name: 'কোন বাসায় আসব?' });
  await question.getByLabel('বাড়ি নম্বর').fill('১২/ক');
  await question.getByRole('button', { name: 'এগিয়ে যান' }).click();
  await page.getByText('কাজ শেষে নগদ').click();
  // Going back shows the house number in the address. The next tap then has to lead straight on to
  // the payment, without the question appearing a second time.
  await page.goBack();
  await expect(page.getByText('বাড়ি নম্বর: ১২/ক')).toBeVisible();
  await tap(page, 'পেমেন্টে এগিয়ে যান');
  await tap(page, 'বুকিং করুন');
  await booked(page);
  const address = expect.objectContaining({ house: '১২/ক', contact_person_name: 'মা' }) as unknown;
  expect(made()).toEqual([expect.objectContaining({ address })]);
  const now = addresses.get(entry?.id ?? 0);
  // The house is saved for next time, but the phone number is still the customer's own: the other
  // contact went only into the booking.
  expect(now).toMatchObject({ house: '১২/ক', contact_person_number: '+8801711000001' });

  // Without a house number in the address, the app asks for it again.
  Object.assign(now ?? {}, { house: null });
  backend.fillCart('customer', 'deep-cleaning');
  await page.goto('/cart');
  await tap(page, 'বুকিংয়ে এগিয়ে যান');
  await expect(page.getByRole('button', { name: /বদলান সড়ক ১১/ })).toBeVisible();
  await expect(page.getByText('বাড়ি নম্বর')).toBeHidden();
  await tick(page, /মেনে নিচ্ছি/);
  await tap(page, 'পেমেন্টে এগিয়ে যান');
  // A locator searches anew whenever it is used, so the one from the first booking also finds the
  // new dialog.
  await expect(question).toBeVisible();
});

test('another address written for one booking leaves home alone, and its pencil corrects home', async ({
  page,
  backend,
  startAs,
}) => {
  await startAs('customer', '/access-location');
  await page.getByText('সড়ক ১১, বনানী').click();
  await expect(page).toHaveURL(/home/);
  backend.fillCart('customer', 'deep-cleaning');
  await page.goto('/checkout');
  await page.getByRole('button', { name: /বদলান সড়ক ১১/ }).click();
  // Opens the address that is chosen now. What is written there must apply to this booking and
  // leave the saved home unchanged.
  await page.getByRole('button', { name: 'যে জায়গা বেছেছেন' }).click();
  await page.getByRole('textbox', { name: 'কোথায় সার্ভিস চান' }).fill('মায়ের বাসা, বনানী');
  await tap(page, 'ঠিকানা বদলান');
  await page.getByRole('button', { name: /বদলান মায়ের বাসা/ }).click();
  // Home still has to be offered with its old text, next to the address that was just written.
  const home = page.getByRole('dialog').getByRole('button', { name: /^বাসা সড়ক ১১, বনানী/ });
  await expect(home).toBeVisible();
  // Unlike the change above, the pencil edits the saved address itself.
  await page.getByRole('button', { name: 'ঠিকানা বদলান: বাসা' }).click();
  await page.getByRole('textbox', { name: 'তলা' }).fill('৯');
  await tap(page, 'ঠিকানা বদলান');
  await expect(page.getByText(/তলা: ৯/)).toBeVisible();
  // Loading another page in between makes sure that the floor comes back from storage and isn't
  // just left over on the open page.
  await page.goto('/address');
  await page.goto('/checkout');
  await expect(page.getByText(/তলা: ৯/)).toBeVisible();
});

test('a calendar stays under the finger while days are chosen in it', async ({ page, backend, startAs }) => {
  await isAtHome(page, backend);
  backend.fillCart('customer', 'deep-cleaning');
  await startAs('customer', '/checkout');
  await page.getByText('বারবার', { exact: true }).click();
  await page.getByText('নিজের মতো', { exact: true }).click();
  await page.getByRole('button', { name: 'দিন ও সময় বেছে নিন' }).click();
  // Only days that can be chosen count here, so the positions don't depend on how many days are
  // disabled.
  const days = page.getByRole('dialog').locator('table button:enabled');
  await days.nth(1).click();
  // Measured once the first day is chosen. The list of chosen days grows from one to three after
  // that, and it must not push the calendar away, or the next tap would hit another day.
  const place = await days.last().boundingBox();
  for (const next of [2, 3]) await days.nth(next).click();
  await expect(page.getByRole('dialog').getByRole('listitem')).toHaveCount(3);
  expect(await days.last().boundingBox()).toEqual(place);
});

test('a payment that fails, or that is left, keeps the cart and what was chosen', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  backend.fillCart('customer', 'deep-cleaning');
  const made = madeIn(backend);
  await startAs('customer', '/cart');
  await goToPayment(page);
  await page.getByText('বিকাশ', { exact: true }).click();
  await tap(page, 'বুকিং করুন');
  await page.getByRole('button', { name: /Let it fail/ }).click();
  // Limited to the main part of the page, so that the same words in a message elsewhere don't
  // satisfy the check.
  await expect(page.getByRole('main').getByText('টাকা দেওয়া হয়নি, তাই বুকিংও হয়নি')).toBeVisible();
  await tap(page, 'আবার চেষ্টা করুন');
  await expect(page.getByRole('radio', { name: 'বিকাশ' })).toBeChecked();

  await tap(page, 'বুকিং করুন');
  // Waits for the payment page, because going back too early would leave a different page.
  await expect(page.getByRole('button', { name: /Cancel/ })).toBeVisible();
  await page.goBack();
  const question = page.getByRole('dialog', { name: 'পেমেন্ট শেষ হয়নি' });
  await question.getByRole('button', { name: 'আবার চেষ্টা করুন' }).click();
  await expect(page.getByRole('radio', { name: 'বিকাশ' })).toBeChecked();
  // Neither the failed nor the abandoned payment may have made a booking. The cart is still there,
  // so paying in cash then makes exactly one.
  expect(made()).toEqual([]);
  await page.getByText('কাজ শেষে নগদ').click();
  await tap(page, 'বুকিং করুন');
  await booked(page);
  expect(made()).toHaveLength(1);
});

test('who pays in a tab whose files a new release took away begins anew there, and then pays', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  backend.fillCart('customer', 'deep-cleaning');
  await startAs('customer', '/cart');
  await goToPayment(page);
  await page.getByText('বিকাশ', { exact: true }).click();
  // By then, the app has loaded everything that it loads by itself.
  await page.waitForTimeout(2000);
  const files = /assets.*js/;
  // Every script file requested from now on fails, as if the server no longer had it. Files that
  // are already loaded keep working, so the page stays usable until it needs another one.
  await page.route(files, (route) => route.abort());
  await tap(page, 'বুকিং করুন');
  await expect(page.getByText('সার্ভারের সঙ্গে সংযোগ হচ্ছে না')).toBeVisible();

  // The start page now answers with different content, and the script files become available again
  // at the same moment. The next tap has to notice this and load the page anew.
  await page.route('/', async (route) => {
    await page.unroute(files);
    await route.fulfill({ body: 'The next release' });
  });
  // Listens for the load before tapping, since it could otherwise be over before the wait begins.
  await Promise.all([page.waitForEvent('load'), tap(page, 'বুকিং করুন')]);
  // The payment method isn't chosen again here, so it must have survived the reload.
  await tap(page, 'বুকিং করুন');
  await page.getByRole('button', { name: 'টাকা দিন · Pay' }).click();
  await booked(page);
});

test('who paid while the line was away hears of the booking once it is back', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  backend.fillCart('customer', 'deep-cleaning');
  await startAs('customer', '/cart');
  await goToPayment(page);
  await page.getByText('বিকাশ', { exact: true }).click();
  await tap(page, 'বুকিং করুন');
  const asked = ['/api/v1/digital-payment-booking-response', '/api/v1/customer/cart/list'];
  // Both ways of finding out about the booking fail until they are set back below, while the
  // payment itself still goes through. The page can then say only that the result isn't known yet.
  for (const path of asked) backend.always(path, { fail: true });
  await page.getByRole('button', { name: 'টাকা দিন · Pay' }).click();
  await expect(page.getByText('বুকিং হয়েছে কি না এখনো জানা যায়নি')).toBeVisible();
  for (const path of asked) backend.always(path, null);
  // Nothing is tapped after the connection returns, so the page has to ask again by itself.
  await booked(page);
});

test('a payment page that was left and is opened again still counts', async ({ page, backend, startAs }) => {
  const account = backend.state.accountBy('01711000001');
  // A copy of the number, as the account object itself changes with the payment.
  const before = account?.wallet_balance ?? 0;
  await startAs('customer', '/my-wallet');
  await tap(page, 'টাকা যোগ করুন');
  const sheet = page.getByRole('dialog');
  // The amount is typed in Bengali digits and has to arrive as 50.
  await sheet.getByRole('textbox').fill('৫০');
  await sheet.getByText('বিকাশ', { exact: true }).click();
  await sheet.getByRole('button', { name: 'টাকা যোগ করুন' }).click();
  const pay = page.getByRole('button', { name: 'টাকা দিন · Pay' });
  await expect(pay).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog', { name: 'পেমেন্ট শেষ হয়নি' })).toBeVisible();
  // Returns to the payment page that was left with the back button. Paying there must still count,
  // and the wallet must grow by 50 just once.
  await page.goForward();
  await pay.click();
  await expect(page.getByText('টাকা ওয়ালেটে যোগ হয়েছে')).toBeVisible();
  expect(account?.wallet_balance).toBe(before + 50);
});

test('a guest books, pays online, and has an account afterwards', async ({ page, backend }) => {
  // Nobody is signed in here, so the cart and the contact belong to a guest until the booking
  // creates the account.
  await isAtHome(page, backend);
  await page.goto('/services');
  const card = page.getByRole('article').filter({ hasText: 'পুরো বাসা ডিপ ক্লিনিং' });
  await card.getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: /বাড়ান/ }).first().click();
  await sheet.getByRole('button', { name: 'কার্টে যোগ করুন' }).click();
  await page.getByRole('link', { name: 'কার্ট: ১' }).click();
  await tap(page, 'বুকিংয়ে এগিয়ে যান');

  await page.getByRole('button', { name: 'যোগ করুন' }).click();
  await page.getByLabel('নাম').fill('নতুন মানুষ');
  await page.getByLabel('ফোন নম্বর').fill('01799000123');
  await tap(page, 'সেভ করুন');
  await tick(page, /অ্যাকাউন্টও খুলে দিন/);
  await page.getByLabel('পাসওয়ার্ড *', { exact: true }).fill('longenough');
  await page.getByLabel('পাসওয়ার্ডটি আবার লিখুন').fill('longenough');
  // After a reload, all fields except the password still have their text.
  await page.reload();
  await expect(page.getByText('নতুন মানুষ')).toBeVisible();
  await tick(page, /মেনে নিচ্ছি/);
  await tap(page, 'পেমেন্টে এগিয়ে যান');
  // Entered again because the reload has cleared both password fields.
  await page.getByLabel('পাসওয়ার্ড *', { exact: true }).fill('longenough');
  await page.getByLabel('পাসওয়ার্ডটি আবার লিখুন').fill('longenough');
  // A second Enter must not place the order.
  await page.getByRole('button', { name: 'পেমেন্টে এগিয়ে যান' }).press('Enter');
  // With the focus on the heading, another Enter has no button to press.
  await expect(page.getByRole('heading', { name: 'পেমেন্ট', exact: true })).toBeFocused();
  await page.getByText('বিকাশ', { exact: true }).click();
  await tap(page, 'বুকিং করুন');
  await page.getByRole('button', { name: 'টাকা দিন · Pay' }).click();
  await booked(page);
  // The token may arrive a little after the confirmation, hence the polling. The pattern asks for
  // a quoted text with something in it, so an empty one doesn't pass.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('morvane_token'))).toMatch(/^".+"$/);
  // The number was typed as 01799000123 and is stored with the country code in front.
  expect(backend.state.accountBy('+8801799000123')).toMatchObject({ first_name: 'নতুন মানুষ' });
  expect(page.url()).not.toContain('token');
});

test('home reminds once of a booking that was never paid, and another way to pay is quick', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer');
  // A note about some other booking is already stored, and it must not keep the reminder for this
  // one from appearing. The inner quotes make the value valid JSON.
  await page.evaluate(() => localStorage.setItem('last_incomplete_offline_booking_id', '"another"'));
  const payNow = 'টাকা দিন, বা পাঠিয়ে থাকলে জানান';
  // The reminder opens by itself, so it ignores a tap in the first moment: that was for the page below.
  await page.addInitScript((name) => {
    new MutationObserver((_, observer) => {
      const button = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === name);
      if (!button) return;
      // Stops observing before the click, so that the changes it causes don't lead to another one.
      // The script runs again with each load and then clicks once more.
      observer.disconnect();
      button.click();
    }).observe(document, { childList: true, subtree: true });
  }, payNow);
  // The script above works only from the next load on.
  await page.reload();
  const unpaid = unpaidIn(backend);
  const reminder = page.getByRole('dialog', { name: 'একটি বুকিংয়ের টাকা বাকি' });
  await reminder.waitFor();
  // As if the phone had ended the app before the customer could answer.
  await page.reload();
  await reminder.waitFor();
  // By now the reminder is past the moment in which it ignores taps, so the next click has to
  // count.
  await page.waitForTimeout(1000);
  await reminder.getByRole('button', { name: payNow }).click();
  await page.getByText('বিকাশ', { exact: true }).click();
  await tap(page, 'টাকা দিন');
  await page.getByRole('button', { name: 'টাকা দিন · Pay' }).click();
  await expect(page.getByText('টাকা পেয়ে গেছি, ধন্যবাদ!')).toBeVisible();
  expect(unpaid).toMatchObject({ is_paid: 1, payment_method: 'bkash' });
  await page.reload();
  // Waits for the home page first, because a page that is still loading has no reminder either and
  // the check below would pass too early.
  await expect(page.getByRole('heading', { name: /কী ধরনের কাজ/ })).toBeVisible();
  await expect(reminder).toHaveCount(0);
});

test('while money is sent in another app its page follows the booking', async ({
  page,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  const unpaid = unpaidIn(backend);
  const [line] = unpaid?.lines ?? [];
  if (!unpaid || !line) throw new Error('Nothing is to be paid');
  const sent = () => page.getByRole('button', { name: 'টাকা পাঠিয়েছি' }).click();
  await startAs('customer', `/offline-payment?page=checkout&id=${unpaid.id}`);
  await page.getByLabel('যে নম্বর থেকে পাঠিয়েছেন').fill('01711000001');
  await page.getByLabel('ট্রানজেকশন নম্বর').fill('TRX1');
  // Raises the price in the backend after the page has shown the old one. The first attempt must
  // be stopped with the new price, and nothing may be recorded for it.
  line.quantity += 1;
  await sent();
  await expect(page.getByText('দাম বদলে গেছে। নতুন দাম দেখে আবার চাপুন।')).toBeVisible();
  await expect(page.getByRole('paragraph').filter({ hasText: /আগে ছিল ৳/ })).toBeVisible();
  expect(unpaid.offline_payment).toBeNull();

  // Cancels the booking while its page is open, and the event has to bring up the warning without
  // a reload.
  unpaid.booking_status = 'canceled';
  bookingChanged(backend, unpaid);
  await expect(page.getByText(/টাকা পাঠাবেন না/)).toBeVisible();
  await sent();
  await expect(page.getByRole('heading', { name: /কী ধরনের কাজ/ })).toBeVisible();
  // The money may already have been sent when the warning came, so the transaction number is still
  // recorded for the canceled booking.
  expect(unpaid.offline_payment).toContainEqual({ key: 'ট্রানজেকশন নম্বর', value: 'TRX1' });
});

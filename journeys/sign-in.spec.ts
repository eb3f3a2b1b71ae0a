/*
 * Drives signing in, signing up and resetting a password through a real page with Playwright,
 * while the test holds the backend that answers it. Most journeys seed the browser's storage
 * through openAsGuest, act by visible labels and button names, and read one-time codes straight
 * from backend.codes. Settings, held answers and refusals are arranged before the step that
 * depends on them, since the page reads the same backend. Results are checked in the URL, in the
 * texts on the page and, where the server must have changed, in backend.state.
 */
import type { Page } from '@playwright/test';

import type { Backend } from '../backend/backend';
import { expect, loginOf, test } from './journey';

/**
 * The name must match in full, because Playwright otherwise accepts a part of it: “সাইন ইন” is
 * also found inside the longer name of the button that signs in with a code.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/**
 * Labels match by part, so “পাসওয়ার্ড” also finds the field that repeats the password. Taking the
 * first visible match picks the earlier one in the page and avoids Playwright's error for several
 * matches. Hidden fields are passed over.
 */
const field = (page: Page, name: string) => page.getByLabel(name).and(page.locator(':visible')).first();

/** Opens a URL as a guest who has already chosen a place. */
async function openAsGuest({ page, backend }: { page: Page; backend: Backend }, address: string) {
  // The zone is the first one that the backend knows. Without any zone the id is undefined, and
  // JSON.stringify leaves the key out.
  const place = {
    address: 'ধানমন্ডি, ঢাকা',
    lat: '23.7461',
    lon: '90.3742',
    zone_id: backend.state.zones.all()[0]?.id,
  };
  // An init script runs before the page's own scripts, so the app finds the place and the language
  // already at its first start. It must be added before goto, and it runs again on each later load
  // in this page.
  await page.addInitScript((saved) => {
    // The language entry doubles as the mark that storage has been filled. Later loads stop here
    // and keep whatever the app has stored or changed since.
    if (localStorage.getItem('initial-language')) return;
    localStorage.setItem('initial-language', 'false');
    // The argument is already JSON text, so this encodes it a second time: storage holds a quoted
    // string that contains the object, not the object itself.
    localStorage.setItem('corben_user_address', JSON.stringify(saved));
  }, JSON.stringify(place));
  await page.goto(address);
}

/**
 * Types the code key by key and confirms it. The code is looked up by the caller before anything
 * is typed, so it must have been issued by then. If there is none, “none” is typed, and the
 * journey stops at its next expectation.
 */
const enterCode = async (page: Page, code: string | undefined) => {
  await field(page, 'কোড যাচাই').pressSequentially(code ?? 'none');
  await button(page, 'যাচাই করুন').click();
};

test('a guest signs in with a password on the way to a page, and gets there', async ({ page, backend }) => {
  const { phone, password } = loginOf('customer');
  await openAsGuest({ page, backend }, '/booking-list?isFromMenu=true&initialTab=2');
  // The guest first sees a page that explains why an account is needed. The address that was asked
  // for has to survive this page and the sign-in form.
  await expect(page.getByText('“আমার বুকিং” ব্যবহার করতে')).toBeVisible();
  await button(page, 'সাইন ইন').click();
  await field(page, 'ইমেইল বা ফোন নম্বর').fill(phone);
  await field(page, 'পাসওয়ার্ড').fill(password);
  await page.getByText('আমাকে মনে রাখুন').click();
  await button(page, 'সাইন ইন').click();
  // The pattern runs to the end of the URL, so both query parameters must come through the sign-in
  // unchanged.
  await expect(page).toHaveURL(/\/booking-list\?isFromMenu=true&initialTab=2$/);
  // The whole storage is turned into one text, so the password would be noticed under whatever key
  // it was kept.
  const stored = await page.evaluate(() => JSON.stringify(localStorage));
  expect(stored).toContain('+8801711000001');
  expect(stored).not.toContain(password);

  // Removing just the token ends the session but leaves the remembered number in place. Clearing
  // all of storage would also make the init script fill it again.
  await page.evaluate(() => localStorage.removeItem('morvane_token'));
  await page.goto('/sign-in');
  // The remembered number comes back without its country code: +8801711000001 is shown as
  // 1711000001.
  await expect(field(page, 'ইমেইল বা ফোন নম্বর')).toHaveValue('1711000001');
});

test('a guest who taps a tab for customers signs in and finds that tab', async ({ page, backend }) => {
  const { phone, password } = loginOf('customer');
  await openAsGuest({ page, backend }, '/home');
  await button(page, 'বুকিং').click();
  await button(page, 'সাইন ইন').click();
  await field(page, 'ইমেইল বা ফোন নম্বর').fill(phone);
  await field(page, 'পাসওয়ার্ড').fill(password);
  await button(page, 'সাইন ইন').click();
  // The tab that was tapped before the sign-in must be the current one afterwards, which a mere
  // return to the home page would not show.
  await expect(button(page, 'বুকিং')).toHaveAttribute('aria-current', 'page');
});

test('who signs in on the way to a post needn’t say whom to call', async ({ page, backend }) => {
  const { phone, password } = loginOf('customer');
  await openAsGuest({ page, backend }, '/create-post');
  await button(page, 'সাইন ইন').click();
  await field(page, 'ইমেইল বা ফোন নম্বর').fill(phone);
  await field(page, 'পাসওয়ার্ড').fill(password);
  await button(page, 'সাইন ইন').click();
  // The number comes from the account, as nobody typed it into the post. It is shown in groups:
  // +8801711000001 reads +880 1711-000001.
  await expect(page.getByText('+880 1711-000001')).toBeVisible();
});

test('a new customer signs up with a code though each answer gets lost once', async ({ page, backend }) => {
  const phone = '+8801819000111';
  /** Lets the next request to this path reach the server, but loses the response. */
  const lose = (path: string) =>
    page.route(path, async (route) => (await route.fetch(), route.abort()), { times: 1 });
  await openAsGuest({ page, backend }, '/sign-in');
  await button(page, 'কোড দিয়ে সাইন ইন করুন বা অ্যাকাউন্ট খুলুন').click();
  await field(page, 'ফোন নম্বর').fill(phone);
  await button(page, 'কোড পাঠান').click();
  // The loss is set up before the code is entered, or the request could slip past it. It applies
  // once, so the next try gets its response.
  await lose('**/login-otp-verify');
  await enterCode(page, backend.codes.get(phone));
  await expect(page.getByText('সার্ভারের সঙ্গে সংযোগ হচ্ছে না')).toBeVisible();
  // The server has already handled the first try, whose answer never arrived. Sending the same
  // code again therefore ends in a new code, which the next step reads from the backend.
  await button(page, 'যাচাই করুন').click();
  await expect(page.getByText('নতুন কোড পাঠানো হয়েছে')).toBeVisible();
  await enterCode(page, backend.codes.get(phone));
  await field(page, 'নামের প্রথম অংশ').fill('মিতু');
  await field(page, 'নামের শেষ অংশ').fill('আক্তার');
  await field(page, 'ইমেইল ঠিকানা').fill('mitu@example.com');
  await page.getByText('ফ্ল্যাট').click();
  // Now the registration itself reaches the server and its answer is lost, so the account may
  // exist while the page still shows the form.
  await lose('**/registration-with-otp');
  await button(page, 'হয়ে গেছে').click();
  await expect(page.getByText('সার্ভারের সঙ্গে সংযোগ হচ্ছে না')).toBeVisible();
  // The current code is kept for comparison. The second press leads to another code for the same
  // phone, and the poll waits for it, since entering the old one too early would fail.
  const used = backend.codes.get(phone);
  await button(page, 'হয়ে গেছে').click();
  await expect.poll(() => backend.codes.get(phone)).not.toBe(used);
  await enterCode(page, backend.codes.get(phone));
  await expect(page).toHaveURL(/\/home/);
});

test('a new customer proves a phone with a code, and completes the account', async ({ page, backend }) => {
  await openAsGuest({ page, backend }, '/sign-in');
  await button(page, 'কোড দিয়ে সাইন ইন করুন বা অ্যাকাউন্ট খুলুন').click();
  // The number is typed in its local form, 01819000111, while the backend files the code under
  // +8801819000111.
  await field(page, 'ফোন নম্বর').fill('01819000111');
  await button(page, 'কোড পাঠান').click();
  await enterCode(page, '000000');
  await expect(page.getByText('কোডটি ভুল, বা এর মেয়াদ শেষ')).toBeVisible();
  await enterCode(page, backend.codes.get('+8801819000111'));
  await field(page, 'নামের প্রথম অংশ').fill('মিতু');
  await field(page, 'নামের শেষ অংশ').fill('আক্তার');
  // Borrows the address of an existing customer to provoke the refusal of a duplicate.
  await field(page, 'ইমেইল ঠিকানা').fill(backend.state.accountBy('+8801711000001')?.email ?? '');
  await page.getByText('ফ্ল্যাট').click();
  await button(page, 'হয়ে গেছে').click();
  // The message must be tied to its field as a description, so that a screen reader reads it
  // there. Merely showing it somewhere on the page would not pass.
  await expect(field(page, 'ইমেইল ঠিকানা')).toHaveAccessibleDescription('এই ইমেইলে আগেই অ্যাকাউন্ট আছে');
  // An empty address is accepted here: the account is completed with the proven phone alone.
  await field(page, 'ইমেইল ঠিকানা').fill('');
  await button(page, 'হয়ে গেছে').click();
  await expect(page).toHaveURL(/\/home/);
  expect(backend.state.accountBy('+8801819000111')).toMatchObject({ first_name: 'মিতু' });
});

test('a forgotten password is set anew, by e-mail or with the phone service', async ({ page, backend }) => {
  // The setting is changed before the page opens, so that the app starts with it. The code is
  // still read from backend.codes.
  backend.configuration('customer').firebase_otp_verification = 1;
  await openAsGuest({ page, backend }, '/sign-in');
  // The number is typed once. The next page takes it over, so the code can be requested there
  // without filling in anything.
  await field(page, 'ইমেইল বা ফোন নম্বর').fill('01711000001');
  await button(page, 'পাসওয়ার্ড ভুলে গেছেন?').click();
  await button(page, 'কোড পাঠান').click();
  await enterCode(page, backend.codes.get('+8801711000001'));
  await field(page, 'নতুন পাসওয়ার্ড').fill('notun-pass-1');
  await field(page, 'নতুন পাসওয়ার্ডটি আবার লিখুন').fill('notun-pass-1');
  await button(page, 'পাসওয়ার্ড বদলান').click();
  await expect(page.getByText('পাসওয়ার্ড বদলানো হয়েছে')).toBeVisible();
  await expect(page).toHaveURL(/\/sign-in/);
  expect(backend.state.accountBy('01711000001')?.password).toBe('notun-pass-1');
  await expect(field(page, 'ইমেইল বা ফোন নম্বর')).toHaveValue('01711000001');
  // One step back from the sign-in must show the page with this button, and not the code or
  // password form that has been completed.
  await page.goBack();
  await expect(page.getByRole('button', { name: 'বায়ার' })).toBeVisible();
});

test('a reset link ends the session that it finds, and leads to the sign-in', async ({
  page,
  backend,
  startAs,
}) => {
  const identity = backend.state.accountBy(loginOf('customer').phone)?.email ?? '';
  // Builds the content of the link with a freshly issued code, because the reset has to name a
  // code that the backend knows for this address.
  const reset = { identity, identity_type: 'email', otp: backend.codes.issue(identity), from_url: 1 };
  // The token is JSON in Base64. It is escaped for the URL because Base64 can contain a plus sign,
  // which a query string would turn into a space. The page opens with a signed-in customer, yet
  // must end at the sign-in.
  await startAs('customer', `/change-password?token=${encodeURIComponent(btoa(JSON.stringify(reset)))}`);
  await field(page, 'নতুন পাসওয়ার্ড').fill('notun-pass-1');
  await field(page, 'নতুন পাসওয়ার্ডটি আবার লিখুন').fill('notun-pass-1');
  await button(page, 'পাসওয়ার্ড বদলান').click();
  await expect(page).toHaveURL(/\/sign-in/);
  await expect(page.getByText('পাসওয়ার্ড বদলানো হয়েছে')).toBeVisible();
});

test('who forgot the password is asked for the right thing, however late that is known', async ({
  page,
  backend,
}) => {
  // Holds back the answer with the settings until release is called, so the state in between can
  // be examined for as long as needed.
  const settings = backend.holdNext('/api/v1/customer/config');
  await openAsGuest({ page, backend }, '/send-otp');
  await expect(page.getByText('পাসওয়ার্ড ভুলে গেছেন')).toBeVisible();
  // The title is awaited first, as a page that is still blank would have no text field either.
  // Until the settings arrive, the form must not ask for anything.
  await expect(page.getByRole('textbox')).toHaveCount(0);
  settings.release();
  await expect(field(page, 'ইমেইল বা ফোন নম্বর')).toBeVisible();
});

test('a Google account finds the customer who has its e-mail address', async ({ page, backend }) => {
  await openAsGuest({ page, backend }, '/sign-in');
  await button(page, 'Google').click();
  await page.getByText('Farhana Islam').click();
  // The question can be in the page more than once, and Playwright refuses to check several
  // matches at once, so the last one is taken.
  await expect(page.getByText('এটা কি আপনি?').last()).toBeVisible();
  await button(page, 'হ্যাঁ, আমিই').click();
  await expect(page).toHaveURL(/\/home/);
});

test('with a server that plays no other services, a browser offers none', async ({ page, backend }) => {
  // Passes on the real response for both pages but takes out its server-timing header. Without
  // that header the app must not offer the other services.
  await page.route(/\/sign-(in|up)/, async (route) => {
    const response = await route.fetch();
    const { 'server-timing': _, ...headers } = response.headers();
    await route.fulfill({ response, headers });
  });
  await openAsGuest({ page, backend }, '/sign-in');
  // Waits for the form before counting buttons, because a page that has not been drawn yet also
  // has no Google button.
  await expect(field(page, 'ইমেইল বা ফোন নম্বর')).toBeVisible();
  await expect(button(page, 'Google')).toHaveCount(0);
  await page.goto('/sign-up');
  await expect(field(page, 'নামের প্রথম অংশ')).toBeVisible();
  await expect(page.getByText('অথবা')).toHaveCount(0);
});

test('who registers answers the questions of the business, and proves the phone', async ({
  page,
  backend,
}) => {
  const configuration = backend.configuration('customer');
  configuration.phone_verification = 1;
  // Adds one required question with two choices to the form. Its title is used again below, in the
  // message that asks for the missing answer.
  configuration.customer_additional_registration_form_fields = [
    {
      id: '1',
      title: 'পেশা',
      placeholder: null,
      is_required: true,
      quantity: 1,
      type: 'radio',
      file_format: [],
      options: ['ছাত্র', 'চাকরিজীবী'],
    },
  ];
  await openAsGuest({ page, backend }, '/sign-up?referral_code=RAHIM');
  await expect(field(page, 'রেফারেল কোড')).toHaveValue('RAHIM');
  // The code from the link is only checked for having arrived. The field is emptied so that the
  // registration goes through without a referral.
  await field(page, 'রেফারেল কোড').fill('');
  await field(page, 'নামের প্রথম অংশ').fill('তানভীর');
  // Pressing Space on the consent while the form is incomplete must already bring up what is
  // missing, before any attempt to submit.
  await page.getByLabel('মেনে নিচ্ছি').press('Space');
  await expect(page.getByText('ইমেইল ঠিকানা লিখুন')).toBeVisible();
  await field(page, 'নামের শেষ অংশ').fill('হাসান');
  await field(page, 'ইমেইল ঠিকানা').fill('tanvir@example.com');
  // Spaces and the hyphen are allowed while typing. The backend knows the number as
  // +8801819000222.
  await field(page, 'ফোন নম্বর').fill('+880 1819-000222');
  await field(page, 'পাসওয়ার্ড').fill('gopon-kotha');
  await field(page, 'পাসওয়ার্ডটি আবার লিখুন').fill('gopon-kotha');
  await page.getByLabel('মেনে নিচ্ছি').press('Space');
  await button(page, 'অ্যাকাউন্ট খুলুন').click();
  await expect(page.getByText('পেশা দিতে হবে').first()).toBeVisible();
  await page.getByText('ছাত্র').click();
  await button(page, 'অ্যাকাউন্ট খুলুন').click();
  await expect(page).toHaveURL(/\/verification/);
  // The code is sent by a request of the verification page, which may still be running when the
  // URL changes. Polling keeps an undefined code from being typed.
  await expect.poll(() => backend.codes.get('+8801819000222')).toBeDefined();
  await enterCode(page, backend.codes.get('+8801819000222'));
  await expect(page.getByText('যাচাই হয়েছে')).toBeVisible();
  await expect(page).toHaveURL(/\/home/);
  // An answer is stored as a list even for a question with a single choice.
  expect(backend.state.accountBy('tanvir@example.com')?.additional_data[0]?.value).toEqual(['ছাত্র']);
});

test('an unproved account leads from the first sign-in to its code, also where the first one is not sent', async ({
  page,
  backend,
}) => {
  const account = backend.state.accountBy('01711000004');
  // Makes an existing account unproved before it signs in. Together with the setting below, this
  // sends the customer to the verification.
  if (account) account.phone_verified_at = null;
  backend.configuration('customer').phone_verification = 1;
  // Refuses one request for a code. The request after the reload is answered normally.
  backend.refuseNext('/api/v1/user/verification/send-otp', { status: 503 });
  // Opens the start page without seeding storage, so no place is chosen yet and the journey ends
  // at the choice of a location.
  await page.goto('/');
  await button(page, 'সাইন ইন').click();
  await page.getByLabel('ফোন বা ইমেইল').fill('01711000004');
  await page.getByLabel('পাসওয়ার্ড', { exact: true }).fill('12345678');
  // Starts listening before the press, as the refusal could otherwise arrive unnoticed. The reload
  // has to wait for it, or the refusal might hit the wrong request.
  const refused = page.waitForResponse('**/send-otp');
  await button(page, 'এগিয়ে যান').click();
  await refused;
  await page.reload();
  await expect(page).toHaveURL(/\/verification/);
  await expect.poll(() => backend.codes.get('+8801711000004')).toBeDefined();
  await enterCode(page, backend.codes.get('+8801711000004'));
  await expect(page).toHaveURL(/\/access-location/);
});

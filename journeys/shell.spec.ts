/*
 * Tests what surrounds the three role apps: the entrance, signing in and out, moving between
 * roles, and the checks of an account. Several tests replace the backend's answers with refusals,
 * broken replies or replies that wait for a promise, then restore them and expect the app to
 * recover. Others open a second page in the same browser context, where both share one storage, to
 * see that tabs follow each other. The helpers find the buttons by which a test recognises where
 * it is, and the hook before each test prepares the stored language setting.
 */
import type { APIResponse, Page } from '@playwright/test';

import { expect, isAtHome, leaveByBack, loginOf, signIn, test } from './journey';

const buyer = (page: Page) => page.getByRole('button', { name: 'বায়ার' });
const provider = (page: Page) => page.getByRole('button', { name: 'প্রোভাইডার' });
/**
 * A text may also exist in a part of the page that is hidden, so only visible matches count. Two
 * of them would still make an expectation fail as ambiguous.
 */
const text = (page: Page, shown: string) =>
  page.getByText(shown, { exact: false }).and(page.locator(':visible'));
/** Tabs of the provider's app. */
const dashboard = (page: Page) => page.getByRole('button', { name: 'ড্যাশবোর্ড' });
const account = (page: Page) => page.getByRole('button', { name: 'অ্যাকাউন্ট', exact: true });

async function signOut(page: Page) {
  // Two buttons carry this name: the first opens a question, and the one inside the dialog
  // confirms it.
  await page.getByRole('button', { name: 'সাইন আউট' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'সাইন আউট' }).click();
}

test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    // This script runs again on every page load, so it writes only where nothing is stored.
    // Otherwise a reload would undo a value set since.
    if (!localStorage.getItem('initial-language')) localStorage.setItem('initial-language', 'false');
  }),
);

test('the first picture needs no answer of the server and no role app', async ({ page, backend }) => {
  // Listening starts before the page opens, so that the earliest requests are recorded too. Just
  // the path is kept, which lets the filters below ignore host and query.
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  backend.always('*', { fail: true });
  await page.goto('/');
  await expect(buyer(page)).toBeVisible();
  expect(asked.filter((path) => path.startsWith('/api/'))).toEqual([]);
  expect(asked.filter((path) => /customer-app|provider-app|serviceman-app/.test(path))).toEqual([]);
});

test('a provider signs in, goes over to the customer side and back, and signs out for good', async ({
  page,
  backend,
}) => {
  await isAtHome(page, backend);
  await page.goto('/');
  await provider(page).click();
  await expect(text(page, 'গ্রাহকদের বুকিং পেতে')).toBeVisible();
  await signIn(page, 'provider');
  await expect(dashboard(page)).toBeVisible();
  await expect(page).toHaveURL(/\/provider-app\//);
  // The reload shows that the session and the role come from storage and not from the memory of
  // the page.
  await page.reload();
  await account(page).click();
  const mode = page.getByRole('switch', { name: 'প্রোভাইডার মোড' });
  const change = () => page.getByText('প্রোভাইডার মোড').click();
  await change();
  await expect(mode).not.toBeChecked();
  await change();
  await expect(mode, 'the way back is there').toBeChecked();
  await signOut(page);
  await expect(page).toHaveURL(/\/provider-app\/sign-in/);
  await signIn(page, 'provider');
  await account(page).click();
  await signOut(page);
  // Opening the root once more proves that the sign-out lasts: with a remembered role the app
  // would skip the entrance.
  await page.goto('/');
  await expect(buyer(page)).toBeVisible();
});

test('who came to sell services still does after a look at the page for newcomers', async ({ page }) => {
  await page.goto('/');
  await provider(page).click();
  await page.getByRole('button', { name: 'নতুন? Morvane-এ যোগ দিন' }).click();
  const name = page.getByLabel('নামের প্রথম অংশ');
  await name.fill('তানভীর');
  // What has been typed must outlast a reload, and the role chosen at the entrance must outlast
  // the way back from this page.
  await page.reload();
  await expect(name).toHaveValue('তানভীর');
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await expect(text(page, 'গ্রাহকদের বুকিং পেতে')).toBeVisible();
  await signIn(page, 'provider');
  await expect(dashboard(page)).toBeVisible();
});

test("a serviceman who turns back while his app loads finds no way into the customers'", async ({
  page,
  startAs,
}) => {
  // The serviceman's app arrives a second and a half late, which leaves time to go back while it
  // loads. The request may be gone by the time it continues, hence the ignored error.
  await page.route('**/serviceman-*.js', async (route) => {
    await new Promise((go) => setTimeout(go, 1500));
    await route.continue().catch(() => {});
  });
  await startAs('serviceman');
  // Until the app has set up its history, a step back would leave it.
  await page.waitForFunction(() => (history.state as { at?: number } | null)?.at === 0);
  // Browsers may pass over history entries that a page has added without any user gesture. The key
  // press supplies one.
  await page.keyboard.press('Tab');
  await page.goBack().catch(() => {});
  await page.getByRole('button', { name: 'এড়িয়ে যান' }).click();
  await expect(page.getByRole('button', { name: 'আমার কাজ' })).toBeVisible();
});

test('a serviceman who takes the sign-in of providers for his own lands in his app', async ({ page }) => {
  await page.goto('/');
  await provider(page).click();
  await signIn(page, 'serviceman');
  await expect(page.getByRole('button', { name: 'আমার কাজ' })).toBeVisible();
});

test('a serviceman signs in on the phone that his provider signed out of', async ({ page, startAs }) => {
  await startAs('provider');
  await account(page).click();
  await signOut(page);
  await signIn(page, 'serviceman');
  await expect(page.getByRole('button', { name: 'আমার কাজ' })).toBeVisible();
});

test('a serviceman who forgot his password is back at his own sign-in with a new one', async ({
  page,
  backend,
}) => {
  const { phone } = loginOf('serviceman');
  await page.goto('/');
  await provider(page).click();
  await page.getByRole('button', { name: 'সার্ভিসম্যান (কর্মী) সাইন ইন' }).click();
  await page.getByRole('button', { name: 'পাসওয়ার্ড ভুলে গেছেন?' }).click();
  await page.getByLabel('ইমেইল বা ফোন নম্বর').fill(phone);
  await page.getByRole('button', { name: 'কোড পাঠান' }).click();
  // Codes are filed under the number as the account stores it, which may be written differently
  // from the one typed in. The code exists only after the request has been handled, so the test
  // polls for it.
  const code = backend.state.accountBy(phone)?.phone ?? '';
  await expect.poll(() => backend.codes.get(code)).toBeDefined();
  await page.getByLabel('কোড যাচাই').pressSequentially(backend.codes.get(code) ?? '');
  await page.getByRole('button', { name: 'যাচাই করুন' }).click();
  // The first label is also the beginning of the second, so it matches both fields; taking the
  // first match keeps it unambiguous. The password filled in is the one from loginOf.
  for (const field of ['নতুন পাসওয়ার্ড', 'নতুন পাসওয়ার্ডটি আবার লিখুন'])
    await page.getByLabel(field).first().fill(loginOf('serviceman').password);
  await page.getByRole('button', { name: 'পাসওয়ার্ড বদলান' }).click();
  await expect(text(page, 'আপনার প্রোভাইডারের দেওয়া')).toBeVisible();
  await signIn(page, 'serviceman');
  await expect(page.getByRole('button', { name: 'আমার কাজ' })).toBeVisible();
});

test('a refused, a lost and a broken answer each leave the sign-in usable', async ({ page, backend }) => {
  const login = '/api/v1/customer/auth/login';
  await page.goto('/');
  await buyer(page).click();
  await expect(page.getByRole('status').filter({ hasText: 'সাইন ইন' })).toBeAttached();
  // Three kinds of failure follow: a refusal with its own message, a lost connection, and a reply
  // with status 200 that is not JSON, as a hotspot's login page sends. The last two must both read
  // as a connection problem, and the phone number has to stay in its field throughout.
  backend.refuseNext(login, { status: 401, message: 'নম্বর বা পাসওয়ার্ড মেলেনি' });
  await signIn(page, 'customer');
  await expect(page.getByRole('alert')).toHaveText('নম্বর বা পাসওয়ার্ড মেলেনি');
  await expect(page.getByRole('button', { name: 'এগিয়ে যান' })).toBeFocused();
  backend.always(login, { fail: true });
  await page.getByRole('button', { name: 'এগিয়ে যান' }).click();
  await expect(page.getByRole('alert')).toContainText('ইন্টারনেট সংযোগ');
  backend.always(login, null);
  backend.refuseNext(login, { status: 200, raw: '<html>hotspot</html>', contentType: 'text/html' });
  await page.getByRole('button', { name: 'এগিয়ে যান' }).click();
  await expect(page.getByRole('alert')).toContainText('ইন্টারনেট সংযোগ');
  await expect(page.getByLabel('ফোন বা ইমেইল')).toHaveValue(loginOf('customer').phone);
});

test('an account that could not be checked is checked again by itself', async ({
  page,
  backend,
  startAs,
}) => {
  backend.always('/api/v1/customer/auth/roles', { status: 500 });
  await startAs('provider');
  await expect(page.getByRole('heading', { name: 'আপনার অ্যাকাউন্ট যাচাই করা যায়নি' })).toBeVisible();
  // Nothing is clicked after the answer is restored, so the dashboard can appear only if the app
  // repeats its check on its own.
  backend.always('/api/v1/customer/auth/roles', null);
  await expect(dashboard(page)).toBeVisible();
});

test('a business that is turned down while its app is open is back at the entrance', async ({
  page,
  backend,
  startAs,
}) => {
  await startAs('provider');
  await expect(dashboard(page)).toBeVisible();
  const content = { is_provider: 0, provider_status: 'denied' };
  backend.always('/api/v1/customer/auth/roles', { status: 200, body: { content } });
  // The event imitates a return to the app, upon which it checks the account again. Without it the
  // open dashboard would not learn of the changed answer.
  const comeBack = () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await comeBack();
  await expect(page.getByText('আপনার আগের আবেদনটি মঞ্জুর হয়নি।')).toBeVisible();
  backend.always('/api/v1/customer/auth/roles', null);
  await comeBack();
  await expect(dashboard(page), 'and goes on once it is approved').toBeVisible();
});

test('a provider whose session has ended signs in again', async ({ page, backend, startAs }) => {
  // Just one check is answered with 401. The next one, after signing in, gets the usual answer and
  // opens the app.
  backend.refuseNext('/api/v1/customer/auth/roles', { status: 401 });
  await startAs('provider');
  await signIn(page, 'provider');
  await expect(dashboard(page)).toBeVisible();
});

test('a slow check of the account says so, and still counts when it is done', async ({
  page,
  backend,
  startAs,
}) => {
  // The clock is replaced before the app starts, so that the app's own timers obey it and ten
  // seconds pass at once.
  await page.clock.install();
  let answer = () => {};
  // The promise hands its resolver to the variable, so calling answer() later lets the waiting
  // reply go.
  const until = new Promise<void>((now) => (answer = now));
  backend.always('/api/v1/customer/auth/roles', { until });
  const asked = page.waitForRequest(/auth\/roles/);
  await startAs('provider');
  // Time may move on only after the check has been sent; advancing earlier would not make it late.
  // The wait is registered before startAs, since the request could otherwise slip by unnoticed.
  await asked;
  await page.clock.runFor(10_000);
  await expect(page.getByRole('heading', { name: 'আপনার অ্যাকাউন্ট যাচাই করা যায়নি' })).toBeVisible();
  // The late answer is still used: it replaces the message about the failed check with the
  // dashboard.
  answer();
  await expect(dashboard(page)).toBeVisible();
});

test('answers to an app that was left change nothing any more', async ({ page, backend, startAs }) => {
  await isAtHome(page, backend);
  let refuse = () => {};
  const until = new Promise<void>((now) => (refuse = now));
  // The refusal waits until the customer app has been left. A 401 normally ends the session, which
  // must no longer affect the entrance.
  backend.always('/api/v1/customer/info', { status: 401, until });
  await startAs('customer');
  await page.getByRole('button', { name: 'হোম' }).click();
  await leaveByBack(page, buyer(page));
  // Waiting for the response begins before it is released, or it could be missed.
  const refused = page.waitForResponse(/customer\/info/);
  refuse();
  await refused;
  // That nothing happens cannot be awaited, so the page gets a short time in which a wrong
  // reaction would show.
  await page.waitForTimeout(200);
  await expect(buyer(page)).toBeVisible();
});

test('all tabs have one account', async ({ page, context, startAs }) => {
  await startAs('provider');
  await expect(dashboard(page)).toBeVisible();
  const other = await context.newPage();
  await other.goto('/');
  await account(other).click();
  await signOut(other);
  await expect(text(page, 'গ্রাহকদের বুকিং পেতে')).toBeVisible();
});

test('all tabs are at one place and speak one language, and what is typed in one stays', async ({
  page,
  context,
  backend,
  startAs,
}) => {
  await isAtHome(page, backend);
  await startAs('customer', '/profile-edit');
  const name = page.getByRole('textbox', { name: 'নামের প্রথম অংশ' });
  await name.fill('নুসরাত বেগম');
  const other = await context.newPage();
  await other.goto('/home');
  await other.getByRole('button', { name: 'ধানমন্ডি' }).click();
  await other.getByRole('button', { name: 'সড়ক ১১, বনানী' }).click();
  // Changing the place in the other tab makes this one reload. The wait for that load is set up
  // before the confirming click, and the typed name has to survive it.
  const isFollowed = page.waitForEvent('load');
  await other.getByRole('button', { name: 'হ্যাঁ' }).click();
  await isFollowed;
  await expect(name).toHaveValue('নুসরাত বেগম');
  // The browser reports a storage change to the other tabs, not to the one that made it, so the
  // value is written in the second tab. It is stored as JSON, hence the inner quotes.
  await other.evaluate(() => localStorage.setItem('corben_language_code', '"en"'));
  await expect(page.getByRole('textbox', { name: 'First name' })).toHaveValue('নুসরাত বেগম');
});

test('tabs at a closed zone, which the server still names there, come to rest', async ({
  page,
  context,
  backend,
}) => {
  await isAtHome(page, backend);
  let answer: APIResponse | undefined;
  await context.route(/get-zone-id/, async (route) => {
    // The first answer is fetched once and repeated for each later request. The lookup therefore
    // goes on naming the zone after it has been closed.
    answer ??= await route.fetch();
    await route.fulfill({ response: answer });
  });
  const other = await context.newPage();
  await page.goto('/home');
  await other.goto('/home');
  await expect(text(other, 'ধানমন্ডি')).toBeVisible();
  for (const zone of backend.state.zones.all()) zone.status = 0;
  // The network becomes idle only if the tabs stop reloading and asking. If they kept setting each
  // other off, this wait would run into its timeout.
  await page.reload({ waitUntil: 'networkidle' });
});

test('a device that stores nothing runs the app', async ({ page }) => {
  await page.addInitScript(() => {
    const refuse = () => {
      throw new Error('Nothing is stored here');
    };
    // The prototype serves both localStorage and sessionStorage, so reading, writing and removing
    // fail in either.
    Object.assign(Storage.prototype, { getItem: refuse, setItem: refuse, removeItem: refuse });
  });
  await page.goto('/');
  await buyer(page).click();
  await signIn(page, 'customer');
  await expect(page).toHaveURL(/\/language/);
});

test('a customer applies to become a provider', async ({ page, backend }) => {
  await page.goto('/');
  await provider(page).click();
  await page.getByRole('button', { name: 'নতুন? Morvane-এ যোগ দিন' }).click();
  await expect(page.getByText('আগে আপনার অ্যাকাউন্ট, তারপর ব্যবসার কথা।')).toBeVisible();
  await page.getByRole('button', { name: 'ফিরে যান' }).click();
  await signIn(page, 'customer');
  await expect(page.getByLabel('পুরো নাম'), 'the account has it').toHaveValue('নুসরাত জাহান');
  await page.getByRole('button', { name: 'যাচাইয়ের জন্য জমা দিন' }).click();
  // Three required fields are still empty, as the account has filled in the name. The kind of
  // identity document is missing too but has a message of its own.
  await expect(page.getByText('এটি দিতে হবে')).toHaveCount(3);
  await expect(page.getByText('পরিচয়পত্রের ধরন বেছে নিন')).toBeVisible();
  await page.getByLabel('ব্যবসার নাম').fill('ঝকঝকে ক্লিনিং');
  await page.getByLabel('ব্যবসার ফোন').fill('01712-345678');
  await page.getByLabel('ব্যবসার ইমেইল').fill('jhokjhoke@example.com');
  await page.getByLabel('ব্যবসার ঠিকানা').fill('ধানমন্ডি, ঢাকা');
  await page.getByLabel('পুরো নাম').fill('রিনা আক্তার');
  await page.getByLabel('ফোন', { exact: true }).fill('+8801812345678');
  await page.getByLabel('পরিচয়পত্রের নম্বর').fill('১২৩৪৫৬৭৮৯০');
  await page.getByLabel('পরিচয়পত্রের ধরন').click();
  await page.getByText('পাসপোর্ট').click();
  await page.reload();
  await expect(page.getByLabel('ব্যবসার নাম'), 'it is still there').toHaveValue('ঝকঝকে ক্লিনিং');
  // Sending without a connection must leave the form filled in, because the second attempt submits
  // it without typing anything again.
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'যাচাইয়ের জন্য জমা দিন' }).click();
  await expect(page.getByText('আপনার আবেদন জমা দেওয়া যায়নি')).toBeVisible();
  await page.context().setOffline(false);
  await page.getByRole('button', { name: 'যাচাইয়ের জন্য জমা দিন' }).click();
  await expect(dashboard(page)).toBeVisible();
  await expect(page.getByText('আবেদন পেয়েছি!')).toBeVisible();
  const request = backend.requests.find(({ path }) => path.endsWith('become-provider'));
  // The numbers were typed in several styles and must arrive in one: 01712-345678 becomes
  // +8801712345678, and the Bengali digits ১২৩৪৫৬৭৮৯০ become 1234567890.
  expect(request?.body).toMatchObject({
    company_phone: '+8801712345678',
    contact_person_phone: '+8801812345678',
    identity_number: '1234567890',
  });
});

test('a link opens its page for a guest, and a reload comes back to it', async ({ page }) => {
  await page.goto('/sign-up');
  await expect(page).toHaveURL(/\/sign-up/);
  // The entrance must stay hidden, since the address alone decides what a guest sees here, also
  // after the reload.
  await expect(buyer(page)).toBeHidden();
  await page.reload();
  await expect(page).toHaveURL(/\/sign-up/);
  await expect(buyer(page)).toBeHidden();
});

test('a link into the provider app asks a guest to sign in, and waits', async ({ page }) => {
  await page.goto('/provider-app/crm-jobs');
  await expect(page.getByLabel('ফোন বা ইমেইল')).toBeVisible();
  await expect(page.locator('[data-page]'), 'keys scroll it').toBeFocused();
  await signIn(page, 'provider');
  // The address asked for at the start is kept through the sign-in, so the provider lands on the
  // linked page and not on the dashboard.
  await expect(page).toHaveURL(/\/provider-app\/crm-jobs/);
});

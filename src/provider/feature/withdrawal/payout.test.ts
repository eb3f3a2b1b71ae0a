/*
 * Tests withdrawals from the typed amount to the stored request, against a test app whose backend
 * keeps its rows in `state`. Many tests break or repeat requests by replacing `network.fetch`,
 * then compare what the app reports with what the backend has stored. The central rule is that a
 * request without an answer is looked up in the list of withdrawals before anything is sent again.
 * The last tests cover paging and the choice of the payout account.
 */
import { afterEach, expect, test, vi } from 'vitest';

import { network } from '#/platform/network';
import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { Draft } from '#/shared/form/draft';
import { providerApp, told } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { unpack } from '#/ui/page';
import { t } from '#/ui/texts';

import { payoutChoices } from './payout-choice';
import { PvTransactionController } from './pv-transaction-controller';
import { Withdrawal } from './withdrawal';
import { problemOf, quickAmounts, withdrawable } from './withdrawal-amount';
import type { WithdrawalMethod } from './withdrawal-method';

// Several tests replace `setTimeout`. Left in place, the fake would make timers in later tests
// stand still.
afterEach(() => vi.useRealTimers());

/**
 * Limits for the tests below; a row with `{}` leaves them as they are, from 100 to 10,000.
 */
const settings = { minimum_withdraw_amount: 100, maximum_withdraw_amount: 10_000 };

// The limits are checked before the balance: 20000 of a balance of 800 is reported as above the
// maximum, not as more than there is. A maximum of 0 or null means no limit, while an amount of 0
// is refused even with a minimum of 0. Bengali digits, the currency sign and the comma are
// understood, so the last row reads as 1250.
test.each([
  ['', 800, {}, 'কত টাকা তুলবেন, লিখুন'],
  ['abc', 800, {}, 'টাকার অঙ্কটি ঠিক করে লিখুন'],
  ['0', 800, { minimum_withdraw_amount: 0 }, 'টাকার অঙ্কটি ঠিক করে লিখুন'],
  ['50', 800, {}, 'কমপক্ষে ৳১০০ তুলতে হয়'],
  ['20000', 800, {}, 'একবারে ৳১০,০০০ পর্যন্ত তোলা যায়'],
  ['20000', 30_000, { maximum_withdraw_amount: 0 }, undefined],
  ['20000', 30_000, { maximum_withdraw_amount: null }, undefined],
  ['900', 800, {}, 'এত টাকা আপনার জমা নেই'],
  ['৳১,২৫০', 1250, {}, undefined],
])('%s of a balance of %d with %j: %s', async (typed, balance, change, problem) => {
  await providerApp({ settings: { ...settings, ...change } });
  expect(problemOf(typed, balance)).toBe(problem);
});

// The minimum, round amounts and the whole balance are offered, each once and only within the
// limits. With a minimum of 200, a balance of 750 gives 200, 500 and 750. A balance of 60 gives
// nothing under a minimum of 100, and 30,000 ends at the maximum of 10,000.
test.each([
  [750, { minimum_withdraw_amount: 200 }, [200, 500, 750]],
  [750, { minimum_withdraw_amount: 500 }, [500, 750]],
  [1000, { minimum_withdraw_amount: null }, [100, 500, 1000]],
  [60, {}, []],
  [60, { minimum_withdraw_amount: null }, [60]],
  [30_000, {}, [100, 500, 1000, 5000, 10_000]],
])('a balance of %d with %j can be taken as %j', async (balance, change, amounts) => {
  await providerApp({ settings: { ...settings, ...change } });
  expect(quickAmounts(balance)).toEqual(amounts);
});

// What is owed is subtracted, and the result never falls below 0: 50 less 80 gives 0. In floating
// point, 1200.5 less 1000.3 is slightly more than 200.2, so the first row needs rounding to pass
// `toBe`. The second row shows that a setting of 0 decimals doesn't cut off the 0.75.
test.each([
  [1200.5, 1000.3, 2, 200.2],
  [5200.75, 0, 0, 5200.75],
  [50, 80, 2, 0],
])('who is owed %d and owes %d can withdraw, with %d decimals, %d', async (...row) => {
  const [accountReceivable, accountPayable, currency_decimal_point, amount] = row;
  await providerApp({ settings: { currency_decimal_point, minimum_withdraw_amount: 0 } });
  expect(withdrawable({ accountReceivable, accountPayable })).toBe(amount);
});

/**
 * Starts an app with a loaded withdrawal of 500, ready to send. `stored` finds rows by this amount
 * and note, so it counts what the test has sent and leaves out other withdrawals of the backend.
 */
async function withdrawal() {
  const app = await providerApp({ settings });
  const wanted = new Withdrawal();
  await wanted.load();
  wanted.amount = '500';
  const stored = () => app.backend.state.withdrawals.all((row) => row.amount === 500 && row.note === 'ঈদ');
  wanted.note = 'ঈদ';
  return { ...app, wanted, stored };
}

test('a withdrawal goes to the usual account of the provider, with what is kept of it', async () => {
  const { wanted, stored, last } = await withdrawal();
  const account = wanted.choice?.account;
  expect(account?.isDefault).toBe(true);
  // Read before sending, because `wanted.balance` itself goes down by 500.
  const { balance } = wanted;
  // Two calls at once, as when the user holds down a key: only the first one sends the request.
  expect(await Promise.all([wanted.send(), wanted.send()])).toEqual([true, false]);
  expect([stored().length, wanted.balance]).toEqual([1, balance - 500]);
  const body = last('/provider/withdraw')?.body as Record<string, string> | undefined;
  expect(body?.amount).toBe('500.0');
  // The round trip through JSON leaves plain data without undefined values, as in the request.
  // `objectContaining` permits further fields beside the saved ones.
  expect(unpack(body?.withdrawal_method_fields ?? '')).toEqual([
    expect.objectContaining(JSON.parse(JSON.stringify(account?.methodFieldData))),
  ]);
});

/**
 * Breaks the connection during the next withdrawal, either before or after the request reaches the server.
 */
function cutLine({ arrives, after = () => {} }: { arrives: boolean; after?: () => void }) {
  // The original is kept and put back at the first POST, so just one request breaks. Reads pass
  // through in the meantime.
  const { fetch } = network;
  network.fetch = async (request) => {
    if (request.method !== 'POST') return fetch(request);
    network.fetch = fetch;
    // Waits until the backend has handled the request, so the withdrawal is stored although the
    // app gets no answer.
    if (arrives) await fetch(request);
    // Runs before the error is thrown, so a failure prepared here already affects the first lookup
    // that follows.
    after();
    // `fetch` also rejects with a `TypeError` when the network fails.
    throw new TypeError('The line is cut');
  };
}

test.each([true, false])('without an answer the books tell whether it has arrived: %s', async (arrives) => {
  const { wanted, stored } = await withdrawal();
  // Only `setTimeout` is faked. `send` is therefore not awaited until the time has been moved on,
  // or it could wait for a timer that doesn't fire.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  cutLine({ arrives });
  const sent = wanted.send();
  await vi.advanceTimersByTimeAsync(2000);
  // If the request arrived, `send` gives true with one stored row; if not, false with none. Either
  // way the matter is settled and `unheard` is empty.
  expect([await sent, stored().length, Boolean(wanted.unheard)]).toEqual([arrives, arrives ? 1 : 0, false]);
});

test('as long as the books cannot be read, nothing is sent again', async () => {
  const { wanted, stored, backend } = await withdrawal();
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // Here the lookup fails too, so the app can't know the outcome and has to keep the request in
  // `unheard`.
  cutLine({ arrives: true, after: () => backend.failNext('GET /api/v1/provider/withdraw') });
  const sent = wanted.send();
  await vi.advanceTimersByTimeAsync(2000);
  expect([await sent, Boolean(wanted.unheard)]).toEqual([false, true]);
  // The user changes the amount in the form, but the check still looks for the amount that was sent.
  wanted.amount = '600';
  // Finds the 500 although the form now says 600, clears `unheard` and leaves a single stored row.
  expect([await wanted.unheard?.look(), Boolean(wanted.unheard), stored().length]).toEqual([true, false, 1]);
});

test('where the app is ended before anybody answers, the next start finds out whether the request has arrived', async () => {
  // Starts the app with a withdrawal in a draft. Given an earlier app, it continues with what that
  // one left behind, which stands for closing and reopening the app.
  const open = async (app?: Awaited<ReturnType<typeof providerApp>>) => {
    const started = await providerApp({ ...app, settings });
    const wanted = new Withdrawal();
    const draft = new Draft('withdrawal', () => wanted.load(), { endsWithPage: true });
    draft.open(navigator.to('/notifications'));
    await vi.waitFor(() => expect(draft.form.value).toBeDefined());
    return { started, wanted };
  };
  const first = await open();
  Object.assign(first.wanted, { amount: '500', note: 'ঈদ' });
  // Without a request under way, a restart brings back both the amount and the note.
  expect((await open(first.started)).wanted).toMatchObject({ amount: '500', note: 'ঈদ' });
  const second = await open(first.started);
  cutLine({ arrives: true });
  // Not awaited, because the app is to end before the answer is dealt with. The next line waits
  // just until the POST is on its way.
  void second.wanted.send();
  await vi.waitFor(() => expect(second.started.last('/provider/withdraw')?.method).toBe('POST'));
  const { wanted } = await open(first.started);
  // After the restart the amount is empty, so the same sum isn't ready to be sent again, while
  // `unheard` still holds the open request.
  expect(wanted).toMatchObject({ amount: '', note: 'ঈদ', unheard: expect.anything() });
  expect([await wanted.unheard?.look(), told()]).toEqual([true, t('withdraw_request_send_successful')]);
});

test('all of the balance is asked for by a request that the browser sends twice', async () => {
  const { wanted, backend } = await withdrawal();
  // Sets the amounts to exact values after loading: with nothing payable, all of 5200.75 can be
  // withdrawn.
  const account = backend.state.businesses.first((one) => one.account.account_receivable > 500)?.account;
  Object.assign(account ?? {}, { account_payable: 0, account_receivable: 5200.75 });
  const { fetch } = network;
  network.fetch = async (request) => {
    // The body of a request can be read only once, so the first sending uses a clone. The app sees
    // only the second answer, and must report success although the backend adds a single row.
    if (request.method === 'POST') await fetch(request.clone());
    return fetch(request);
  };
  const before = backend.state.withdrawals.size;
  wanted.amount = '5200.75';
  expect([await wanted.send(), told()]).toEqual([true, t('withdraw_request_send_successful')]);
  expect([backend.state.withdrawals.size, wanted.balance]).toEqual([before + 1, 0]);
});

test('as soon as the books can be read again, the app looks by itself', async () => {
  const { wanted, backend } = await withdrawal();
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  cutLine({ arrives: true, after: () => backend.failNext('GET /api/v1/provider/withdraw') });
  void wanted.send();
  await vi.advanceTimersByTimeAsync(2000);
  expect(Boolean(wanted.unheard)).toBe(true);
  // Nobody calls `look` here: within these five seconds the app has to repeat the lookup by
  // itself.
  await vi.advanceTimersByTimeAsync(5000);
  expect([Boolean(wanted.unheard), told()]).toEqual([false, t('withdraw_request_send_successful')]);
});

// The withdrawal is for 500 and the minimum is 100. With 400 left, a smaller amount would still be
// possible, so the message asks the user to look again; with 0 there is nothing to take.
test.each([
  [400, 'balance_changed_look_again'],
  [0, 'nothing_to_withdraw'],
] as const)('when another tab has left only %d meanwhile, nothing is withdrawn again', async (left, text) => {
  const { wanted, stored, backend } = await withdrawal();
  const account = backend.state.businesses.first((one) => one.account.account_receivable > 500)?.account;
  // Changes the backend behind the app's back, so the loaded balance is outdated when `send` is
  // called.
  if (account) account.account_receivable = account.account_payable + left;
  expect([await wanted.send(), stored().length, wanted.balance, told()]).toEqual([false, 0, left, t(text)]);
});

test('a refusal is told in the words of the server, whatever its status', async () => {
  const { wanted, backend } = await withdrawal();
  const message = 'আজ আর টাকা তোলা যাবে না';
  // The status 200 alone would look like success, so the refusal has to be recognised from the
  // code in the answer.
  backend.refuseNext('POST /api/v1/provider/withdraw', { status: 200, code: 'limit_400', message });
  expect(await wanted.send()).toBe(false);
  expect(snackBarPlace.shown?.content).toMatchObject({ props: { message } });
});

test('the pages of the payouts are equally long, also when the configuration comes between them', async () => {
  const { find, backend } = await providerApp({ settings: { pagination_limit: 20 } });
  const [paid] = backend.state.withdrawals.all();
  if (!paid) throw new Error('Nothing was ever paid out');
  // With 25 more rows and a limit of 20, the list needs at least two pages.
  for (let number = 0; number < 25; number++)
    backend.state.withdrawals.add({ ...paid, id: `payout-${number}` });
  const payouts = find(PvTransactionController);
  const { configuration } = find(PvSplashController);
  const { value } = configuration;
  // The first page is loaded without the configuration and the rest with it. If each page took its
  // size from the configuration anew, the sizes could differ and rows would be skipped or doubled.
  configuration.value = undefined;
  await payouts.getWithdrawRequestList();
  configuration.value = value;
  const { withdrawRequests } = payouts;
  await withdrawRequests.rest();
  expect(withdrawRequests.items).toHaveLength(withdrawRequests.total);
});

test('nobody reads over the provider’s shoulder what an account keeps as a password', () => {
  const pin = { inputName: 'wallet_pin', inputType: 'password' };
  // The type `password` stands in the withdrawal method and not in the account, so the note
  // depends on finding the method by its id.
  const methods = [{ id: 'wallet', methodFields: [{ inputName: 'number', inputType: 'phone' }, pin] }];
  const methodFieldData = { wallet_pin: '4412', number: '01711000002' };
  const { choices } = payoutChoices([{ id: '1', withdrawalMethodId: 'wallet', methodFieldData }], methods);
  expect(choices[0]?.note).toMatch(/: 01711000002$/);
});

test('the usual account is marked, unless the platform no longer pays out that way', () => {
  const accounts = [{ id: '1', withdrawalMethodId: 'wallet', isDefault: true }];
  const wallet = { id: 'wallet', methodName: 'Wallet' };
  const bank = { id: 'bank', methodName: 'Bank', isDefault: true };
  // The default account goes before the default method. Without its method in the list, the choice
  // falls to the bank; with the method switched off and no default method, nothing is selected.
  const usualOf = (methods: WithdrawalMethod[]) => payoutChoices(accounts, methods).usual;
  expect(usualOf([wallet, bank])).toMatchObject({ key: 'account 1', note: t('usual_account') });
  expect(usualOf([bank])?.key).toBe('method bank');
  expect(usualOf([{ ...wallet, isActive: false }])).toBeUndefined();
});

/*
 * Checks how two opposite debts are classified and settled, first through balanceOf alone, then
 * through the controllers against a test backend. The backend tests start providerApp with a phone
 * number or settings, change the account in the backend's state, and let the client ask again.
 * What they compare is therefore both the stored account and the profile that the client holds
 * afterwards.
 */
import { expect, test } from 'vitest';

import { PvAuthController } from '#/provider/feature/auth/pv-auth-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvTransactionController } from '#/provider/feature/withdrawal/pv-transaction-controller';
import { loseAnswer, providerApp, told } from '#/test-app';
import { toastPlace } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { balanceOf, isSettled } from './balance';
import { cashOverflow } from './cash-overflow-dialog';
import { isStillOwed } from './payment-method-dialog';

// The last column is the difference of the two debts, except for 'adjust', where it is the smaller
// one: 50 and 50 differ by 0, yet 50 can be set off.
test.each([
  [0, 0, 'none', 0],
  [50, 50, 'adjust', 50],
  [50, 20, 'adjustAndPayable', 30],
  [50, 0, 'payable', 50],
  [0, 30, 'withdrawAble', 30],
  [10, 30, 'adjustWithdrawAble', 20],
])('who owes %d and is owed %d can settle it: %s, %d', (accountPayable, accountReceivable, type, amount) => {
  expect(balanceOf({ accountPayable, accountReceivable })).toMatchObject({ type, amount });
});

test('a rest that is too small to be paid out is no balance', async () => {
  await providerApp({ settings: { minimum_withdraw_amount: 100 } });
  const typeOf = (accountPayable: number, accountReceivable: number) =>
    balanceOf({ accountPayable, accountReceivable });
  // With nothing payable there is nothing to set off either, so a rest below the minimum of 100
  // gives 'none' and not 'adjust'.
  expect(typeOf(0, 99.99).type).toBe('none');
  // The rest is 0.03, far below 100, but both sides owe something, so the smaller debt of 3812.5
  // can still be set off.
  expect(typeOf(3812.5, 3812.53)).toMatchObject({ type: 'adjust', amount: 3812.5 });
  // The minimum itself counts as enough, because only amounts below it are held back.
  expect(typeOf(0, 100).type).toBe('withdrawAble');
});

test('dues that are too small to be paid are set off, and what then stays keeps nobody from leaving', async () => {
  const { backend } = await providerApp({ phone: '01711000050', settings: { min_payable_amount: 10 } });
  const business = backend.state.businessOf(backend.state.accountBy('01711000050')!)!;
  // The difference of 5 is below the minimum payment of 10, so the type is 'adjust' with the
  // smaller debt, 500, and not 'adjustAndPayable' with 5.
  Object.assign(business.account, { account_payable: 505, account_receivable: 500 });
  const profile = find(PvUserProfileController);
  await profile.getProviderInfo({ reload: true });
  // A function, so that each check reads the profile as it is after the latest request.
  const account = () => profile.providerInfo?.owner?.account;
  expect([balanceOf(account()), isSettled(account())]).toMatchObject([
    { type: 'adjust', amount: 500 },
    false,
  ]);
  await find(PvTransactionController).adjustTransaction();
  // Setting off 500 leaves 5 against 0. That is 'payable' whatever the minimum, but isSettled
  // ignores it because 5 is below 10.
  expect([balanceOf(account()), isSettled(account())]).toMatchObject([{ type: 'payable', amount: 5 }, true]);
  await find(PvAuthController).removeUser();
  expect(backend.state.businesses.get(business.id)).toBeUndefined();
});

// The first row is the case that warns. Each of the next three sets one setting to 0, and the last
// one uses another account, so a failing row points to a single condition.
test.each([
  ['01711000050', {}, true],
  ['01711000050', { digital_payment: 0 }, false],
  ['01711000050', { suspend_on_exceed_cash_limit_provider: 0 }, false],
  ['01711000050', { max_cash_in_hand_limit_provider: 0 }, false],
  ['01711000048', {}, false],
])('%s with %j is warned of too much cash: %s', async (phone, settings, warned) => {
  await providerApp({ phone, settings });
  expect(cashOverflow() !== undefined).toBe(warned);
});

test('dues that were paid in another tab are not paid again', async () => {
  const { backend } = await providerApp({ phone: '01711000050' });
  const { amount } = balanceOf(find(PvUserProfileController).providerInfo?.owner?.account);
  expect(await isStillOwed(amount)).toBe(true);

  const owner = backend.state.accountBy('01711000050')?.id;
  const { account } = backend.state.businesses.first((one) => one.user_id === owner) ?? {};
  // The debt now runs the other way with the same number, so balanceOf returns an equal amount.
  // Only the comparison of payable with receivable tells isStillOwed that nothing is to be paid.
  Object.assign(account ?? {}, { account_payable: 0, account_receivable: amount });
  expect([await isStillOwed(amount), told()]).toEqual([false, t('balance_changed_look_again')]);
  Object.assign(account ?? {}, { account_receivable: 0 });
  expect([await isStillOwed(amount), told()]).toEqual([false, t('nothing_left_to_pay')]);
});

test.each([true, false])(
  'dues are set off against each other, with an answer or without: %s',
  async (isAnswered) => {
    const { backend } = await providerApp({ phone: '01711000050' });
    const owner = backend.state.accountBy('01711000050')?.id;
    const account = backend.state.businesses.first((one) => one.user_id === owner)?.account;
    Object.assign(account ?? {}, { account_payable: 80, account_receivable: 80 });
    if (!isAnswered) loseAnswer();
    await find(PvTransactionController).adjustTransaction();
    // The backend must have set off 80 against 80 in both runs; a lost answer doesn't undo the
    // request.
    expect(account).toMatchObject({ account_payable: 0, account_receivable: 0 });
    expect(balanceOf(find(PvUserProfileController).providerInfo?.owner?.account).type).toBe('none');
    expect(toastPlace.shown?.content).toMatchObject({ props: { type: 'success' } });
  },
);

import { expect, test } from 'vitest';

import { providerApp } from '#/test-app';

import { balanceOf } from './balance';
import { cashOverflow } from './cash-overflow-dialog';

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

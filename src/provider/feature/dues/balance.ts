import { configuration } from '#/provider/api/configuration';
import type { AccountInfo } from '#/provider/feature/profile/overview-model';
import { sumOf } from '#/shared/money/poisha';

/** What provider and platform can do about what they owe each other. */
export type TransactionType =
  | 'payable'
  | 'withdrawAble'
  | 'adjustAndPayable'
  | 'adjustWithdrawAble'
  | 'adjust'
  | 'none';

/** Less than that is never paid out, so nobody can do anything about such a rest. */
function leastPayout() {
  const { minimumWithdrawAmount = 0, currencyDecimalPoint = 2 } = configuration();
  return Math.max(minimumWithdrawAmount, 10 ** -Math.min(currencyDecimalPoint, 2));
}

function typeOf(payable: number, receivable: number): TransactionType {
  if (payable > receivable) return receivable > 0 ? 'adjustAndPayable' : 'payable';
  if (sumOf(receivable, -payable) < leastPayout()) return payable === 0 ? 'none' : 'adjust';
  return payable > 0 ? 'adjustWithdrawAble' : 'withdrawAble';
}

/** How provider and platform stand with each other, and the amount that settles it. */
export function balanceOf({
  accountPayable: payable = 0,
  accountReceivable: receivable = 0,
}: AccountInfo = {}) {
  const type = typeOf(payable, receivable);
  return {
    type,
    payable,
    receivable,
    amount: type === 'adjust' ? payable : Math.abs(sumOf(payable, -receivable)),
  };
}

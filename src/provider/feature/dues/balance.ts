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
export const leastPayout = () => Math.max(configuration().minimumWithdrawAmount ?? 0, 0.01);

/** So little the platform doesn't take. */
const isTooLittleToPay = (amount: number) => amount < (configuration().minPayableAmount ?? 0);

function typeOf(payable: number, receivable: number): TransactionType {
  if (payable > receivable) {
    if (receivable === 0) return 'payable';
    return isTooLittleToPay(sumOf(payable, -receivable)) ? 'adjust' : 'adjustAndPayable';
  }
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
    amount: type === 'adjust' ? Math.min(payable, receivable) : Math.abs(sumOf(payable, -receivable)),
  };
}

/** Whether there is nothing left that could be settled: what can't be paid keeps nobody from leaving. */
export function isSettled(account: AccountInfo | undefined) {
  const { type, amount } = balanceOf(account);
  return type === 'none' || (type === 'payable' && isTooLittleToPay(amount));
}

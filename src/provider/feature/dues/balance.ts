import { configuration } from '#/provider/api/configuration';
import type { AccountInfo } from '#/provider/feature/profile/overview-model';
import { sumOf } from '#/shared/money/poisha';

/** Ways to settle the debts between Morvane and the provider. "adjust" offsets them against each other. */
export type TransactionType =
  | 'payable'
  | 'withdrawAble'
  | 'adjustAndPayable'
  | 'adjustWithdrawAble'
  | 'adjust'
  | 'none';

/** Returns the smallest amount that Morvane pays out. A smaller balance can't be settled yet. */
export const leastPayout = () => Math.max(configuration().minimumWithdrawAmount ?? 0, 0.01);

const isTooLittleToPay = (amount: number) => amount < (configuration().minPayableAmount ?? 0);

function typeOf(payable: number, receivable: number): TransactionType {
  if (payable > receivable) {
    if (receivable === 0) return 'payable';
    return isTooLittleToPay(sumOf(payable, -receivable)) ? 'adjust' : 'adjustAndPayable';
  }
  if (sumOf(receivable, -payable) < leastPayout()) return payable === 0 ? 'none' : 'adjust';
  return payable > 0 ? 'adjustWithdrawAble' : 'withdrawAble';
}

/**
 * Returns what Morvane and the provider owe each other, how to settle it, and the amount to pay, withdraw or
 * offset.
 */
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

/**
 * Whether Morvane and the provider owe each other nothing, except for an amount that is too small to be paid.
 */
export function isSettled(account: AccountInfo | undefined) {
  const { type, amount } = balanceOf(account);
  return type === 'none' || (type === 'payable' && isTooLittleToPay(amount));
}

import { configuration } from '#/provider/api/configuration';
import { balanceOf } from '#/provider/feature/dues/balance';
import type { AccountInfo } from '#/provider/feature/profile/overview-model';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { t } from '#/ui/texts';

export function withdrawable(account: AccountInfo | undefined) {
  const { type, amount } = balanceOf(account);
  return type === 'withdrawAble' || type === 'adjustWithdrawAble' ? amount : 0;
}

/** Returns the smallest and the largest amount that Morvane pays out at once. */
function limits() {
  const { minimumWithdrawAmount, maximumWithdrawAmount } = configuration();
  return { least: minimumWithdrawAmount, most: maximumWithdrawAmount || Infinity };
}

/** Returns the error text for a typed amount, or `undefined` if the amount is valid. */
export function problemOf(typed: string, balance: number) {
  const { least = 0, most } = limits();
  const amount = readAmount(typed);
  if (!typed.trim()) return t('please_input_amount');
  if (!amount) return t('please_enter_valid_amount');
  if (amount < least) return t('withdraw_amount_grater_than', { amount: PriceConverter.exactly(least) });
  if (amount > most) return t('maximum_withdraw_amount_is', { amount: PriceConverter.exactly(most) });
  return amount > balance ? t('insufficient_balance') : undefined;
}

const steps = [500, 1000, 5000, 10_000, 20_000, 50_000, 100_000, 500_000];

/** Returns suggestions for the amount: the smallest one, round ones, and the largest one. */
export function quickAmounts(balance: number) {
  const { least = 0, most } = limits();
  const all = Math.min(balance, most);
  const amounts = [least || 100, ...steps, all].filter(
    (amount) => amount > 0 && amount >= least && amount <= all,
  );
  return [...new Set(amounts)].toSorted((a, b) => a - b);
}

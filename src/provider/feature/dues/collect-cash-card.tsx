/*
 * Shows the open balance and starts the way of settling it that fits its type. The type from
 * balanceOf selects the texts and also the kind of button: a link to the withdrawal page if the
 * provider is owed the rest, otherwise a call of settle. From there, setting off goes straight to
 * the transaction controller, while a payment first has to pass the configured conditions and then
 * continues in the payment method dialog.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvTransactionController } from '#/provider/feature/withdrawal/pv-transaction-controller';
import { pages } from '#/provider/pages';
import { sumOf } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { showMessage } from '#/ui/messages';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { WholeLine } from '#/ui/whole-line';

import { balanceOf, leastPayout, type TransactionType } from './balance';
import { openPaymentMethodDialog } from './payment-method-dialog';

/** Title, explanation and button text for each kind of balance. */
const words = {
  payable: ['payable_balance', 'payable_balance_text', 'pay_now'],
  withdrawAble: ['receivable_balance', 'receivable_balance_text', 'withdraw'],
  adjustAndPayable: ['final_payable_balance', 'final_payable_balance_text', 'adjust_and_pay'],
  adjustWithdrawAble: ['final_receivable_balance', 'final_receivable_balance_text', 'adjust_and_withdraw'],
  adjust: ['adjustable_balance', 'adjustable_balance_text', 'adjust'],
  // If the balance is too small to be paid out yet, there is no button.
  none: ['receivable_balance', 'receivable_from', undefined],
} as const satisfies Record<TransactionType, unknown>;

function settle(type: keyof typeof words, amount: number) {
  // Must come before the checks below: setting off moves no money, so neither digital payment nor
  // the minimum payment matters to it.
  if (type === 'adjust') return find(PvTransactionController).adjustTransaction();
  const { digitalPayment, minPayableAmount = 0 } = configuration();
  // Only an explicit false stops the payment; a setting that is undefined lets it go on.
  if (digitalPayment === false) return showMessage(t('no_payment_option_available'), { toast: true });
  // Reached by plain 'payable' debts, such as 5 with a minimum of 10. With a debt on both sides,
  // typeOf has already turned such a small rest into 'adjust'.
  if (amount < minPayableAmount)
    return showMessage(`${t('minimum_payable_amount')} ${PriceConverter.exactly(minPayableAmount)}`, {
      toast: true,
    });
  return openPaymentMethodDialog(amount);
}

/** Card with the balance between Morvane and the provider, and a button to settle it. */
export const CollectCashCard = observer(function CollectCashCard() {
  // Without a loaded profile both debts default to 0, so the card stays hidden.
  const balance = balanceOf(find(PvUserProfileController).providerInfo?.owner?.account);
  const { type, amount, payable, receivable } = balance;
  // Equal debts don't hide the card: 50 against 50 is 'adjust' with an amount of 50.
  if (amount === 0) return null;
  const [name, text, action] = words[type];
  // For `adjust`, `amount` is not the difference between `payable` and `receivable`.
  const rest = type === 'adjust' ? sumOf(payable, -receivable) : 0;
  // Debts of 505 and 500 with a minimum payment of 10 give 'adjust' and a rest of 5. The title and
  // the large number then speak of the 5 that remains, and the text of the 500 to set off. If the
  // rest is 0, the usual title and the amount are shown instead.
  const title = rest > 0 ? 'final_payable_balance' : rest < 0 ? 'final_receivable_balance' : name;
  return (
    <section className="card mb-3 flex flex-col items-center p-5 text-center">
      <h2 className="font-medium">{t(title)}</h2>
      <b dir="ltr" className="text-huge text-brand @container my-1 w-full leading-snug">
        <WholeLine>{PriceConverter.exactly(Math.abs(rest) || amount)}</WholeLine>
      </b>
      <p className="text-hint max-w-md text-balance">
        {t(text, { amount: PriceConverter.exactly(type === 'none' ? leastPayout() : amount) })}
      </p>
      {action &&
        (type === 'withdrawAble' || type === 'adjustWithdrawAble' ? (
          <PageLink to={pages.requestWithdrawal({})} className="button button-filled mt-4 min-w-56">
            {t(action)}
          </PageLink>
        ) : (
          <Button className="mt-4 min-w-56" onClick={() => settle(type, amount)}>
            {t(action)}
          </Button>
        ))}
    </section>
  );
});

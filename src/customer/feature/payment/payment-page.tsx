/*
 * Draws the ways to pay that a `PaymentChoice` offers: the wallet as a card with a button, the
 * other methods as a list, and the accounts for a money transfer. The components keep no choice of
 * their own. They write the customer's choices into the shared `PaymentChoice`, whose derived
 * values then decide what is shown, what is selected and what is disabled.
 */
import { Banknote, Landmark, Wallet } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useId } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { poisha } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { gatewayOption } from '#/shared/payment/gateway-sheet';
import { Announcement } from '#/ui/announcement';
import { Button } from '#/ui/button';
import { ChipChoice } from '#/ui/fields/chip-choice';
import { Choice } from '#/ui/fields/choice';
import type { Option } from '#/ui/fields/option';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { OfflineMethods } from './offline-methods';
import type { PaymentChoice } from './payment-choice';

/** Returns a payment method's label, note and icon. */
export function optionOf(method: string): Option {
  if (method === 'cash_after_service')
    return {
      value: method,
      label: t('pay_after_service'),
      icon: <Banknote size={24} strokeWidth={1.7} aria-hidden className="text-accent mx-2" />,
    };
  if (method === 'offline_payment')
    return {
      value: method,
      label: t('pay_offline'),
      note: t('pay_offline_hint'),
      icon: <Landmark size={24} strokeWidth={1.7} aria-hidden className="text-accent mx-2" />,
    };
  // Any other name is taken for an online payment, which matches how `PaymentChoice` treats names
  // other than cash, wallet and transfer.
  return gatewayOption(method);
}

/** Choice of the payment method for a cart, an offer or an existing booking. */
export const PaymentPage = observer(function PaymentPage({ payment }: { payment: PaymentChoice }) {
  const { offered, method, isCoveredByWallet, isRepeat } = payment;
  if (payment.isEmpty)
    return <p className="text-danger py-6 text-center">{t('no_payment_method_available')}</p>;
  // With a total of 300 and 500 in the wallet, the wallet covers everything. `method` is then the
  // wallet, which isn't in this list, so the list is dimmed, disabled and shown without a
  // selection. With only 200 in the wallet, the list stays active and its label asks for the
  // remaining 100.
  return (
    <div className="grid grid-cols-1 gap-3">
      {payment.offersWallet && <WalletPaymentView payment={payment} />}
      {offered.length > 0 && (
        <div className={isCoveredByWallet ? 'opacity-50' : ''}>
          <Choice
            look="cards"
            label={
              payment.shares.isPartial
                ? t('pay_the_rest_amount_hint', { amount: PriceConverter.exactly(payment.shares.due) })
                : t('choose_payment_method')
            }
            disabled={isCoveredByWallet}
            value={isCoveredByWallet ? undefined : method}
            onChange={(chosen) => {
              // The choice is kept even if it stops being offered, for example when using the
              // wallet narrows the list. `method` ignores it until it is offered again.
              payment.chosen = chosen;
            }}
            // Repeated bookings can only be paid in cash.
            options={offered.map((one) => ({
              ...optionOf(one),
              ...(isRepeat && { label: t('cash_after_each_visit') }),
            }))}
          />
        </div>
      )}
      {method === 'offline_payment' && <OfflineChoice payment={payment} />}
    </div>
  );
});

/**
 * Shows the wallet's whole balance while it isn't used, and its part of the bill once it is. The
 * rest of the balance is worked out in hundredths and divided by 100 at the end, because plain
 * fractions are inexact: 0.3 - 0.1 gives 0.19999999999999998, but (30 - 10) / 100 gives 0.2.
 */
const WalletPaymentView = observer(function WalletPaymentView({ payment }: { payment: PaymentChoice }) {
  const { usesWallet, walletBalance, shares } = payment;
  // Connects the button with the line that names the wallet, because the button itself only says
  // "use" or "remove".
  const id = useId();
  const share = usesWallet
    ? t('wallet_pays', { amount: PriceConverter.exactly(shares.walletPart) })
    : t('wallet_balance', { amount: PriceConverter.exactly(walletBalance) });
  return (
    <section
      className={`card border-line large-letters:flex-wrap flex items-center gap-3 border px-4 py-3 ${usesWallet ? 'border-accent ring-accent ring-1' : ''}`}
    >
      <Wallet size={24} strokeWidth={1.7} aria-hidden className="text-accent mx-2 shrink-0" />
      <p className="large-letters:basis-3/5 min-w-0 flex-1">
        <span id={id}>{t('pay_via_wallet')}</span>
        <span className="text-hint text-small block">{share}</span>
        {usesWallet && (
          <span className="text-hint text-small block">
            {t('wallet_remaining_balance', {
              amount: PriceConverter.exactly((poisha(walletBalance) - poisha(shares.walletPart)) / 100),
            })}
          </span>
        )}
      </p>
      <Button
        small
        look={usesWallet ? 'soft' : 'outlined'}
        about={id}
        className="min-h-11"
        onClick={() => {
          // This is only the customer's wish. The wallet pays nothing unless `offersWallet` holds
          // as well.
          payment.usesWallet = !usesWallet;
        }}
      >
        {t(usesWallet ? 'remove' : 'use')}
      </Button>
      <Announcement of={share}>{share}</Announcement>
    </section>
  );
});

/** Choice of the account to which the customer transfers the money outside the app. */
const OfflineChoice = observer(function OfflineChoice({ payment }: { payment: PaymentChoice }) {
  // `PaymentChoice` has already started loading this list when it was created. Without a choice,
  // the first account is selected. If the list is empty, there is no account id, so `problem`
  // keeps the customer from going on.
  return (
    <Loaded load={find(OfflineMethods).list}>
      {(methods) =>
        methods.length === 0 ? (
          <p className="text-danger">{t('no_offline_payment_method_available')}</p>
        ) : (
          <ChipChoice
            hideLabel
            label={t('pay_offline')}
            options={methods.map(({ id = '', methodName = '' }) => ({ value: id, label: methodName }))}
            value={payment.offlineMethodId}
            onChange={(id) => {
              payment.offlineMethodId = id;
            }}
          />
        )
      }
    </Loaded>
  );
});

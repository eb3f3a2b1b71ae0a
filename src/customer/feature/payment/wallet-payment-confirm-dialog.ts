import { Images } from '#/customer/images';
import { PriceConverter } from '#/shared/money/price-converter';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

import type { PaymentChoice } from './payment-choice';

/**
 * Asks whether the wallet should pay a part of the price. Called if the wallet was to pay everything, but the
 * price has risen above its balance.
 */
export async function askToPayByWallet(payment: PaymentChoice) {
  payment.usesWallet = await confirm({
    title: t('want_to_pay_partially_with_wallet'),
    picture: Images.walletMenu,
    description: t('can_be_paid_via_wallet', {
      balance: PriceConverter.exactly(payment.shares.walletPart),
      due: PriceConverter.exactly(payment.shares.due),
    }),
    yes: t('yes_pay'),
    back: false,
  });
}

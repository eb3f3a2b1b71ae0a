import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { orSayWhy } from '#/shared/api/ask';
import { openGateways } from '#/shared/payment/gateway-sheet';
import { payOnline } from '#/shared/payment/pay-online';
import { showMessage } from '#/ui/messages';
import { behindLoaderOrBack } from '#/ui/panels/behind-loader';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { balanceOf, isSettled } from './balance';

/** Asks for a payment method, and opens the payment of an amount to Morvane. */
export const openPaymentMethodDialog = (amount: number) =>
  openGateways(t('choose_payment_method'), {
    amount,
    yes: t('select'),
    async pay(method) {
      if (!(await behindLoaderOrBack(isStillOwed(amount), ''))) return;
      const { payable } = balanceOf(find(PvUserProfileController).providerInfo?.owner?.account);
      await payOnline({
        purpose: 'provider_due',
        about: { amount: String(amount), payable: String(payable) },
        method,
        query: { amount, is_provider_due: 1 },
      });
    },
  });

/** Returns whether the provider still owes this amount. If not, shows a message: another device may have paid. */
export async function isStillOwed(amount: number) {
  const info = await orSayWhy(find(PvUserProfileController).fetchProviderInfo());
  if (!info) return false;
  const { account } = info.owner ?? {};
  const now = balanceOf(account);
  if (now.payable > now.receivable && now.amount === amount) return true;
  showMessage(t(isSettled(account) ? 'nothing_left_to_pay' : 'balance_changed_look_again'), { type: 'info' });
  return false;
}

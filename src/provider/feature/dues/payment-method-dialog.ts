import { openGateways } from '#/shared/payment/gateway-sheet';
import { payOnline } from '#/shared/payment/pay-online';
import { t } from '#/ui/texts';

/** Pays an amount to the platform. */
export const openPaymentMethodDialog = (amount: number) =>
  openGateways(t('choose_payment_method'), {
    amount,
    yes: t('select'),
    pay: (method) => payOnline({ purpose: 'provider_due', method, query: { amount, is_provider_due: 1 } }),
  });

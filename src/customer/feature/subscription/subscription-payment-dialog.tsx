/*
 * Lets the customer choose how to pay for one plan, and hands the choice to the subscription
 * controller. The options come from the configuration, and the wallet's balance from the loaded
 * profile. The controller does the payment itself, including the payment page for online methods,
 * and this sheet closes once that has succeeded.
 */
import { Wallet } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { optionOf } from '#/customer/feature/payment/payment-page';
import { UserController } from '#/customer/feature/profile/user-controller';
import { whenDone } from '#/shared/api/change';
import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { Choice } from '#/ui/fields/choice';
import { Form } from '#/ui/fields/form';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SubscriptionController } from './subscription-controller';
import type { Plans } from './subscription-model';

/** Asks for the payment method of a plan. */
export const openSubscriptionPayment = (plan: Plans) =>
  navigator.sheet(<SubscriptionPaymentDialog plan={plan} />, {
    title: plan.planName ?? t('subscription_plan'),
  });

const SubscriptionPaymentDialog = observer(function SubscriptionPaymentDialog({ plan }: { plan: Plans }) {
  const layer = useLayer();
  const subscriptions = find(SubscriptionController);
  const { walletStatus, paymentGateways = [] } = configuration();
  const { walletBalance = 0 } = find(UserController).userInfoModel ?? {};
  const { price = 0 } = plan;
  // A balance equal to the price is enough. Without a loaded profile the balance counts as 0, so
  // the wallet can then pay only for a plan whose price is 0 or missing.
  const isEnough = walletBalance >= price;
  // A wallet that is short stays in the list, disabled and with a note that shows its balance.
  // Gateways without a name are left out.
  const methods = [
    ...(walletStatus
      ? [
          {
            value: 'wallet',
            label: t('pay_via_wallet'),
            note: t(isEnough ? 'wallet_balance' : 'wallet_is_short', {
              amount: PriceConverter.exactly(walletBalance),
            }),
            icon: <Wallet size={24} strokeWidth={1.7} aria-hidden className="text-accent mx-2" />,
            disabled: !isEnough,
          },
        ]
      : []),
    ...paymentGateways.flatMap(({ gateway }) => (gateway ? [optionOf(gateway)] : [])),
  ];
  // Only the wallet's option is given `disabled` here, so the property has to be looked for before
  // it is read.
  const open = methods.filter((method) => !('disabled' in method && method.disabled));
  // Selects a method in advance if it is the only usable one. With a price of 500, a balance of
  // 200 and one gateway, that gateway is selected. This is only the initial value: a balance that
  // changes later doesn't alter the selection.
  const [chosen, setChosen] = useState(open.length === 1 ? open[0]?.value : undefined);
  // Keeps the mark from when the sheet opened. If the profile is reloaded meanwhile and shows a
  // new plan, the controller can still tell that it began after this sheet was opened, and doesn't
  // pay again.
  const [before] = useState(subscriptions.running);
  const [checked, setChecked] = useState(false);
  // The error for a missing method shows only after the first attempt. If the payment fails, the
  // sheet stays open for another try.
  const pay = async () => {
    setChecked(true);
    if (!chosen) return;
    await whenDone(subscriptions.paySubscriptionAmount(plan, chosen, before), () => layer.close());
  };
  return (
    <Form send={pay} className="flex flex-col gap-4 p-5">
      <p className="text-large flex justify-between font-bold">
        {t('total_price')} <span dir="ltr">{PriceConverter.exactly(price)}</span>
      </p>
      {methods.length > 0 ? (
        <Choice
          look="cards"
          label={t('choose_payment_method')}
          value={chosen}
          onChange={setChosen}
          options={methods}
          error={checked && !chosen ? t('select_payment_method') : undefined}
        />
      ) : (
        <p className="text-danger text-center">{t('no_payment_method_available')}</p>
      )}
      <Button type="submit" wide disabled={methods.length === 0}>
        {t('complete_payment')}
      </Button>
    </Form>
  );
});

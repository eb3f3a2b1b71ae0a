/*
 * Asks for an amount and a payment method, and starts an online payment that adds the amount to
 * the wallet. The typed text is read and checked again at each render, but errors appear only
 * after the first attempt to pay. Before the payment starts, the profile is refreshed, because the
 * sum expected afterwards is calculated from its balance.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { optionOf } from '#/customer/feature/payment/payment-page';
import { UserController } from '#/customer/feature/profile/user-controller';
import { poisha } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { payOnline } from '#/shared/payment/pay-online';
import { Button } from '#/ui/button';
import { Choice } from '#/ui/fields/choice';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Asks how much to add to the wallet, and how it is paid. */
export const openAddFund = () =>
  navigator.sheet(<AddFundDialog />, { title: t('add_fund_to_wallet'), width: 480 });

const AddFundDialog = observer(function AddFundDialog() {
  const layer = useLayer();
  const { paymentGateways = [] } = configuration();
  // Leaves out gateways without a name, so that the options, the advance selection and the
  // disabled button all follow the same list.
  const gateways = paymentGateways.flatMap(({ gateway }) => gateway ?? []);
  const [text, setText] = useState('');
  const [chosen, setChosen] = useState(gateways.length === 1 ? gateways[0] : undefined);
  const [tried, setTried] = useState(false);
  const amount = readAmount(text);
  const problem = problemOf(text, amount);

  const pay = async () => {
    setTried(true);
    // `problem` already covers an unreadable amount. The check for undefined is there so that
    // TypeScript knows that `amount` is a number below.
    if (problem || amount === undefined || !chosen) return;
    const { here } = navigator;
    // Load the newest balance: a payment on another device may have changed it.
    const balance = (await find(UserController).refresh())?.walletBalance;
    // Refreshing takes time, and the customer may have left the page by then. Without a balance
    // there would be no expected sum to recognise the payment by, so none is started.
    if (here.isLeft || balance === undefined) return;
    // The sum is added in poisha, which avoids the rounding errors of fractions: 100.50 and 50
    // taka give 10050 + 5000 = 15050. In the query, a whole amount gets one decimal, so 50 is sent
    // as "50.0", while 50.25 stays as it is.
    const opened = await payOnline({
      purpose: 'add-fund',
      // Balance after the payment, in poisha (1/100 taka). Once the wallet's balance has reached it, the app
      // knows that the money has arrived.
      about: { expected: String(poisha(balance) + poisha(amount)) },
      method: chosen,
      query: { amount: Number.isInteger(amount) ? amount.toFixed(1) : amount, is_add_fund: 1 },
    });
    // If no payment was opened, the sheet stays, with the amount and method still filled in.
    if (opened) layer.close();
  };
  return (
    <Form send={pay} className="flex flex-col gap-4 p-5">
      <TextField
        label={t('amount')}
        value={text}
        onChange={setText}
        inputMode="decimal"
        maxLength={20}
        before={PriceConverter.getCurrency()}
        error={tried ? problem : undefined}
      />
      {gateways.length === 0 ? (
        <p className="text-danger">{t('no_payment_method_available')}</p>
      ) : (
        <Choice
          look="cards"
          label={t('choose_payment_method')}
          value={chosen}
          onChange={setChosen}
          options={gateways.map(optionOf)}
          error={tried && !chosen ? t('select_payment_method') : undefined}
        />
      )}
      <Button type="submit" wide disabled={gateways.length === 0}>
        {t('add_fund')}
      </Button>
    </Form>
  );
});

/**
 * Returns the text of the first problem, or undefined if the amount can be paid. The order
 * matters: blank text asks for an amount, text that can't be read is called invalid, and only a
 * number that was read is compared with zero, so "0" gets the last message.
 */
function problemOf(text: string, amount: number | undefined) {
  if (!text.trim()) return t('please_provide_transfer_amount');
  if (amount === undefined) return t('please_enter_valid_amount');
  return amount > 0 ? undefined : t('amount_must_be_greater_than_zero');
}

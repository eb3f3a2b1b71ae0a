import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { configuration } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { Choice } from '#/ui/fields/choice';
import { Form } from '#/ui/fields/form';
import type { Option } from '#/ui/fields/option';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

/** Returns an online payment method as an option with name and logo. */
export function gatewayOption(method: string): Option {
  const gateway = configuration().paymentGateways?.find((one) => one.gateway === method);
  return {
    value: method,
    label: gateway?.label || method,
    icon: (
      <Picture
        src={gateway?.gatewayImageFullPath}
        alt=""
        fit="contain"
        className="h-8 w-10 rounded-md bg-white"
      />
    ),
  };
}

/** Returns the keys of all online payment methods that are available now. */
export function openMethods() {
  const { digitalPayment, paymentGateways = [] } = configuration();
  return digitalPayment ? paymentGateways.flatMap(({ gateway }) => gateway ?? []) : [];
}

interface ChoiceProps {
  value: string | undefined;
  onChange: (gateway: string) => void;
  /** Whether to show an error if no method is chosen. */
  checked: boolean;
}

/** Choice between the available online payment methods. */
export const GatewayChoice = observer(function GatewayChoice({ value, onChange, checked }: ChoiceProps) {
  const methods = openMethods();
  if (methods.length === 0)
    return <p className="text-danger text-center">{t('no_payment_method_available')}</p>;
  return (
    <Choice
      hideLabel
      look="cards"
      label={t('select_payment_method')}
      value={value}
      onChange={onChange}
      options={methods.map(gatewayOption)}
      error={checked && !value ? t('select_payment_method') : undefined}
    />
  );
});

interface GatewaysProps {
  amount: number;
  /** Label of the button that opens the payment page. */
  yes: string;
  /** Opens the payment page of the chosen gateway. */
  pay: (gateway: string) => unknown;
}

/** Opens a sheet that asks how to pay an amount online. */
export const openGateways = (title: string, gateways: GatewaysProps) =>
  navigator.sheet(<Gateways {...gateways} />, { title, width: 480 });

const Gateways = observer(function Gateways({ amount, yes, pay }: GatewaysProps) {
  const layer = useLayer();
  const methods = openMethods();
  const [chosen, setChosen] = useState(methods.length === 1 ? methods[0] : undefined);
  const [checked, setChecked] = useState(false);
  const goOn = () => {
    setChecked(true);
    if (!chosen) return undefined;
    layer.close();
    return pay(chosen);
  };
  return (
    <Form send={goOn}>
      <div className="px-5 pt-1 pb-3">
        <p className="mb-4 text-center">
          <span className="text-hint block">{t('amount_due')}</span>
          <strong dir="ltr" className="text-over-large">
            {PriceConverter.exactly(amount)}
          </strong>
        </p>
        <GatewayChoice value={chosen} onChange={setChosen} checked={checked} />
      </div>
      <div className="bg-card sticky bottom-0 px-5 pt-2 pb-5">
        <Button type="submit" wide disabled={methods.length === 0}>
          {yes}
        </Button>
      </div>
    </Form>
  );
});

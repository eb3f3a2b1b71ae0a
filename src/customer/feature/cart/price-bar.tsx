import { observer } from 'mobx-react-lite';

import { PriceConverter } from '#/shared/money/price-converter';
import { Button } from '#/ui/button';
import { t } from '#/ui/texts';

interface PriceBarProps {
  /** Label of the amount, "Total price" by default. */
  label?: string | undefined;
  amount: number;
  busy?: boolean;
  disabled?: boolean;
  onClick: () => unknown;
  /** Label of the button. */
  children: string;
}

/** Amount to pay, with a button for the next step. */
export const PriceBar = observer(function PriceBar({ label, amount, ...button }: PriceBarProps) {
  return (
    <div className="flex items-center gap-4">
      <p className="min-w-0">
        <span className="text-hint text-small block">{label ?? t('total_price')}</span>
        <strong dir="ltr" className="text-large">
          {PriceConverter.exactly(amount)}
        </strong>
        {!label && <span className="text-hint text-small block">{t('with_vat_and_charges')}</span>}
      </p>
      <Button className="flex-1" {...button} />
    </div>
  );
});

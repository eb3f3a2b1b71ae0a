/*
 * Lays out one row of a bill, with a label and a formatted price, as a `dt` and `dd` pair that
 * belongs inside a `dl`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';

interface AmountLineProps {
  label: ReactNode;
  amount: number | undefined;
  /** Sign before the amount: added to the total, or subtracted from it. */
  sign?: '+' | '−';
  strong?: boolean;
}

/**
 * A missing amount counts as 0, and 0 is shown without its sign. The sign is only text and doesn't
 * negate the value, so a discount of 50 is passed as 50 with "−", not as −50.
 */
export const AmountLine = observer(function AmountLine({ label, amount = 0, sign, strong }: AmountLineProps) {
  return (
    <div className={`flex items-baseline justify-between gap-4 ${strong ? 'text-brand font-bold' : ''}`}>
      <dt className={`min-w-0 wrap-anywhere ${strong ? '' : 'text-hint'}`}>{label}</dt>
      <dd dir="ltr" className="shrink-0">
        {sign && amount > 0 && `${sign} `}
        {PriceConverter.exactly(amount)}
      </dd>
    </div>
  );
});

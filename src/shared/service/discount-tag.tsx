import { observer } from 'mobx-react-lite';

import type { Discount } from '#/shared/money/discount';
import { PriceConverter } from '#/shared/money/price-converter';

/** Label with a discount, such as "10% off". */
export const DiscountTag = observer(function DiscountTag({ discount }: { discount: Discount }) {
  const { discountAmount = 0, discountAmountType } = discount;
  if (discountAmount <= 0) return null;
  return (
    <span className="text-tiny bg-danger-ground rounded-md px-1.5 py-0.5 font-semibold whitespace-nowrap text-white">
      {PriceConverter.percentageOrAmount(discountAmount, discountAmountType)}
    </span>
  );
});

/**
 * Discount label for the corner of a service's card. It has to be the card's last element: otherwise screen
 * readers would read it before the service's name, as if it belonged to the previous card.
 */
export const CornerTag = ({ discount, className }: { discount: Discount; className: string }) => (
  <div className={`pointer-events-none absolute flex ${className}`}>
    <DiscountTag discount={discount} />
  </div>
);

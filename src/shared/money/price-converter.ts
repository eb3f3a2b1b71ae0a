import { configuration, side } from '#/shared/side/side';
import { digits } from '#/ui/texts';

import { type Discount, firstDiscount } from './discount';
import { poisha } from './poisha';
import { priceTexts } from './price-texts';

type DiscountRows = Parameters<typeof firstDiscount>[0];

interface Discounted {
  readonly serviceDiscount?: DiscountRows;
  readonly campaignDiscount?: DiscountRows;
  readonly category?:
    | { readonly categoryDiscount?: DiscountRows; readonly campaignDiscount?: DiscountRows }
    | undefined;
}

/** Holds until the configuration is here: the first prices would change before the reader's eyes. */
const taka = { currencySymbol: '৳', currencyDecimalPoint: 0 };
const currency = () => {
  const settings = configuration();
  const isHere = (settings.currencySymbol ?? settings.currencyDecimalPoint) !== undefined;
  return isHere ? { currencySymbol: taka.currencySymbol, ...settings } : taka;
};

const prices = priceTexts(currency, () => side().prices);

/** The business's prices, with the digits of the user's language. */
export const PriceConverter = {
  getCurrency: prices.getCurrency,

  convertPrice: (...price: Parameters<typeof prices.convertPrice>) => digits(prices.convertPrice(...price)),

  /** To the poisha, also where prices have no decimals: such sums have to add up. */
  exactly: (price = 0) =>
    digits(
      prices.convertPrice(poisha(price) / 100, {
        isShowLongPrice: true,
        decimalPointCount: poisha(price) % 100 === 0 ? undefined : 2,
      }),
    ),

  /** For overviews: from 10,000 on in thousands or millions, below that to the poisha. */
  inShort: (price = 0) =>
    Math.abs(price) < 10_000 ? PriceConverter.exactly(price) : PriceConverter.convertPrice(price),

  percentageOrAmount: (...discount: Parameters<typeof prices.percentageOrAmount>) =>
    digits(prices.percentageOrAmount(...discount)),

  /** The discount that applies to a service; `convertPrice` takes it off. Those who do the work see only its own. */
  discountCalculation: ({ serviceDiscount, campaignDiscount, category }: Discounted): Discount =>
    side().role === 'customer'
      ? firstDiscount(
          serviceDiscount,
          campaignDiscount,
          category?.categoryDiscount,
          category?.campaignDiscount,
        )
      : firstDiscount(serviceDiscount),
};

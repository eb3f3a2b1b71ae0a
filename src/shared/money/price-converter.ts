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

/** Currency until the configuration is loaded, so that the first prices don't change on the screen. */
const defaultCurrency = { currencySymbol: '৳', currencyDecimalPoint: 0 };
const currency = () => {
  const settings = configuration();
  const isHere = (settings.currencySymbol ?? settings.currencyDecimalPoint) !== undefined;
  return isHere ? { currencySymbol: defaultCurrency.currencySymbol, ...settings } : defaultCurrency;
};

const prices = priceTexts(currency, () => side().prices);

/** Formats prices by the server's settings, in the digits of the user's language. */
export const PriceConverter = {
  getCurrency: prices.getCurrency,

  convertPrice: (...price: Parameters<typeof prices.convertPrice>) => digits(prices.convertPrice(...price)),

  /**
   * Formats an amount with its poisha (1/100 taka), even if prices are shown without decimals, so that sums
   * add up.
   */
  exactly: (price = 0) =>
    digits(
      prices.convertPrice(poisha(price) / 100, {
        isShowLongPrice: true,
        decimalPointCount: poisha(price) % 100 === 0 ? undefined : 2,
      }),
    ),

  /** Formats an amount for overviews: exact below 10,000, from there on in thousands or millions. */
  inShort: (price = 0) =>
    Math.abs(price) < 10_000 ? PriceConverter.exactly(price) : PriceConverter.convertPrice(price),

  percentageOrAmount: (...discount: Parameters<typeof prices.percentageOrAmount>) =>
    digits(prices.percentageOrAmount(...discount)),

  /** Returns the discount for `convertPrice`. Providers and servicemen see only the service's own discount. */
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

/*
 * Writes prices in the configured currency and picks a service's discount, by joining the shared
 * price texts with a lookup in the service and its category.
 */
import { type Discount, firstDiscount } from '#/shared/money/discount';
import { priceTexts } from '#/shared/money/price-texts';

import { configuration } from './configuration';

/**
 * Taken from `firstDiscount` itself, so the two can't drift apart.
 */
type DiscountRows = Parameters<typeof firstDiscount>[0];

interface Discounted {
  readonly serviceDiscount?: DiscountRows;
  readonly campaignDiscount?: DiscountRows;
  readonly category?:
    | { readonly categoryDiscount?: DiscountRows; readonly campaignDiscount?: DiscountRows }
    | undefined;
}

/**
 * `currency` gets the function, not its result, so new settings count at once. The order of
 * arguments to `firstDiscount` is the order of precedence.
 */
export const PriceConverter = {
  ...priceTexts({ currency: configuration, gap: '', short: 'cut' }),

  /** The discount that applies to a service; `convertPrice` takes it off. */
  discountCalculation: ({ serviceDiscount, campaignDiscount, category }: Discounted): Discount =>
    firstDiscount(serviceDiscount, campaignDiscount, category?.categoryDiscount, category?.campaignDiscount),
};

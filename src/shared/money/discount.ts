/** Fields of a discount that are needed to subtract it from a price. */
export interface Discount {
  readonly discountAmount?: number | undefined;
  /** "percent" or "amount". */
  readonly discountAmountType?: string | undefined;
  readonly minPurchase?: number | undefined;
  /** Limit for a discount in percent, as an amount of money; 0 for no limit. */
  readonly maxDiscountAmount?: number | undefined;
}

type DiscountRows = readonly { readonly discount?: Discount | undefined }[] | undefined;

export function discountOn(price: number, discount: Discount = {}) {
  const { discountAmount = 0, discountAmountType, maxDiscountAmount } = discount;
  if (discountAmountType === 'amount') return between(0, discountAmount, price);
  if (discountAmountType !== 'percent') return 0;
  return between(0, (price * discountAmount) / 100, Math.min(price, maxDiscountAmount || Infinity));
}

const between = (least: number, value: number, most: number) => Math.max(least, Math.min(value, most));

export const firstDiscount = (...lists: DiscountRows[]): Discount =>
  lists.find((rows) => rows?.length)?.[0]?.discount ?? {};

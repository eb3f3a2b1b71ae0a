import { amount, flag01, integer, type Of, one, record, text } from '#/shared/records/record';

/** Discount on a service or a category, or by a coupon. */
export const Discount = record({
  id: text,
  discountTitle: text,
  /** Kind of thing that is discounted, such as "service" or "category". */
  discountType: text,
  discountAmount: amount,
  /** "percent" or "amount". */
  discountAmountType: text,
  minPurchase: amount,
  /** Limit for a discount in percent, as an amount of money; 0 for no limit. */
  maxDiscountAmount: amount,
  limitPerUser: integer,
  promotionType: text,
  isActive: flag01,
  startDate: text,
  endDate: text,
  createdAt: text,
  updatedAt: text,
});
export type Discount = Of<typeof Discount>;

/** Fields that link a discount to one service or category. */
export const campaignLink = {
  id: integer,
  discountId: text,
  discountType: text,
  /** Id of the service or category. */
  typeWiseId: text,
  createdAt: text,
  updatedAt: text,
};

export const ServiceDiscount = record({ ...campaignLink, discount: one(Discount) });
export type ServiceDiscount = Of<typeof ServiceDiscount>;

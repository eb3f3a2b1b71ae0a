import { amount, flag01, integer, type Of, one, record, text } from '#/shared/records/record';

/** The rule of a discount, whether a service, a category or a coupon brings it. */
export const Discount = record({
  id: text,
  discountTitle: text,
  /** What it is attached to. */
  discountType: text,
  discountAmount: amount,
  /** "percent" or "amount". */
  discountAmountType: text,
  minPurchase: amount,
  /** The most that a percentage takes off; 0 for no limit. */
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

/** Ties a discount to the one thing that it makes cheaper. */
export const campaignLink = {
  id: integer,
  discountId: text,
  discountType: text,
  /** The id of that thing. */
  typeWiseId: text,
  createdAt: text,
  updatedAt: text,
};

export const ServiceDiscount = record({ ...campaignLink, discount: one(Discount) });
export type ServiceDiscount = Of<typeof ServiceDiscount>;

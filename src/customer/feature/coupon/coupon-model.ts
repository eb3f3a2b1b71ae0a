/*
 * Describes the coupon record read from the server's JSON and the discount nested in it, which
 * carries the amounts and dates.
 */
import { flag01, type Of, one, record, text } from '#/shared/records/record';
import { Discount } from '#/shared/service/discount-model';

export const CouponModel = record({
  id: text,
  couponType: text,
  couponCode: text,
  discountId: text,
  isActive: flag01,
  isUsed: flag01,
  createdAt: text,
  updatedAt: text,
  discount: one(Discount),
});
export type CouponModel = Of<typeof CouponModel>;

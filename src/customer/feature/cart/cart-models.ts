import { ProviderData } from '#/shared/provider/provider-model';
import { amount, integer, many, type Of, one, readOnly, record, text } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';

/** A cart item: one variation of a service. Its amounts are for the whole quantity. */
export const CartModel = record({
  id: text,
  serviceId: text,
  categoryId: text,
  /** Id of the subcategory. It is the same for all items in a cart. */
  subCategoryId: text,
  variantKey: text,
  /** Price of one unit. */
  serviceCost: amount,
  quantity: integer,
  discountAmount: amount,
  campaignDiscount: amount,
  couponDiscount: amount,
  referralDiscount: amount,
  couponCode: text,
  remainingUses: readOnly(integer),
  taxAmount: amount,
  totalCost: amount,
  service: one(Service),
  provider: one(ProviderData),
});
export type CartModel = Of<typeof CartModel>;

/** The server's response about the cart, with the balance of the customer's wallet. */
export const Cart = record({
  cart: one(record({ data: many(CartModel) })),
  walletBalance: amount,
  totalCost: amount,
  referralAmount: amount,
  proDiscountAmount: amount,
  /** Kind of discount that the subscription gives: "discount", "coupon" or "service_fee". */
  proBenefitType: text,
});
export type Cart = Of<typeof Cart>;

/**
 * Request body that adds a variation of a service to the cart, or sets its quantity if it is there already.
 */
export const CartModelBody = record({
  serviceId: text,
  categoryId: text,
  subCategoryId: text,
  variantKey: text,
  quantity: text,
  providerId: text,
  guestId: text,
});
export type CartModelBody = Of<typeof CartModelBody>;

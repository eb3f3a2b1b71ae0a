import { ProviderData } from '#/shared/provider/provider-model';
import { amount, integer, many, type Of, one, readOnly, record, text } from '#/shared/records/record';
import { Service } from '#/shared/service/service-model';

/** One variation of a service in the cart, with its price for the whole quantity. */
export const CartModel = record({
  id: text,
  serviceId: text,
  categoryId: text,
  /** The same for all lines of a cart. */
  subCategoryId: text,
  variantKey: text,
  /** Of one unit. */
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

/** The cart as the server holds it, for an account or a guest. */
export const Cart = record({
  cart: one(record({ data: many(CartModel) })),
  walletBalance: amount,
  totalCost: amount,
  referralAmount: amount,
  proDiscountAmount: amount,
  /** "discount", "coupon" or "service_fee". */
  proBenefitType: text,
});
export type Cart = Of<typeof Cart>;

/** What puts a variation into the cart; one that is there already gets the new quantity. */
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

import type { Cart, CartModel } from '#/customer/feature/cart/cart-models';
import { poisha } from '#/shared/money/poisha';

/** Price of a booking and the amounts that it consists of, in taka. Discounts are positive numbers. */
export interface Price {
  subTotal: number;
  discount: number;
  campaignDiscount: number;
  couponDiscount: number;
  referralDiscount: number;
  tax: number;
  fee: number;
  /** Discount by the customer's subscription. `proBenefit` says what it applies to, such as "service_fee". */
  proDiscount: number;
  proBenefit: string | undefined;
  total: number;
}

interface Order {
  cart: Cart;
  /** Number of visits, if the cart is booked for several days. */
  days?: number;
  /** Morvane's fee, charged once for the whole booking. */
  fee?: number;
}

/** Returns on how many booked days the cart's coupon gives a discount, or undefined if there is no coupon. */
export function couponDaysOf(lines: readonly CartModel[], days: number) {
  const { couponCode, remainingUses = days } = lines[0] ?? {};
  return couponCode ? Math.min(days, remainingUses) : undefined;
}

/** Calculates the price of a cart. All steps of the checkout call this, and none stores the result. */
export function priceOf({ cart, days: wanted = 1, fee = 0 }: Order): Price {
  const { cart: { data: lines = [] } = {}, referralAmount, proDiscountAmount, proBenefitType } = cart;
  const days = Math.max(1, wanted);
  const couponDays = couponDaysOf(lines, days) ?? 0;
  const sum = (amount: (line: CartModel) => number | undefined) =>
    lines.reduce((whole, line) => whole + poisha(amount(line)), 0);

  const parts = {
    subTotal: sum(({ serviceCost = 0, quantity = 1 }) => serviceCost * quantity) * days,
    discount: sum((line) => line.discountAmount) * days,
    campaignDiscount: sum((line) => line.campaignDiscount) * days,
    couponDiscount: sum((line) => line.couponDiscount) * couponDays,
    referralDiscount: poisha(referralAmount),
    tax: sum((line) => line.taxAmount) * days,
    fee: poisha(fee),
    proDiscount:
      poisha(proDiscountAmount) * ({ discount: days, coupon: couponDays }[proBenefitType ?? ''] ?? 1),
  };
  // If `proBenefitType` is "coupon", `couponDiscount` already contains `proDiscount`.
  const price = inTaka(parts, proBenefitType === 'coupon' ? 0 : parts.proDiscount, proBenefitType);
  // If only one day is booked, use the total from the server, which is exactly what it will charge.
  return days === 1 ? { ...price, total: cart.totalCost ?? price.total } : price;
}

interface Offer {
  price: number;
  /** In percent. */
  taxRate?: number | undefined;
  fee?: number;
  referral?: number | undefined;
}

export const priceOfOffer = ({ price, taxRate = 0, fee, referral }: Offer) =>
  inTaka({
    subTotal: poisha(price),
    tax: poisha((price * taxRate) / 100),
    fee: poisha(fee),
    referralDiscount: poisha(referral),
  });

type Parts = Record<Exclude<keyof Price, 'total' | 'proBenefit'>, number>;

const nothing: Parts = {
  subTotal: 0,
  discount: 0,
  campaignDiscount: 0,
  couponDiscount: 0,
  referralDiscount: 0,
  tax: 0,
  fee: 0,
  proDiscount: 0,
};

function inTaka(given: Partial<Parts>, planTakesOff = 0, proBenefit?: string): Price {
  const parts = { ...nothing, ...given };
  const { subTotal, tax, fee, discount, campaignDiscount, couponDiscount, referralDiscount } = parts;
  const off = discount + campaignDiscount + couponDiscount + referralDiscount + planTakesOff;
  const total = Math.max(0, subTotal + tax + fee - off);
  const taka = Object.entries(parts).map(([name, amount]) => [name, amount / 100]);
  return { ...(Object.fromEntries(taka) as Parts), proBenefit, total: total / 100 };
}

/** Splits an amount between the wallet and another payment method. */
export function sharesOf(total: number, walletBalance: number, fromWallet: boolean) {
  const paid = fromWallet ? Math.min(poisha(total), poisha(walletBalance)) : 0;
  const due = poisha(total) - paid;
  return { walletPart: paid / 100, due: due / 100, isPartial: paid > 0 && due > 0 };
}

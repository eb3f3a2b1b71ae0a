import type { Cart, CartModel } from '#/customer/feature/cart/cart-models';
import { poisha } from '#/shared/money/poisha';

/** What a booking costs, part by part. All amounts are positive; those that make it cheaper say so by their names. */
export interface Price {
  subTotal: number;
  discount: number;
  campaignDiscount: number;
  couponDiscount: number;
  referralDiscount: number;
  tax: number;
  fee: number;
  /** What the customer's plan takes off, and of what. */
  proDiscount: number;
  proBenefit: string | undefined;
  total: number;
}

interface Order {
  cart: Cart;
  /** How often the service is done. */
  days?: number;
  /** What the business charges for a booking, once. */
  fee?: number;
}

/** On how many of the days the coupon in the cart makes them cheaper; nothing without a coupon. */
export function couponDaysOf(lines: readonly CartModel[], days: number) {
  const { couponCode, remainingUses = days } = lines[0] ?? {};
  return couponCode ? Math.min(days, remainingUses) : undefined;
}

/** What is to be paid for a cart. Every step of the checkout asks this; none keeps the answer. */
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
  // A coupon that the plan brings is in the coupon's discount already.
  const price = inTaka(parts, proBenefitType === 'coupon' ? 0 : parts.proDiscount, proBenefitType);
  // For one day the server has said what it will take, and that is what the customer has to see.
  return days === 1 ? { ...price, total: cart.totalCost ?? price.total } : price;
}

interface Offer {
  price: number;
  /** In percent. */
  taxRate?: number | undefined;
  fee?: number;
  referral?: number | undefined;
}

/** What is to be paid for a provider's offer. */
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

/** How the wallet and another way of paying share an amount. */
export function sharesOf(total: number, walletBalance: number, fromWallet: boolean) {
  const paid = fromWallet ? Math.min(poisha(total), poisha(walletBalance)) : 0;
  const due = poisha(total) - paid;
  return { walletPart: paid / 100, due: due / 100, isPartial: paid > 0 && due > 0 };
}

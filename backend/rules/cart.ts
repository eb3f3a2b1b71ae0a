import { refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, dayOf } from '../clock.ts';
import { priceIn, reduced, reductionOf, soldService } from '../records/catalogue.ts';
import { rounded, sum } from '../records/money.ts';
import type { Account, State } from '../state.ts';
import type { Booking, Cart, CartLine, Line } from '../tables/bookings.ts';
import type { Coupon, Service } from '../tables/catalogue.ts';
import { joined, money, say } from '../words.ts';

type Asking = Pick<Ask, 'state' | 'now' | 'backend'>;

export const referralDiscount = 50;

export function cartOf(state: State, owner: string): Cart {
  const cart = state.carts.get(owner) ?? { provider_id: null, coupon_id: null, lines: [] };
  state.carts.set(owner, cart);
  return cart;
}

/** Replaces the lines of a cart. An empty cart is deleted, with its chosen provider and coupon. */
export function keepLines(state: State, owner: string, lines: CartLine[]) {
  if (lines.length > 0) cartOf(state, owner).lines = lines;
  else state.carts.delete(owner);
}

/** A line of a booking as an edit requests it. */
export interface Wanted {
  service_id: string;
  variant_key: string;
  quantity: number;
}

/** Finds the line with this variant of a service. */
export const lineIn = (
  lines: readonly Line[],
  { service_id, variant_key }: { service_id: string; variant_key: string },
) => lines.find((line) => line.service_id === service_id && (line.variant_key ?? '') === variant_key);

/** Prices a quantity of a service for one visit, without a coupon. A `booked` line keeps its price. */
function pricedLine(
  ask: Asking,
  service: Service,
  variantKey: string,
  quantity: number,
  zone: string,
  booked?: Line,
): Line {
  const variant = service.variants.find((one) => one.key === variantKey);
  const price = booked?.service_cost ?? priceIn(variant ?? refuse(400, undefined, 'variant_key'), zone);
  const reduction = reductionOf(ask, service);
  const off = reduction ? reduced(reduction.discount, price, quantity) : 0;
  const tax = rounded(((price * quantity - off) * service.tax) / 100);
  const now = at(ask.now);
  return {
    id: ask.state.nextNumber(),
    service_id: service.id,
    service_name: service.name,
    variant_key: variantKey,
    quantity,
    service_cost: price,
    discount_amount: reduction?.promotion === 'discount' ? off : 0,
    campaign_discount_amount: reduction?.promotion === 'campaign' ? off : 0,
    overall_coupon_discount_amount: 0,
    tax_amount: tax,
    total_cost: rounded(price * quantity - off + tax),
    created_at: now,
    updated_at: now,
  };
}

/** Prices an edited line. If its service has been deleted, each piece costs the same as before. */
export function editedLine(
  ask: Asking,
  { service_id, variant_key, quantity }: Wanted,
  zone: string,
  booked?: Line,
): Line {
  const service = ask.state.services.get(service_id);
  if (service) return pricedLine(ask, service, variant_key, quantity, zone, booked);
  if (!booked) return refuse(400, undefined, 'service_info');
  const inProportion = (amount: number) => rounded((amount * quantity) / booked.quantity);
  return {
    ...booked,
    quantity,
    discount_amount: inProportion(booked.discount_amount),
    campaign_discount_amount: inProportion(booked.campaign_discount_amount),
    tax_amount: inProportion(booked.tax_amount),
    total_cost: inProportion(booked.total_cost),
    updated_at: at(ask.now),
  };
}

export const costOf = (line: Line) => line.service_cost * line.quantity;

/** Returns the discount by coupon on a booking, or on one date of a series. */
export const couponOf = ({ lines }: Pick<Booking, 'lines'>) =>
  sum(lines, (line) => line.overall_coupon_discount_amount);

/** Returns the bookings of a customer that aren't cancelled. A series counts as one. */
const ordersOf = (state: State, owner: string) =>
  state.bookings.all(
    (booking) => booking.customer_id === owner && !booking.series_id && booking.booking_status !== 'canceled',
  );

/**
 * Returns how often a customer may still use a coupon; null = without limit. Each date of a series that got
 * the discount counts as a use.
 */
export function remainingUses(state: State, owner: string, coupon: Coupon) {
  const limit = state.discounts.get(coupon.discount_id)?.limit_per_user ?? 0;
  if (limit === 0) return null;
  const uses = state.bookings.all(
    (one) =>
      one.customer_id === owner &&
      one.coupon_id === coupon.id &&
      !one.repeat &&
      one.booking_status !== 'canceled' &&
      couponOf(one) > 0,
  );
  return Math.max(limit - uses.length, 0);
}

export function couponRefusal(ask: Asking, owner: string, coupon: Coupon, cost: number) {
  const { state, now } = ask;
  const discount = state.discounts.get(coupon.discount_id);
  if (!discount || discount.end_date < dayOf(now) || discount.start_date > dayOf(now)) {
    return say('কুপনের মেয়াদ নেই', 'This coupon is not valid now');
  }
  if (remainingUses(state, owner, coupon) === 0)
    return say('কুপনটি আগেই ব্যবহার করেছেন', 'You have already used this coupon');
  if (coupon.coupon_type === 'first_booking' && ordersOf(state, owner).length) {
    return say('কুপনটি কেবল প্রথম বুকিংয়ের জন্য', 'This coupon is for your first booking only');
  }
  if (coupon.coupon_type === 'pro_member' && !currentPlan(state, owner, now)) {
    return say('কুপনটি কেবল প্রো সদস্যদের', 'This coupon is for Pro members only');
  }
  if (cost < discount.min_purchase) {
    return joined(
      say('অন্তত ', 'Book services for at least '),
      money(discount.min_purchase),
      say(' টাকার সার্ভিস নিন', ''),
    );
  }
  if (isOfPlan(state, coupon) && couponOff(discount, cost) < planBenefit(state, cost, feeOf(ask)).amount) {
    return say('আপনার প্ল্যানেই এর চেয়ে বেশি ছাড় আছে', 'Your plan already saves you more than this coupon');
  }
  return undefined;
}

export const currentPlan = (state: State, owner: string, now: number) =>
  state.customerSubscriptions.first(
    (plan) =>
      plan.customer_user_id === owner && plan.status === 'active' && Date.parse(plan.expire_date) > now,
  );

/** Spreads a coupon's discount over lines by their cost. The last line takes the rounding difference. */
export function spread(lines: Line[], off: number) {
  const cost = sum(lines, costOf);
  let left = off;
  for (const [index, line] of lines.entries()) {
    const share = index === lines.length - 1 ? left : rounded((off * costOf(line)) / cost);
    line.overall_coupon_discount_amount = rounded(share);
    left = rounded(left - share);
  }
}

/** Returns a cart's costs for one visit, without services that are no longer sold and a deleted provider. */
export function cartFigures(ask: Asking, owner: string, zone: string) {
  const { state, now } = ask;
  const cart = cartOf(state, owner);
  const entries = cart.lines.flatMap((line) => {
    const service = soldService(state, zone, line);
    return service
      ? [{ cartLine: line, service, line: pricedLine(ask, service, line.variant_key, line.quantity, zone) }]
      : [];
  });
  const lines = entries.map((entry) => entry.line);
  const cost = sum(lines, costOf);
  const found = cart.coupon_id === null ? undefined : state.coupons.get(cart.coupon_id);
  const coupon = found && !couponRefusal(ask, owner, found, cost) ? found : undefined;
  const discount = coupon && state.discounts.get(coupon.discount_id);
  if (discount) spread(lines, Math.min(couponOff(discount, cost), cost));
  const couponTotal = couponOf({ lines });
  const fee = feeOf(ask);
  const referral = lines.length ? referralOf(ask, owner) : 0;
  const pro =
    lines.length === 0 || !currentPlan(state, owner, now)
      ? noBenefit
      : coupon && isOfPlan(state, coupon)
        ? { type: 'coupon' as const, amount: couponTotal }
        : planBenefit(state, cost, fee);
  const total = rounded(
    sum(lines, (line) => line.total_cost) +
      fee -
      couponTotal -
      referral -
      (pro.type === 'coupon' ? 0 : pro.amount),
  );
  return {
    cart,
    provider_id: state.businesses.has(cart.provider_id ?? '') ? cart.provider_id : null,
    entries,
    lines,
    cost,
    coupon,
    couponTotal,
    fee,
    referral,
    pro,
    total: lines.length ? Math.max(total, 0) : 0,
  };
}

/** A coupon reduces the whole cart once, not each piece in it. */
const couponOff = (discount: Parameters<typeof reduced>[0], cost: number) => reduced(discount, cost, 1);

export const feeOf = ({ backend }: Asking) => {
  const { booking_additional_charge, additional_charge_fee_amount } = backend.configuration('customer');
  return booking_additional_charge ? additional_charge_fee_amount : 0;
};

/** Returns the discount on the first booking of a customer who has joined with a referral code. */
export function referralOf({ state, backend }: Asking, owner: string) {
  const account: Account | undefined = state.accounts.get(owner);
  const earns = backend.configuration('customer').referral_earning_status === 1;
  return earns && account?.referred_by && ordersOf(state, owner).length === 0 ? referralDiscount : 0;
}

interface Benefit {
  type: 'discount' | 'coupon' | 'service_fee' | null;
  amount: number;
}
const noBenefit: Benefit = { type: null, amount: 0 };

/** Checks whether a coupon is a benefit of the customer's plan. It replaces the plan's other discount. */
const isOfPlan = ({ planBenefits }: State, { coupon_type }: Coupon) =>
  planBenefits.coupon.status === 1 && coupon_type === 'pro_member';

/** Returns the discount that a plan gives without a coupon. */
function planBenefit({ planBenefits: { discount, service_fee } }: State, cost: number, fee: number): Benefit {
  if (discount.status && (!discount.min_order_status || cost >= discount.min_order_amount)) {
    const amount = rounded((cost * discount.discount) / 100);
    return {
      type: 'discount',
      amount: discount.up_to_amount ? Math.min(amount, discount.up_to_amount) : amount,
    };
  }
  if (
    service_fee.status &&
    fee &&
    (!service_fee.min_booking_status || cost >= service_fee.min_booking_amount)
  ) {
    return { type: 'service_fee', amount: rounded((fee * service_fee.discount_percent) / 100) };
  }
  return noBenefit;
}

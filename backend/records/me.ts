/*
 * Builds the view of a customer's own account, with bookings, wallet and current plan. meView
 * finds the plan first and asks savingsOf for its savings only if there is one; without a plan the
 * related numbers are 0.
 */
import type { Ask } from '../ask.ts';
import { day } from '../clock.ts';
import { couponOf, currentPlan } from '../rules/cart.ts';
import type { Account, State } from '../state.ts';
import type { Booking } from '../tables/bookings.ts';
import type { CustomerSubscription } from '../tables/money.ts';
import { bookingView, occurrencesOf } from './bookings.ts';
import { sum } from './money.ts';
import { userView } from './people.ts';

/**
 * is_current is fixed at 1, so pass only the current subscription. Blank or default values stand
 * in for a plan that no longer exists.
 */
export function subscribedPlanView(state: State, row: CustomerSubscription) {
  const plan = state.customerPlans.get(row.subscription_plan_id);
  return {
    ...row,
    plan_name: plan?.plan_name ?? '',
    plan_type: plan?.type ?? 'paid',
    duration_days: plan?.duration_days ?? 0,
    is_current: 1,
  };
}

/** Returns what a customer has saved by a plan. Each date of a series counts; cancelled bookings don't. */
function savingsOf(state: State, { customer_user_id, start_date }: CustomerSubscription) {
  const stands = ({ booking_status }: Booking) => booking_status !== 'canceled';
  // Selects orders by the series record and sums up its dates afterwards, so the start of the plan
  // is compared with when the series was created. A series with three dates that save 5 each, one
  // of them cancelled, gives 10 saved and one order.
  const orders = state.bookings.all(
    (one) =>
      one.customer_id === customer_user_id &&
      one.pro_discount > 0 &&
      !one.series_id &&
      one.created_at >= start_date &&
      stands(one),
  );
  const dates = orders.flatMap((one) => (one.repeat ? occurrencesOf(state, one).filter(stands) : [one]));
  const saved = sum(dates, (one) => (one.pro_benefit_type === 'coupon' ? couponOf(one) : one.pro_discount));
  return { saved, orders: orders.length };
}

export function meView(ask: Ask, account: Account) {
  const { state, now } = ask;
  const bookings = state.bookings.all((booking) => booking.customer_id === account.id && !booking.series_id);
  // Finds the last stored open booking that is to be paid offline but has no payment details yet.
  const unproved = bookings.findLast(
    (booking) =>
      booking.payment_method === 'offline_payment' &&
      booking.offline_payment === null &&
      !booking.is_paid &&
      ['pending', 'accepted', 'ongoing'].includes(booking.booking_status),
  );
  const plan = currentPlan(state, account.id, now);
  const savings = plan && savingsOf(state, plan);
  // Remaining days are rounded down but stay at least 1 while a plan runs: 2.9 days give 2, and
  // five hours give 1. So 0 means no plan.
  return {
    ...userView(account, true),
    ref_code: account.ref_code,
    referred_by: account.referred_by,
    bookings_count: bookings.length,
    wallet_balance: account.wallet_balance,
    additional_data: account.additional_data,
    last_incomplete_offline_booking: unproved ? bookingView(ask, unproved) : null,
    subscribed_plan: plan ? subscribedPlanView(state, plan) : null,
    current_plan_total_saved: savings?.saved ?? 0,
    current_plan_total_orders: savings?.orders ?? 0,
    current_plan_remaining_days: plan
      ? Math.max(Math.floor((Date.parse(plan.expire_date) - now) / day), 1)
      : 0,
  };
}

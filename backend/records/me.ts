import type { Ask } from '../ask.ts';
import { day } from '../clock.ts';
import { currentPlan } from '../rules/cart.ts';
import type { Account, State } from '../state.ts';
import type { CustomerSubscription } from '../tables/money.ts';
import { bookingView } from './bookings.ts';
import { userView } from './people.ts';

export function subscribedPlanView(state: State, row: CustomerSubscription) {
  const plan = state.customerPlans.get(row.subscription_plan_id);
  const { total_saved: _, total_orders: __, ...rest } = row;
  return {
    ...rest,
    plan_name: plan?.plan_name ?? '',
    plan_type: plan?.type ?? 'paid',
    duration_days: plan?.duration_days ?? 0,
    is_current: 1,
  };
}

export function meView(ask: Ask, account: Account) {
  const { state, now } = ask;
  const bookings = state.bookings.all((booking) => booking.customer_id === account.id && !booking.series_id);
  const unproved = bookings.findLast(
    (booking) =>
      booking.payment_method === 'offline_payment' &&
      booking.offline_payment === null &&
      !booking.is_paid &&
      ['pending', 'accepted', 'ongoing'].includes(booking.booking_status),
  );
  const plan = currentPlan(state, account.id, now);
  return {
    ...userView(account, true),
    ref_code: account.ref_code,
    referred_by: account.referred_by,
    bookings_count: bookings.length,
    wallet_balance: account.wallet_balance,
    additional_data: account.additional_data,
    last_incomplete_offline_booking: unproved ? bookingView(ask, unproved) : null,
    subscribed_plan: plan ? subscribedPlanView(state, plan) : null,
    current_plan_total_saved: plan?.total_saved ?? 0,
    current_plan_total_orders: plan?.total_orders ?? 0,
    current_plan_remaining_days: plan
      ? Math.max(Math.floor((Date.parse(plan.expire_date) - now) / day), 1)
      : 0,
  };
}

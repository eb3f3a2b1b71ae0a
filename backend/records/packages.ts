/*
 * Turns subscription plans, a provider's subscription and the payments for one into the shapes
 * that the API returns. The subscription view works out price and VAT from the plan as it is now,
 * and turns limits and use into what is left. The payment view shows the amount in its own row
 * instead. Nothing here changes the state.
 */
import { packagePrice, packageTax } from '../rules/plans.ts';
import type { State } from '../state.ts';
import type { Package, PackageSubscription, PackageTransaction } from '../tables/money.ts';

export const packageView = (plan: Package) => ({ ...plan });

/** Returns what is left of a limit. The API needs a number for "unlimited", too. */
const left = (limit: string, used: number) =>
  limit === 'unlimited' ? 999_999 : Math.max(Number(limit) - used, 0);

export function subscribedPackageView(state: State, row: PackageSubscription) {
  const plan = state.packages.get(row.subscription_package_id);
  if (!plan) return null;
  const { vat_amount, total_amount } = packagePrice(plan);
  // The category limit counts the rows that are subscribed right now, so ending one frees a place.
  // Bookings are counted in the subscription row itself.
  const subs = state.subscribed.all(
    (one) => one.provider_id === row.provider_id && one.is_subscribed === 1,
  ).length;
  // `bookings_taken` stays out of the response and only feeds the remainder: a limit of 10 with 3
  // taken leaves 7, and with 12 taken 0.
  const { bookings_taken, ...facts } = row;
  return {
    ...facts,
    number_of_uses: state.packageSubscriptions.all((one) => one.provider_id === row.provider_id).length,
    package_subscriber_log_id: row.id,
    package_name: plan.name,
    description: plan.description,
    package_price: total_amount,
    vat_percentage: packageTax,
    vat_amount,
    total_amount,
    feature_list: plan.feature_list,
    feature_limit: plan.feature_limit,
    feature_limit_left: {
      booking: left(plan.feature_limit.booking, bookings_taken),
      category: left(plan.feature_limit.category, subs),
    },
  };
}

export function packageTransactionView(state: State, row: PackageTransaction) {
  // A missing plan doesn't drop the payment: the name becomes empty and the VAT 0.
  const plan = state.packages.get(row.subscription_package_id);
  const { id, trx_type, debit, credit, created_at } = row;
  return {
    id,
    trx_type,
    debit,
    credit,
    created_at,
    updated_at: created_at,
    package_log: {
      subscription_package_id: row.subscription_package_id,
      package_name: plan?.name ?? '',
      package_price: credit.toFixed(2),
      start_date: row.start_date,
      end_date: row.end_date,
      vat_percentage: packageTax,
      vat_amount: plan ? packagePrice(plan).vat_amount : 0,
      payment: {
        id,
        payment_amount: credit.toFixed(2),
        currency_code: 'BDT',
        payment_method: row.payment_method,
      },
    },
  };
}

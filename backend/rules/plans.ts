/*
 * Starts plans for customers and businesses by adding a new subscription row each time, never by
 * extending an old one. The last row of an owner is therefore the current one, and both
 * `newestPlan` and `startPackage` depend on the order in which rows were added. A business's plan
 * also gets a transaction with the price after tax from `packagePrice`.
 */
import type { Backend } from '../backend.ts';
import { at, day, endOfDay } from '../clock.ts';
import { notify } from '../notify.ts';
import { rounded } from '../records/money.ts';
import { newId, type Business, type State } from '../state.ts';
import type { CustomerPlan, Package, PackageTransaction } from '../tables/money.ts';
import { say } from '../words.ts';

/** Tax on the plans for businesses, in percent. */
export const packageTax = 5;

/** Returns the id of a customer's or business's latest subscription. It also differs after a renewal. */
export const newestPlan = ({ customerSubscriptions, packageSubscriptions }: State, owner: string) =>
  customerSubscriptions.all((row) => row.customer_user_id === owner).at(-1)?.id ??
  packageSubscriptions.all((row) => row.provider_id === owner).at(-1)?.id;

/** Starts a customer's plan and ends the current one. */
export function startPlan(
  backend: Backend,
  owner: string,
  plan: CustomerPlan,
  paid_by: string,
  transaction_id: string | null,
) {
  const { state } = backend;
  const time = backend.now();
  // Remaining days of the old plan are lost: the new one counts from now.
  for (const old of state.customerSubscriptions.all(
    (row) => row.customer_user_id === owner && row.status === 'active',
  )) {
    old.status = 'expired';
  }
  state.customerSubscriptions.add({
    id: newId(),
    customer_user_id: owner,
    subscription_plan_id: plan.id,
    status: 'active',
    paid_by,
    transaction_id,
    price: plan.price,
    start_date: at(time),
    expire_date: at(endOfDay(time + plan.duration_days * day)),
    expire_reminder_sent: 0,
    created_at: at(time),
    updated_at: at(time),
  });
  notify(backend, state.accounts.get(owner), 'customer', {
    type: 'subscription_activated',
    title: say('প্রো প্ল্যান চালু হয়েছে', 'Your pro plan has started'),
    body: plan.plan_name,
  });
}

/**
 * With the tax of 5 percent, a price of 1000 gives 50 tax and a total of 1050.
 */
export const packagePrice = (plan: Package) => {
  const vat_amount = rounded((plan.price * packageTax) / 100);
  return { vat_amount, total_amount: rounded(plan.price + vat_amount) };
};

/** Starts a business's plan. Renewing the current plan adds to its remaining time. */
export function startPackage(
  backend: Backend,
  business: Business,
  plan: Package,
  trx_type: PackageTransaction['trx_type'],
  payment_method: string,
) {
  const { state } = backend;
  const time = backend.now();
  const last = state.packageSubscriptions.all((row) => row.provider_id === business.id).at(-1);
  // A renewal with a different plan doesn't count as one here, so its time starts now.
  const renews = trx_type === 'subscription_renew' && last?.subscription_package_id === plan.id;
  // On 1 June, renewing a 30-day plan that ends on 20 June counts from 20 June and lasts until 20
  // July. If it had ended in May, the new time would count from 1 June, so that no past days are
  // charged.
  const from = renews ? Math.max(Date.parse(last.package_end_date), time) : time;
  const dates = { start_date: at(from), end_date: at(endOfDay(from + plan.duration * day)) };
  // The subscription starts now even on renewal, while the transaction below gets the later start
  // from `dates`.
  state.packageSubscriptions.add({
    id: newId(),
    provider_id: business.id,
    subscription_package_id: plan.id,
    payment_method,
    trial_duration: 0,
    package_start_date: at(time),
    package_end_date: dates.end_date,
    bookings_taken: 0,
    is_canceled: 0,
    is_paid: 1,
    created_at: at(time),
    updated_at: at(time),
  });
  business.plan = 'subscription_base';
  return state.packageTransactions.add({
    id: newId(),
    provider_id: business.id,
    subscription_package_id: plan.id,
    trx_type,
    debit: 0,
    credit: packagePrice(plan).total_amount,
    payment_method,
    ...dates,
    created_at: at(time),
  });
}

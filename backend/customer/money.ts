/*
 * Serves the customer's wallet, bonuses, loyalty points and subscription plans. Each handler reads
 * the signed-in account and the shared state from the Ask, checks the request, and leaves the
 * actual changes of balance or plan to the functions in the rules modules. The checks come before
 * the first change, because a refusal ends the handler and nothing here undoes a step that has
 * already run. A plan can start in this file for a trial or a wallet payment; for a payment
 * gateway the handler only stores an order and returns a link to the payment page.
 */
import { ok, refuse, refuseField } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import { notify } from '../notify.ts';
import { movementView, newestFirst } from '../records/movements.ts';
import { moveWallet, movePoints, runningBonuses } from '../rules/money.ts';
import { newestPlan, startPlan } from '../rules/plans.ts';
import { Paths } from '../service.ts';
import { newId } from '../state.ts';
import type { Movement } from '../tables/money.ts';
import { say } from '../words.ts';
import { pageDetails } from './start.ts';

export const customerMoney = new Paths('/api/v1/customer');
const { get, post } = customerMoney;

/**
 * Wallet and point histories share one table, so the kind keeps them apart and the owner limits
 * the rows to this account. An empty type means no filter on trx_type. The rows are sorted before
 * ask.page, so that the pages follow one another from newest to oldest.
 */
const movements = (ask: Ask, kind: Movement['kind'], type = '') => {
  const { id } = ask.account;
  const rows = ask.state.movements.all(
    (row) => row.kind === kind && row.owner === id && (type === '' || row.trx_type === type),
  );
  return ask.page(newestFirst(rows), (row) => movementView(ask.state, row));
};

get('/wallet-transaction', (ask) =>
  ok({
    wallet_balance: ask.account.wallet_balance,
    transactions: movements(ask, 'wallet', ask.query('type')),
  }),
);

get('/bonus-list', (ask) => ok(ask.page(runningBonuses(ask.backend))));

/**
 * Used both for the rate shown to the app and for the transfer itself, so the two cannot drift
 * apart. At 5 points for one taka, the minimum of 50 points is worth 10 taka.
 */
const pointsForOneTaka = 5;
const leastPoints = 50;

get('/loyalty-point-transaction', (ask) =>
  ok({
    loyalty_point: ask.account.loyalty_point,
    loyalty_point_value_per_currency_unit: String(pointsForOneTaka),
    min_loyalty_point_to_transfer: String(leastPoints),
    transactions: movements(ask, 'point'),
  }),
);

// Turns points into wallet money with two movements, one negative in points and one positive in
// taka. For 120 points, the account loses 120 points and the wallet gains 120 / 5 = 24.
post('/loyalty-point/wallet-transfer', (ask) => {
  const points = ask.number('point');
  const { account, backend } = ask;
  // Exactly 50 points are accepted and 49 are refused. Both checks rely on refuseField not
  // returning, since nothing else stops the movements below.
  if (points < leastPoints)
    refuseField('point', say(`অন্তত ${leastPoints} পয়েন্ট লাগবে`, `At least ${leastPoints} points are needed`));
  if (points > account.loyalty_point)
    refuseField('point', say('এত পয়েন্ট নেই', 'You do not have that many points'));
  movePoints(backend, account, 'wallet_transfer', -points);
  moveWallet(backend, account, 'loyalty_point_earning', points / pointsForOneTaka);
  return ok(null, 'default_update_200');
});

/** Checks whether the customer has had a trial plan. Each customer gets only one. */
const hasTried = ({ state, signedIn }: Ask) =>
  state.customerSubscriptions.first(
    (row) =>
      row.customer_user_id === signedIn?.id &&
      state.customerPlans.get(row.subscription_plan_id)?.type === 'trial',
  ) !== undefined;

get('/subscription/details', (ask) => {
  const { customerPlans, planBenefits: benefits, planFaqs: faqs } = ask.state;
  const isOff = hasTried(ask);
  // The spread makes a copy, so a used trial is shown as inactive to this customer while the
  // stored plan stays active for the others.
  const plans = customerPlans
    .all()
    .map((plan) => (isOff && plan.type === 'trial' ? { ...plan, is_active: 0 } : plan));
  return ok({ plans, benefits, faqs });
});

get('/subscription/terms-and-conditions', () => pageDetails('pro-membership-terms'));

// There are three ways through, tried in this order: trial, wallet, gateway. A null redirect_link
// tells that the plan has started already and no payment page is needed.
post('/subscription/subscribe', (ask) => {
  const { account, backend, state } = ask;
  const plan = state.customerPlans.get(ask.needed('plan_id')) ?? refuse(404);
  const method = ask.text('payment_method');
  // The trial comes before the look at the payment method, so whatever method was sent has no
  // effect on a trial.
  if (plan.type === 'trial') {
    // The check is repeated here because the inactive mark in the details is only for display and
    // does not stop a direct request.
    if (hasTried(ask))
      refuse(400, say('আপনি আগেই পরখ করেছেন', 'You have already used your trial'), 'plan_id');
    startPlan(backend, account.id, plan, 'trial', null);
    return ok({ redirect_link: null });
  }
  if (method === 'wallet') {
    moveWallet(backend, account, 'wallet_payment', -plan.price);
    startPlan(backend, account.id, plan, 'wallet', null);
    return ok({ redirect_link: null });
  }
  // The wallet is not looked up among the gateways, so its branch has to stay above this check.
  // The method must equal the gateway name in the customer configuration exactly.
  if (!backend.configuration('customer').payment_gateways.some((one) => one.gateway === method)) {
    refuse(400, undefined, 'payment_method');
  }
  // No plan starts here. The order keeps the plan to buy, the method and, in "after", the result
  // of newestPlan at the moment of ordering.
  const order = state.paymentOrders.add({
    id: newId(),
    owner: account.id,
    kind: 'customer_plan',
    item_id: plan.id,
    payment_method: method,
    after: newestPlan(state, account.id),
  });
  return ok({ redirect_link: `${ask.origin}/payment?order=${order.id}&callback=${ask.text('callback')}` });
});

post('/subscription/cancel', (ask) => {
  const { account, state, now, backend } = ask;
  // Only a row with the status "active" counts, so once the plan is canceled, a repeated request
  // finds no such row and gets the 400 below.
  const plan = state.customerSubscriptions.first(
    (row) => row.customer_user_id === account.id && row.status === 'active',
  );
  if (!plan) return refuse(400, say('আপনার কোনো প্ল্যান চালু নেই', 'You have no active plan'));
  plan.status = 'canceled';
  plan.updated_at = at(now);
  notify(backend, account, 'customer', {
    type: 'subscription_expired',
    title: say('আপনার প্ল্যান বন্ধ হয়েছে', 'Your plan has ended'),
    body: say('যেকোনো দিন আবার শুরু করতে পারেন', 'You can start again on any day'),
  });
  return ok(null, 'default_update_200');
});

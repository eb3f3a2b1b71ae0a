/*
 * Answers a business's requests about its money: bank details, saved payout accounts, withdrawals,
 * setting off what it owes against what it is due, and its subscription. Saved accounts are
 * reached through the asking business's id, so another business's id gives 404. Data for a
 * withdrawal method passes through checkFields both when an account is saved and when money is
 * withdrawn. Buying a plan just records a payment order, while adjusting changes the balances at
 * once.
 */
import { ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, dayOf } from '../clock.ts';
import { rounded } from '../records/money.ts';
import { packageTransactionView, packageView } from '../records/packages.ts';
import { packageOf, userView } from '../records/people.ts';
import { isFields, textOf } from '../request.ts';
import { addMovement } from '../rules/money.ts';
import { newestPlan } from '../rules/plans.ts';
import { withdraw } from '../rules/withdraw.ts';
import { Paths } from '../service.ts';
import { newId } from '../state.ts';
import type { PaymentOrder, SavedAccount, WithdrawMethod } from '../tables/money.ts';
import { found } from '../words.ts';
import { accountView } from './account.ts';

export const providerMoney = new Paths('/api/v1/provider');
const { get, post, put, delete: remove } = providerMoney;

const bankOf = ({ state, business }: Ask) =>
  state.bankDetails.first((row) => row.provider_id === business.id);

get('/get-bank-details', (ask) => ok(bankOf(ask) ?? null));

put('/update-bank-details', (ask) => {
  // Spreading bankOf after the new id and created_at lets an existing row keep both. With no row
  // yet, spreading undefined adds nothing and the fresh values stand. The fields after the spread
  // replace the old ones.
  ask.state.bankDetails.add({
    id: newId(),
    created_at: at(ask.now),
    ...bankOf(ask),
    provider_id: ask.business.id,
    bank_name: ask.needed('bank_name'),
    branch_name: ask.needed('branch_name'),
    acc_no: ask.needed('acc_no'),
    acc_holder_name: ask.needed('acc_holder_name'),
    routing_number: ask.text('routing_number'),
    updated_at: at(ask.now),
  });
  return ok(null, 'default_update_200');
});

const saved = ({ state, business }: Ask) => state.savedAccounts.all((row) => row.provider_id === business.id);
const ownSaved = (ask: Ask) => saved(ask).find((row) => row.id === ask.param('id')) ?? refuse(404);

get('/payment-information/index', (ask) =>
  ok(
    saved(ask).map((row) => ({
      ...row,
      method_name: ask.state.withdrawMethods.get(row.withdrawal_method_id)?.method_name ?? '',
    })),
  ),
);

function checkFields(method: WithdrawMethod, sent: unknown) {
  // Anything but a set of fields counts as empty, so it is refused here only when the method has a
  // required field.
  const values = isFields(sent) ? sent : {};
  // A value of blanks counts as missing, and the first such field in the method's order is the one
  // reported.
  const missing = method.method_fields.find(
    (field) => field.is_required && textOf(values[field.input_name]).trim() === '',
  );
  if (missing) refuse(400, undefined, missing.input_name);
  // Walking the method's fields rather than the sent ones drops names the method doesn't define.
  return Object.fromEntries(
    method.method_fields.map(({ input_name }) => [input_name, textOf(values[input_name])]),
  );
}

function keep(ask: Ask, old?: SavedAccount) {
  const method = ask.state.withdrawMethods.get(ask.needed('withdrawal_method_id')) ?? refuse(404);
  // The order of keys decides what survives an update: old overrides id, created_at and
  // is_default, and the fields after it come from this request. Without old, the business's first
  // account becomes the default, because saved is still empty at this point; a second one starts
  // as not default.
  ask.state.savedAccounts.add({
    id: newId(),
    created_at: at(ask.now),
    is_default: saved(ask).length === 0,
    ...old,
    provider_id: ask.business.id,
    withdrawal_method_id: method.id,
    method_field_data: Object.fromEntries(
      Object.entries(checkFields(method, ask.body.method_field_data)).map(([name, value]) => [
        name,
        value || null,
      ]),
    ),
    is_active: ask.flag('is_active') === 1,
    updated_at: at(ask.now),
  });
}

post('/payment-information/store', (ask) => {
  keep(ask);
  return ok(null, 'default_store_200');
});

post('/payment-information/update/:id', (ask) => {
  keep(ask, ownSaved(ask));
  return ok(null, 'default_update_200');
});

get('/payment-information/default-status-update/:id', (ask) => {
  const chosen = ownSaved(ask);
  // Writing to each row leaves exactly one default. The === test compares objects, so it relies on
  // both calls of saved giving the same row objects rather than copies.
  for (const row of saved(ask)) row.is_default = row === chosen;
  return ok(null, 'default_update_200');
});

get('/payment-information/status-update/:id', (ask) => {
  const row = ownSaved(ask);
  row.is_active = !row.is_active;
  return ok(null, 'default_update_200');
});

remove('/payment-information/delete/:id', (ask) => {
  ask.state.savedAccounts.delete(ownSaved(ask).id);
  return ok(null, 'default_delete_200');
});

get('/withdraw/methods', (ask) => ok(ask.page(ask.state.withdrawMethods.all())));

get('/withdraw', (ask) => {
  const { business, state } = ask;
  const person = (id: string | null) => {
    const account = state.accounts.get(id ?? '');
    return account ? { ...userView(account), account: accountView(business) } : null;
  };
  const rows = state.withdrawals.all((row) => row.provider_id === business.id).toReversed();
  return ok({
    withdraw_requests: ask.page(rows, (withdrawal) => {
      const { provider_id: _, fields: __, ...row } = withdrawal;
      return {
        ...row,
        is_paid: row.request_status === 'settled' ? 1 : 0,
        user: person(row.user_id),
        request_updater: person(row.request_updated_by),
      };
    }),
  });
});

post('/withdraw', (ask) => {
  const method = ask.state.withdrawMethods.get(ask.needed('withdrawal_method_id')) ?? refuse(404);
  const sent = ask.encoded('withdrawal_method_fields');
  withdraw(ask.backend, ask.business, ask.number('amount'), ask.text('note'), checkFields(method, sent));
  return ok(null);
});

get('/adjust', (ask) => {
  const { account, id } = ask.business;
  // Takes the smaller balance off both: payable 300 and receivable 500 give 300, leaving 0 and
  // 200, and the movement records -300 beside the remaining 200. If either balance is zero there
  // is nothing to set off, hence the 400.
  const amount = Math.min(account.account_payable, account.account_receivable);
  if (amount <= 0) refuse(400);
  account.account_payable = rounded(account.account_payable - amount);
  account.account_receivable = rounded(account.account_receivable - amount);
  addMovement(ask.backend, 'business', id, 'adjusted_amount', -amount, account.account_receivable, {
    from_user_account: 'account_receivable',
    to_user_account: 'account_payable',
  });
  return ok(null, 'default_update_200');
});

get('/subscription/package/list', ({ state }) =>
  ok(state.packages.all((plan) => plan.is_active === 1).map(packageView)),
);

get('/subscription/transactions', (ask) => {
  const { business, state } = ask;
  // An empty value switches its condition off. Dates compare as text, which works because year,
  // month and day stand in that order at full width; both end days are included.
  const [search, from, to] = [ask.query('search'), ask.query('start_date'), ask.query('end_date')];
  const rows = state.packageTransactions
    .all((row) => {
      const name = state.packages.get(row.subscription_package_id)?.name ?? '';
      return (
        row.provider_id === business.id &&
        (search === '' || found(search, row.id, name)) &&
        (from === '' || dayOf(Date.parse(row.created_at)) >= from.slice(0, 10)) &&
        (to === '' || dayOf(Date.parse(row.created_at)) <= to.slice(0, 10))
      );
    })
    .toReversed();
  return ok(ask.page(rows, (row) => packageTransactionView(state, row)));
});

/** Responds with the URL of a payment page. The plan starts when the payment is made. */
const buy = (kind: PaymentOrder['kind']) => (ask: Ask) => {
  // The kind is fixed when a route is registered, so renew, shift and purchase share this handler.
  // The current subscription isn't touched here; the order remembers in after what newestPlan gave
  // at the time of ordering.
  const plan = ask.state.packages.get(ask.needed('package_id')) ?? refuse(404);
  const payment_method = ask.needed('payment_method');
  const order = ask.state.paymentOrders.add({
    id: newId(),
    owner: ask.business.id,
    kind,
    item_id: plan.id,
    payment_method,
    after: newestPlan(ask.state, ask.business.id),
  });
  return ok(`${ask.origin}/payment?order=${order.id}&callback=${ask.text('callback')}`);
};

post('/subscription/package/renew', buy('subscription_renew'));
post('/subscription/package/shift', buy('subscription_shift'));
post('/subscription/package/purchase', buy('subscription_purchase'));

post('/subscription/package/commission', (ask) => {
  ask.business.plan = 'commission_base';
  return ok(null, 'default_update_200');
});

post('/subscription/package/cancel', (ask) => {
  const subscription = packageOf(ask.state, ask.business);
  // With no subscription the left side is undefined, which can't equal the sent id, so that case
  // gets 404 too. Cancelling sets a flag and keeps the row.
  if (subscription?.subscription_package_id !== ask.needed('package_id')) return refuse(404);
  subscription.is_canceled = 1;
  return ok(null, 'default_update_200');
});

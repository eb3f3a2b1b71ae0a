/*
 * Handles a business's withdrawals by moving the amount between three balances of its account.
 * `withdraw` moves it from `account_receivable` to `balance_pending`, and `decideWithdrawal` later
 * moves it back or on to `total_withdrawn`. Balances change first, since the movements record the
 * balance that results.
 */
import { refuseField } from '../answer.ts';
import type { Backend } from '../backend.ts';
import { at } from '../clock.ts';
import { notify } from '../notify.ts';
import { rounded } from '../records/money.ts';
import { newId, type Business } from '../state.ts';
import type { Withdrawal } from '../tables/money.ts';
import { joined, money, say } from '../words.ts';
import { addMovement } from './money.ts';

export function withdraw(
  backend: Backend,
  business: Business,
  amount: number,
  note: string,
  fields: Record<string, string>,
) {
  const { minimum_withdraw_amount: least, maximum_withdraw_amount: most } = backend.configuration('provider');
  const { account } = business;
  // Written as a negation so that NaN is refused too. Both limits themselves are allowed.
  if (!(amount >= least && amount <= most))
    refuseField(
      'amount',
      joined(
        say('', 'You can withdraw between '),
        money(least),
        say(' থেকে ', ' and '),
        money(most),
        say(' পর্যন্ত তোলা যায়', ''),
      ),
    );
  if (amount > account.account_receivable)
    refuseField('amount', say('এত টাকা পাওনা নেই', 'You do not have that much to withdraw'));
  // The amount is set aside at once, so a second request can't use it again. Of 1000 receivable, a
  // withdrawal of 300 leaves 700, with 300 more pending.
  account.account_receivable = rounded(account.account_receivable - amount);
  account.balance_pending = rounded(account.balance_pending + amount);
  const time = at(backend.now());
  addMovement(backend, 'business', business.id, 'pending_amount', -amount, account.account_receivable, {
    from_user_account: 'account_receivable',
    to_user_account: 'balance_pending',
  });
  return backend.state.withdrawals.add({
    id: newId(),
    provider_id: business.id,
    user_id: business.user_id,
    amount,
    request_status: 'pending',
    note: note || null,
    admin_note: null,
    request_updated_by: null,
    fields,
    created_at: time,
    updated_at: time,
  });
}

/** Stores the administration's decision about a withdrawal. */
export function decideWithdrawal(
  backend: Backend,
  row: Withdrawal,
  status: 'approved' | 'denied' | 'settled',
  admin: string,
) {
  const business = backend.state.businesses.get(row.provider_id);
  // Denied and settled are final, so the money can't move twice. An approved withdrawal can still
  // be settled or denied.
  if (!business || row.request_status === 'denied' || row.request_status === 'settled') return;
  const { account } = business;
  // Reads the balance when it is called, so the account has to be updated before.
  const move = (type: string, amount: number, to: 'account_receivable' | 'total_withdrawn') =>
    addMovement(backend, 'business', business.id, type, amount, account[to], { to_user_account: to });
  // Approval only changes the status: the amount stays pending until it is settled or denied.
  if (status !== 'approved') account.balance_pending = rounded(account.balance_pending - row.amount);
  if (status === 'denied') {
    account.account_receivable = rounded(account.account_receivable + row.amount);
    move('withdrawal_denied', row.amount, 'account_receivable');
  }
  if (status === 'settled') {
    account.total_withdrawn = rounded(account.total_withdrawn + row.amount);
    move('withdrawable_amount', -row.amount, 'total_withdrawn');
  }
  Object.assign(row, { request_status: status, request_updated_by: admin, updated_at: at(backend.now()) });
  notify(backend, backend.state.accounts.get(business.user_id), 'provider-admin', {
    type: 'withdraw',
    title: {
      approved: say('টাকা তোলার অনুরোধ মঞ্জুর হয়েছে', 'Your withdrawal was approved'),
      denied: say('টাকা তোলার অনুরোধ মঞ্জুর হয়নি', 'Your withdrawal was denied'),
      settled: say('টাকা পাঠানো হয়েছে', 'Your money has been sent'),
    }[status],
    body: money(row.amount),
  });
}

/*
 * Changes the wallet balance and the loyalty points of an account. Each change updates the account
 * in place, records a movement with the resulting balance and then notifies the customer. A
 * positive amount adds and a negative one takes away.
 */
import { refuse } from '../answer.ts';
import type { Backend } from '../backend.ts';
import { at, dayOf } from '../clock.ts';
import { notify } from '../notify.ts';
import { rounded } from '../records/money.ts';
import { newId, type Account } from '../state.ts';
import type { Movement } from '../tables/money.ts';
import { joined, money, numeral, say } from '../words.ts';

/** Adds money to a wallet, or takes it if the amount is negative. */
export function moveWallet(backend: Backend, account: Account, trx_type: string, amount: number) {
  // Checked before anything changes, so a refusal leaves no movement. Taking 100 from a balance of
  // 100 is allowed and leaves 0.
  if (account.wallet_balance + amount < 0) {
    refuse(400, say('ওয়ালেটে যথেষ্ট টাকা নেই', 'There is not enough money in your wallet'), 'wallet_balance');
  }
  account.wallet_balance = rounded(account.wallet_balance + amount);
  addMovement(backend, 'wallet', account.id, trx_type, amount, account.wallet_balance);
  const text = say('ওয়ালেটের ব্যালেন্স বদলেছে', 'Your wallet balance has changed');
  notify(backend, account, 'customer', {
    type: 'wallet',
    title: text,
    body: joined(say('এখন ', 'Now '), money(account.wallet_balance)),
  });
}

/** Returns the bonuses for customers who add money to their wallet today. */
export function runningBonuses({ state, now }: Backend) {
  const today = dayOf(now());
  // The first and the last day both belong to the period.
  return state.bonuses.all(
    (bonus) => bonus.is_active === 1 && bonus.end_date >= today && bonus.start_date <= today,
  );
}

/**
 * A negative `points` is applied without a look at the balance, so the caller must make sure that
 * there are enough points.
 */
export function movePoints(backend: Backend, account: Account, trx_type: string, points: number) {
  account.loyalty_point = rounded(account.loyalty_point + points);
  addMovement(backend, 'point', account.id, trx_type, points, account.loyalty_point);
  const text = say('আপনার পয়েন্ট বদলেছে', 'Your points have changed');
  notify(backend, account, 'customer', {
    type: 'loyalty_point',
    title: text,
    body: joined(say('এখন ', 'Now '), numeral(String(account.loyalty_point)), say(' পয়েন্ট', ' points')),
  });
}

export function addMovement(
  backend: Backend,
  kind: Movement['kind'],
  owner: string,
  trx_type: string,
  amount: number,
  balance: number,
  more: Partial<Movement> = {},
) {
  // An amount of -50 gives a debit of 50, a credit of 0 and the owner as `from_user_id`; 50 gives
  // a credit and the owner as `to_user_id`. `more` comes last and can replace any of these values.
  return backend.state.movements.add({
    id: newId(),
    kind,
    owner,
    trx_type,
    debit: amount < 0 ? -amount : 0,
    credit: Math.max(amount, 0),
    balance,
    from_user_id: amount < 0 ? owner : null,
    to_user_id: amount < 0 ? null : owner,
    from_user_account: null,
    to_user_account: null,
    created_at: at(backend.now()),
    ...more,
  });
}

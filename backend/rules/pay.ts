import { refuse } from '../answer.ts';
import type { Backend } from '../backend.ts';
import { at } from '../clock.ts';
import { amounts, paidSoFar } from '../records/bookings.ts';
import { rounded } from '../records/money.ts';
import { newId, type Account } from '../state.ts';
import type { Booking, PartialPayment } from '../tables/bookings.ts';
import { say } from '../words.ts';
import { moveWallet } from './money.ts';

export const dueOf = (backend: Backend, booking: Booking) =>
  rounded(amounts(backend.state, booking).total - paidSoFar(booking));

function addPart(
  backend: Backend,
  booking: Booking,
  paid_with: PartialPayment['paid_with'],
  paid_amount: number,
) {
  const due_amount = rounded(dueOf(backend, booking) - paid_amount);
  const created_at = at(backend.now());
  booking.partial_payments.push({ id: newId(), paid_with, paid_amount, due_amount, created_at });
}

/** Takes all that is in the wallet; the rest stays due. */
export function payPart(backend: Backend, booking: Booking, account: Account) {
  const amount = Math.min(account.wallet_balance, dueOf(backend, booking));
  if (amount <= 0) refuse(400, say('ওয়ালেটে টাকা নেই', 'Your wallet is empty'), 'wallet_balance');
  moveWallet(backend, account, 'wallet_payment', -amount);
  addPart(backend, booking, 'wallet', amount);
}

/** Settles what is still due, at the end of the job. */
export function payRest(backend: Backend, booking: Booking, paid_with: PartialPayment['paid_with']) {
  const due = dueOf(backend, booking);
  if (booking.partial_payments.length && due > 0) addPart(backend, booking, paid_with, due);
  booking.is_paid = 1;
}

/** What was added until now is paid as well: only what comes later is still to be taken in cash. */
export function payAll(backend: Backend, booking: Booking, paid_with: PartialPayment['paid_with']) {
  payRest(backend, booking, paid_with);
  booking.placed_total = amounts(backend.state, booking).total;
}

/** Before something is added to a booking that cost so much: what was given back by then is not paid any more. */
export function forgetRefund(booking: Booking, total: number) {
  if (booking.is_paid) booking.placed_total = Math.min(booking.placed_total, total);
}

export function payByWallet(backend: Backend, booking: Booking, account: Account | undefined) {
  if (!account) return refuse(400, undefined, 'payment_method');
  moveWallet(backend, account, 'wallet_payment', -dueOf(backend, booking));
  payAll(backend, booking, 'wallet');
}

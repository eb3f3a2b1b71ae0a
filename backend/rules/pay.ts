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
export function payRest(
  backend: Backend,
  booking: Booking,
  paid_with: PartialPayment['paid_with'],
  amount = dueOf(backend, booking),
) {
  if (booking.partial_payments.length && amount > 0) addPart(backend, booking, paid_with, amount);
  booking.is_paid = 1;
}

/** What was added until now is paid as well: only what comes later is still to be taken in cash. */
export function payAll(backend: Backend, booking: Booking, paid_with: PartialPayment['paid_with']) {
  payRest(backend, booking, paid_with);
  booking.placed_total = amounts(backend.state, booking).total;
}

/** The customer transfers all that is due now. What is added later is taken in cash. */
export function awaitTransfer(backend: Backend, booking: Booking) {
  booking.transferred = dueOf(backend, booking);
  booking.placed_total = amounts(backend.state, booking).total;
}

/** The job is done: nobody takes cash any more for what was added since a transfer that wasn't found. */
export function awaitRest(backend: Backend, booking: Booking) {
  const wasDenied = isTransferAwaited(booking) && booking.offline_payment_denied_note !== null;
  if (wasDenied && dueOf(backend, booking) > booking.transferred) awaitTransfer(backend, booking);
}

export const isTransferAwaited = ({ payment_method, is_paid }: Booking) =>
  payment_method === 'offline_payment' && !is_paid;

export const isTransferUnderWay = (booking: Booking) =>
  isTransferAwaited(booking) &&
  booking.offline_payment !== null &&
  booking.offline_payment_denied_note === null;

export function refuseBesideTransfer(booking: Booking) {
  if (isTransferUnderWay(booking))
    refuse(400, say('গ্রাহকের পাঠানো টাকা যাচাই হচ্ছে', "The customer's transfer is being checked"), 'payment_status');
}

/** Who does the job has been given cash, also where a transfer was to come. */
export function payInCash(backend: Backend, booking: Booking) {
  refuseBesideTransfer(booking);
  booking.was_transfer = booking.payment_method === 'offline_payment';
  booking.payment_method = 'cash_after_service';
  payAll(backend, booking, 'cash_after_service');
}

/** It was entered by mistake. */
export function takeBackCash(booking: Booking) {
  booking.is_paid = 0;
  if (booking.was_transfer) booking.payment_method = 'offline_payment';
  booking.was_transfer = false;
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

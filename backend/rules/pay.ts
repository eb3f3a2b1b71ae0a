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

/** Pays as much as the wallet contains. The rest stays due. */
export function payPart(backend: Backend, booking: Booking, account: Account) {
  const amount = Math.min(account.wallet_balance, dueOf(backend, booking));
  if (amount <= 0) refuse(400, say('ওয়ালেটে টাকা নেই', 'Your wallet is empty'), 'wallet_balance');
  moveWallet(backend, account, 'wallet_payment', -amount);
  addPart(backend, booking, 'wallet', amount);
}

/** Marks a booking as paid. If it was paid in parts, this adds the last part. */
export function payRest(
  backend: Backend,
  booking: Booking,
  paid_with: PartialPayment['paid_with'],
  amount = dueOf(backend, booking),
) {
  if (booking.partial_payments.length && amount > 0) addPart(backend, booking, paid_with, amount);
  booking.is_paid = 1;
}

/** Marks a booking as paid with all extras until now. Later extras are paid in cash. */
export function payAll(backend: Backend, booking: Booking, paid_with: PartialPayment['paid_with']) {
  payRest(backend, booking, paid_with);
  booking.placed_total = amounts(backend.state, booking).total;
}

/** Expects a transfer of all that is due now. Later extras are paid in cash. */
export function awaitTransfer(backend: Backend, booking: Booking) {
  booking.transferred = dueOf(backend, booking);
  booking.placed_total = amounts(backend.state, booking).total;
}

/**
 * Adds later extras to a transfer that the office hasn't found: after the job, nobody takes cash for them.
 */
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

/** Marks a booking as paid in cash, even if the customer had chosen a transfer. */
export function payInCash(backend: Backend, booking: Booking) {
  refuseBesideTransfer(booking);
  booking.was_transfer = booking.payment_method === 'offline_payment';
  booking.payment_method = 'cash_after_service';
  payAll(backend, booking, 'cash_after_service');
}

/** Undoes `payInCash`, if the provider has entered the payment by mistake. */
export function takeBackCash(booking: Booking) {
  booking.is_paid = 0;
  if (booking.was_transfer) booking.payment_method = 'offline_payment';
  booking.was_transfer = false;
}

/** Lowers the paid amount to the booking's `total` before something is added. The difference was refunded. */
export function forgetRefund(booking: Booking, total: number) {
  if (booking.is_paid) booking.placed_total = Math.min(booking.placed_total, total);
}

export function payByWallet(backend: Backend, booking: Booking, account: Account | undefined) {
  if (!account) return refuse(400, undefined, 'payment_method');
  moveWallet(backend, account, 'wallet_payment', -dueOf(backend, booking));
  payAll(backend, booking, 'wallet');
}

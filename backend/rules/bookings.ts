/*
 * Moves bookings through their statuses and does what each change brings with it: history,
 * notifications, refunds, the split of the money and rewards. takeStep checks a request and
 * continues in cancel or advance, which both write the status through setStatus; completion then
 * settles the money. Refunds and settlements depend on paidOnline to separate what Morvane
 * received from the cash that the business holds. Bookings and balances are changed in place, so
 * figures from before a change have to be read first, and refusals come before the booking is
 * touched.
 */
import { ok, refuse, refuseLate, type Answer } from '../answer.ts';
import type { Ask } from '../ask.ts';
import type { Backend } from '../backend.ts';
import { at } from '../clock.ts';
import {
  bookingChanged,
  bookingKeys,
  customerOf,
  notify,
  ownerOf,
  servicemanAccount,
  type Notice,
} from '../notify.ts';
import { amounts, occurrencesOf, paidFor } from '../records/bookings.ts';
import { rounded, sum } from '../records/money.ts';
import { listOf } from '../request.ts';
import { newId, type Account, type Business } from '../state.ts';
import type { Booking, BookingStatus, Line } from '../tables/bookings.ts';
import { store } from '../uploads.ts';
import { numbered, say, type Text } from '../words.ts';
import { costOf, couponOf, editedLine, lineIn, spread, type Wanted } from './cart.ts';
import { addMovement, movePoints, moveWallet } from './money.ts';
import {
  awaitRest,
  awaitTransfer,
  forgetRefund,
  isTransferAwaited,
  isTransferUnderWay,
  payRest,
} from './pay.ts';
import { offer, offeredTo } from './place.ts';

/** Texts about a new status, for the response and for notifications. */
const steps: Partial<Record<BookingStatus, Text>> = {
  ongoing: say('কাজ শুরু হয়েছে', 'The work has started'),
  completed: say('কাজ শেষ হয়েছে', 'The work is done'),
  canceled: say('বুকিং বাতিল হয়েছে', 'The booking has been cancelled'),
};

/**
 * `more` is spread last, so it can replace the standard fields, as ignore does with `type`.
 */
export function tellCustomer(backend: Backend, booking: Booking, title: Text, more: Partial<Notice> = {}) {
  notify(backend, customerOf(backend, booking), 'customer', {
    type: 'booking',
    title,
    body: numbered(booking.readable_id),
    ...bookingKeys(booking),
    ...more,
  });
}

export function tellServiceman(backend: Backend, booking: Booking, title: Text) {
  notify(backend, servicemanAccount(backend, booking.serviceman_id), 'provider-serviceman', {
    type: 'booking',
    title,
    body: numbered(booking.readable_id),
    ...bookingKeys(booking),
  });
}

/** Notifies each serviceman only once about dates of a series that change together. */
export function tellServicemen(backend: Backend, dates: readonly Booking[], title: Text) {
  // A Map keeps the last entry for a key, so reversing first makes the earliest date in the list
  // win. If dates 1, 2 and 3 belong to A, A and B, A hears about date 1 and B about date 3.
  const firstOfEach = new Map(dates.toReversed().map((date) => [date.serviceman_id, date]));
  for (const date of firstOfEach.values()) tellServiceman(backend, date, title);
}

/**
 * Until a business has taken the booking, the message goes to the one that the customer asked for.
 */
export function tellProvider(backend: Backend, booking: Booking, title: Text) {
  notify(backend, ownerOf(backend, booking.provider_id ?? booking.asked_provider_id), 'provider-admin', {
    type: 'booking',
    title,
    body: numbered(booking.readable_id),
    ...bookingKeys(booking),
  });
}

/**
 * Writes the status and its history, and keeps a series in step with its dates. It moves no money
 * and notifies nobody; that is up to the callers.
 */
function setStatus(backend: Backend, booking: Booking, status: BookingStatus, by: string) {
  const { state } = backend;
  const time = at(backend.now());
  booking.booking_status = status;
  booking.updated_at = time;
  booking.status_histories.push({
    id: state.nextNumber(),
    changed_by: by,
    booking_status: status,
    schedule: booking.service_schedule,
    created_at: time,
  });
  // The date's own status has to be set by now, because the series gets its status from all its
  // dates, this one included.
  const series = booking.series_id === null ? undefined : state.bookings.get(booking.series_id);
  if (series) {
    const states = occurrencesOf(state, series).map((one) => one.booking_status);
    const open = states.some((one) => one === 'pending' || one === 'accepted' || one === 'ongoing');
    const begun = states.some((one) => one === 'ongoing' || one === 'completed');
    // The order of the cases matters. Completed and canceled dates together make the series
    // completed; completed and accepted ones make it ongoing. If no date has begun, it depends on
    // whether the series has a provider.
    const next = states.every((one) => one === 'canceled')
      ? 'canceled'
      : !open
        ? 'completed'
        : begun
          ? 'ongoing'
          : series.provider_id
            ? 'accepted'
            : 'pending';
    // Without the comparison, each change of a date would add a history entry to the series. This
    // calls setStatus and not advance, so the money that was shared out per date isn't shared out
    // again for the series.
    if (series.booking_status !== next) setStatus(backend, series, next, by);
  }
}

/** Sets a booking's next status. Completing it also shares out the money. */
export function advance(backend: Backend, booking: Booking, status: BookingStatus, by: string) {
  // The status has to be set first, because reward counts this booking among the customer's
  // completed ones.
  setStatus(backend, booking, status, by);
  if (status === 'completed') complete(backend, booking);
}

/** Cancels a booking, or the open dates of a series, and refunds what was paid. */
export function cancel(backend: Backend, booking: Booking, by: string) {
  // Read before the status changes, so that bookingChanged gets the businesses that had the offer
  // until now.
  const offered = offeredTo(backend, booking);
  // Dates that are ongoing, completed or already canceled keep their status.
  for (const one of occurrencesOf(backend.state, booking)) {
    if (one.booking_status === 'pending' || one.booking_status === 'accepted')
      setStatus(backend, one, 'canceled', by);
  }
  // Cancelling the dates may already have cancelled the series through setStatus; the check avoids
  // a second history entry.
  if (booking.booking_status !== 'canceled') setStatus(backend, booking, 'canceled', by);
  const paid = paidFor(backend.state, booking);
  // What wasn't paid online is the cash part. Of 1000 paid, 300 of it online, 700 is with the
  // business.
  giveBack(backend, booking, paid, rounded(paid - paidOnline(booking, paid)));
  bookingChanged(backend, booking, offered);
}

const hasWallets = (backend: Backend) => backend.configuration('customer').wallet_status === 1;

/**
 * Refunds an amount to the customer's wallet; without wallets, the office pays it back. The business has
 * received the part `inCash` and now owes it to Morvane.
 */
export function giveBack(backend: Backend, booking: Booking, amount: number, inCash: number) {
  const account = customerOf(backend, booking);
  const business = backend.state.businesses.get(booking.provider_id ?? '');
  // Callers pass plain differences, so zero and negative amounts are normal here and move nothing.
  if (!account || amount <= 0) return;
  if (hasWallets(backend)) moveWallet(backend, account, 'booking_refund', amount);
  if (!business || inCash <= 0) return;
  // The business keeps the cash while the customer is refunded from elsewhere. For 200 in cash,
  // both the received balance and the debt to Morvane rise by 200.
  moveBusiness(backend, business, 'received_balance', 'received_amount', inCash);
  moveBusiness(backend, business, 'account_payable', 'payable_commission', -inCash);
}

/** Counts a transfer that the office has found. Money that the booking doesn't need goes into the wallet. */
export function countTransfer(backend: Backend, booking: Booking) {
  // Kept in a constant because the steps below change the booking and still need the answer from
  // the start.
  const isAwaited = isTransferAwaited(booking);
  if (isAwaited && booking.transferred === 0) awaitTransfer(backend, booking);
  // Read only after awaitTransfer has run; a booking that still has no transfer ends here.
  const { transferred } = booking;
  if (transferred === 0) return;
  // Cleared before the money moves on, so that the same transfer isn't counted twice.
  booking.transferred = 0;
  if (isAwaited) payRest(backend, booking, 'digital', transferred);
  const isNeeded = isAwaited && booking.booking_status !== 'canceled';
  const { total } = amounts(backend.state, booking);
  // A needed transfer returns only what the booking has become cheaper by: ordered for 1200 and
  // now 1000 gives back 200. If it became dearer, the difference is negative and giveBack does
  // nothing. A transfer that isn't needed goes back in full. The business never held this money,
  // so the cash part is 0.
  giveBack(backend, booking, isNeeded ? rounded(booking.placed_total - total) : transferred, 0);
  tellCustomer(
    backend,
    booking,
    isNeeded
      ? say('টাকা পাওয়া গেছে', 'Your payment was confirmed')
      : hasWallets(backend)
        ? say('আপনার পাঠানো টাকা ওয়ালেটে গেছে', 'The money that you sent is in your wallet')
        : say('আপনার পাঠানো টাকা ফেরত পেতে ফোন করুন', 'Call us to get back the money that you sent'),
  );
}

/** Increases one of a business's balances. The amount is negative if the business owes it. */
function moveBusiness(
  backend: Backend,
  { id, account }: Business,
  name: keyof Business['account'],
  type: string,
  amount: number,
) {
  if (amount === 0) return;
  // Balances only grow here; the sign is kept in the movement. An amount of -150 on
  // `account_payable` raises that balance by 150 and records -150.
  account[name] = rounded(account[name] + Math.abs(amount));
  addMovement(backend, 'business', id, type, amount, account[name], { to_user_account: name });
}

/** Sets the status that a provider or serviceman has sent, with the completion code and photos. */
export function takeStep(ask: Ask, booking: Booking, mayCancel: boolean): Answer {
  const { backend, account } = ask;
  const status = ask.needed('booking_status') as BookingStatus;
  const from = booking.booking_status;
  // A status without an entry here allows no step, and work that has started can be completed but
  // not canceled.
  const allowed =
    { accepted: ['ongoing', 'completed', 'canceled'], ongoing: ['completed'] }[from as string] ?? [];
  // Sending the current status again skips these checks and the status change, so photos can be
  // added without taking a step.
  if (status !== from) {
    if (booking.repeat || !allowed.includes(status)) refuseLate();
    if (status === 'canceled' && !mayCancel) refuse(403);
    // A wrong code is returned as an answer and not thrown as a refusal. It leaves before the
    // photos are stored and the status changes.
    if (status === 'completed' && backend.configuration('provider').booking_otp_verification) {
      if (ask.text('booking_otp') !== booking.booking_otp) {
        return ok(null, 'default_403', say('কোডটি মিলছে না', 'The code is not right'));
      }
    }
  }
  // Photos come after the checks, so a refused step leaves none behind. listOf also accepts a
  // single file.
  for (const file of listOf(ask.body.evidence_photos)) {
    if (file instanceof File) booking.evidence_photos.push(store(ask, file));
  }
  if (status !== from) {
    if (status === 'canceled') cancel(backend, booking, account.id);
    else advance(backend, booking, status, account.id);
    const title = steps[status] ?? '';
    tellCustomer(backend, booking, title);
    // Tells the other party at the business: the serviceman if the provider took the step,
    // otherwise the provider.
    (ask.side === 'provider' ? tellServiceman : tellProvider)(backend, booking, title);
  }
  bookingChanged(backend, booking);
  return ok(null, 'status_update_success_200', steps[status]);
}

/** Returns how much of a booking's total Morvane receives. The provider gets the rest in cash. */
function paidOnline(booking: Booking, total: number) {
  // Three cases in order of priority: an awaited transfer, recorded partial payments, and finally
  // the payment method alone.
  const { payment_method, partial_payments, placed_total } = booking;
  // A transfer that is still to be sent covers the whole total, with all extras.
  if (isTransferAwaited(booking)) return isTransferUnderWay(booking) ? Math.min(placed_total, total) : total;
  // Once there are partial payments, they alone decide: 300 from the wallet and 700 in cash count
  // as 300, whatever the payment method says.
  const parts = partial_payments.filter(({ paid_with }) => paid_with !== 'cash_after_service');
  if (partial_payments.length > 0) return sum(parts, ({ paid_amount }) => paid_amount);
  // Extras added after ordering are paid in cash. Ordered for 1000 and now 1200, 1000 is online;
  // if the total has dropped to 800, it is 800.
  return payment_method === 'cash_after_service' ? 0 : Math.min(placed_total, total);
}

/** Shares out the money of a completed booking and rewards the customer. */
function complete(backend: Backend, booking: Booking) {
  const { state } = backend;
  const business = state.businesses.get(booking.provider_id ?? '');
  // Without a business there is nobody to share with, so neither the split nor the reward happens.
  if (!business) return;
  const now = at(backend.now());
  const figures = amounts(state, booking);
  const cash = booking.payment_method === 'cash_after_service';
  // Payments are brought up to date first, because paidOnline reads them further down.
  if (cash && !booking.is_paid) payRest(backend, booking, 'cash_after_service');
  awaitRest(backend, booking);
  const settings = backend.configuration('provider');
  // Subscribers pay for their package instead of a commission. Others pay their own percentage if
  // one is switched on, and the default if not.
  const percentage =
    business.plan === 'subscription_base'
      ? 0
      : business.commission_status
        ? business.commission_percentage
        : Number(settings.default_commission);
  const shares = state.promotionalCosts;
  // Returns the part of a price reduction that the provider bears: with a share of 25 percent, 50
  // of a discount of 200. Morvane bears the other 150.
  const own = (amount: number, percent: number) => rounded((amount * percent) / 100);
  const discountShare = own(figures.discount, shares.discount);
  const campaignShare = own(figures.campaign, shares.campaign);
  const couponShare = own(figures.coupon, shares.coupon);
  // The commission is taken on the price after all reductions and without tax; below, a negative
  // base counts as 0.
  const base = figures.cost + figures.extras - figures.discount - figures.campaign - figures.coupon;
  const commission = rounded((Math.max(base, 0) * percentage) / 100);
  const given = discountShare + campaignShare + couponShare;
  // The provider loses only his own share of the reductions. With cost 1000, extras 100, tax 50, a
  // discount of 200 of which he bears 50, and 10 percent commission on 900, he earns 1150 - 50 -
  // 90 = 1010.
  const earning = rounded(figures.cost + figures.extras + figures.tax - given - commission);
  // Morvane's part of each reduction is the remainder and not a second percentage, so both parts
  // add up to the full amount despite rounding.
  state.splits.add({
    id: newId(),
    booking_id: booking.id,
    provider_id: business.id,
    service_unit_cost: figures.cost,
    discount_by_admin: rounded(figures.discount - discountShare),
    discount_by_provider: discountShare,
    coupon_discount_by_admin: rounded(figures.coupon - couponShare),
    coupon_discount_by_provider: couponShare,
    campaign_discount_by_admin: rounded(figures.campaign - campaignShare),
    campaign_discount_by_provider: campaignShare,
    admin_commission: commission,
    provider_earning: earning,
    service_tax: figures.tax,
    created_at: now,
  });
  // The cash that the provider has collected. In the example above, if the customer paid 950 in
  // cash, he is still owed 60; if all of it was paid online, he is owed the full 1010.
  const taken = rounded(figures.total - paidOnline(booking, figures.total));
  // The amount that Morvane owes the provider. If it is negative, the provider owes it to Morvane.
  const held = rounded(earning - taken);
  moveBusiness(backend, business, 'received_balance', 'received_amount', taken);
  // Only one of the two balances changes per booking. If `held` is 0, moveBusiness records
  // nothing.
  if (held > 0) moveBusiness(backend, business, 'account_receivable', 'receivable_amount', held);
  else moveBusiness(backend, business, 'account_payable', 'payable_commission', held);
  reward(backend, booking, figures.total);
}

function reward(backend: Backend, booking: Booking, total: number) {
  const { state } = backend;
  const customer = customerOf(backend, booking);
  const { loyalty_point_status, referral_earning_status } = backend.configuration('customer');
  if (!customer) return;
  // One point for each full 100: a total of 950 gives 9, and one below 100 gives none.
  const points = Math.floor(total / 100);
  if (loyalty_point_status && points) movePoints(backend, customer, 'loyalty_point_earning', points);
  // This booking is already completed and included, so a length of 1 means the customer's first.
  // That way the referrer is rewarded once. Bookings with `repeat` are left out, so a series
  // doesn't count in addition to its dates.
  const done = state.bookings.all(
    (one) => one.customer_id === customer.id && one.booking_status === 'completed' && !one.repeat,
  );
  const referrer = customer.referred_by === null ? undefined : state.accounts.get(customer.referred_by);
  if (referral_earning_status && referrer && done.length === 1)
    moveWallet(backend, referrer, 'referral_earning', 50);
}

/** Removes a booking from a business's list. If the customer had chosen this business, all others get it. */
export function ignore(backend: Backend, booking: Booking, provider: string) {
  booking.ignored_by.push(provider);
  // If the customer hadn't chosen this business, the booking only disappears from its list and
  // nobody is notified.
  if (booking.asked_provider_id !== provider) return;
  // Cleared here and on the dates before offer runs, so that no part of the booking still names
  // the business that declined.
  booking.asked_provider_id = null;
  for (const one of occurrencesOf(backend.state, booking)) one.asked_provider_id = null;
  tellCustomer(
    backend,
    booking,
    say(
      'প্রোভাইডার কাজটি নিতে পারছেন না, আমরা অন্যদের জানিয়েছি',
      'The provider cannot take your booking, so we have asked others',
    ),
    { type: 'booking_ignored' },
  );
  offer(backend, booking);
  bookingChanged(backend, booking);
}

/** Replaces a booking's lines and refunds what was paid too much. */
export function editLines(ask: Ask, booking: Booking, wanted: Wanted[]) {
  const { state, backend } = ask;
  const open = booking.booking_status === 'accepted' || booking.booking_status === 'ongoing';
  // A date of a series can't be edited once it is paid; a single booking can, and gets a refund.
  const paid = booking.series_id && booking.is_paid;
  const guestDigital = booking.is_guest && booking.payment_method !== 'cash_after_service';
  // A quantity of 0 removes a line. A single booking must keep at least one line, and a date of a
  // series must keep as many as it has.
  const lines = wanted.filter((line) => line.quantity > 0);
  const isFewer = lines.length < (booking.series_id ? booking.lines.length : 1);
  if (!open || paid || guestDigital || booking.partial_payments.length || isFewer) {
    refuse(400, say('এই বুকিং এখন বদলানো যায় না', 'This booking cannot be edited now'), 'service_info');
  }
  // Both figures have to be read before `booking.lines` is replaced, since they are compared with
  // the new total.
  const before = amounts(state, booking).total;
  const given = paidFor(state, booking);
  const next = lines.map((line): Line => {
    const old = lineIn(booking.lines, line);
    // An unchanged line stays the same object. This keeps its price as agreed and lets the
    // `includes` check below tell it from edited lines.
    if (old && old.quantity === line.quantity) return old;
    // Dates of a series can change quantities but can't gain a new line.
    if (booking.series_id && !old) refuse(400, undefined, 'service_info');
    return { ...editedLine(ask, line, booking.zone_id, old), id: old?.id ?? state.nextNumber() };
  });
  const changed = next.filter((line) => !booking.lines.includes(line));
  const old = booking.lines;
  // Any change means that the coupon has to be divided among the lines again. It can't exceed
  // their cost: a coupon of 300 on lines that now cost 250 counts as 250.
  if (changed.length > 0 || next.length !== old.length)
    spread(next, Math.min(couponOf(booking), sum(next, costOf)));
  booking.lines = next;
  const after = amounts(state, booking).total;
  if (after > before) forgetRefund(booking, before);
  // Paid 1000 with a new total of 800 gives back 200. If the booking got dearer, the result is
  // negative and giveBack ignores it.
  const refund = booking.is_paid ? rounded(given - after) : 0;
  // For a booking paid in cash, the business holds the money, so the whole refund becomes its debt
  // to Morvane.
  giveBack(backend, booking, refund, booking.payment_method === 'cash_after_service' ? refund : 0);
  return { changed, old };
}

/**
 * Returns whether the time has changed, so that the caller can decide what follows; nobody is
 * notified here. The same schedule again adds no history entry.
 */
export function setSchedule(backend: Backend, booking: Booking, schedule: string, by: Account) {
  if (schedule === booking.service_schedule) return false;
  booking.service_schedule = schedule;
  booking.schedule_histories.push({
    id: backend.state.nextNumber(),
    changed_by: by.id,
    schedule,
    created_at: at(backend.now()),
  });
  return true;
}

/*
 * Turns a cart or an accepted offer into stored bookings, takes the payment due at that moment and
 * passes the booking on to providers. `placeCart` and `placeBid` both fill a `Contents` and give
 * it to `place`, which checks the order, builds the records, pays and stores them. A booking from
 * a cart then stays pending and goes to the businesses that `offeredTo` selects, while one from an
 * offer is assigned at once by `take`. Refusals are thrown, so the order of checks, payment and
 * storing decides what remains in the state after a refusal.
 */
import { refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import type { Backend } from '../backend.ts';
import { at, instant } from '../clock.ts';
import { bookingChanged, bookingKeys, customerOf, notify, ownerOf } from '../notify.ts';
import { amounts } from '../records/bookings.ts';
import { rounded } from '../records/money.ts';
import { eligibility, packageOf } from '../records/people.ts';
import { newId, type Business, type State } from '../state.ts';
import type { Address, Booking, Line, Post } from '../tables/bookings.ts';
import type { Coupon } from '../tables/catalogue.ts';
import { joined, money, numbered, say } from '../words.ts';
import { pendingBid } from './bids.ts';
import { cartFigures, feeOf, referralOf, remainingUses } from './cart.ts';
import { payByWallet, payPart, payAll } from './pay.ts';

/**
 * Needs only these three parts of a request, so that `offeredTo` can build one from the backend
 * alone.
 */
type Asking = Pick<Ask, 'state' | 'now' | 'backend'>;

export interface Order {
  owner: string;
  zone: string;
  /**
   * Without `repeat` only the first date is booked. With it, each date becomes an occurrence of
   * its own.
   */
  schedules: string[];
  repeat: Booking['repeat'];
  address: Address | null;
  location: 'customer' | 'provider';
  payment_method: string;
  /**
   * If true, the wallet pays what it can first, and the rest follows by the other method.
   */
  partial: boolean;
  /**
   * Its presence alone makes `pay` treat the order as paid digitally in full.
   */
  transaction_id?: string;
}

/** Returns the completion code of a booking: six digits that are calculated from its id. */
const codeOf = (booking: Booking) =>
  String(100_000 + (Number.parseInt(booking.id.slice(0, 8), 16) % 900_000));

/** Returns the contents and costs of a cart, or refuses the request if the cart can't be booked now. */
export function bookableCart(ask: Asking, owner: string, zone: string) {
  const figures = cartFigures(ask, owner, zone);
  const { provider_id, entries, total } = figures;
  // The first entry's category and subcategory stand for the whole cart, both in the provider
  // check and in the booking.
  const { service: first } = entries[0] ?? refuse(400, say('কার্ট খালি', 'Your cart is empty'), 'cart');
  const { min_booking_amount: least } = ask.backend.configuration('customer');
  if (total < least)
    refuse(
      400,
      joined(say('অন্তত ', 'Please book for at least '), money(least), say(' টাকার বুকিং করুন', '')),
      'min_booking_amount',
    );
  checkProvider(ask, provider_id, first.sub_category_id);
  return { ...figures, first };
}

/** Creates a booking from a cart, and empties the cart. */
export function placeCart(ask: Asking, order: Order): Booking {
  const { backend, state } = ask;
  const { provider_id, first, lines, fee, referral, pro, coupon } = bookableCart(
    ask,
    order.owner,
    order.zone,
  );
  // The chosen provider is stored only as the one who was asked. `provider_id` stays null until
  // `take` assigns the booking.
  const booking = place(ask, order, {
    category_id: first.category_id,
    sub_category_id: first.sub_category_id,
    asked_provider_id: provider_id,
    lines,
    fee,
    referral,
    pro,
    coupon,
  });
  // Comes after `place`, so a refused order or payment leaves the cart as it was.
  state.carts.delete(order.owner);
  offer(backend, booking);
  return booking;
}

/** Checks whether a business takes new bookings now. */
export const takesBookings = (ask: Asking, business: Business) =>
  business.status === 'approved' && business.service_availability === 1 && eligibility(ask, business).booking;

function checkProvider(ask: Asking, id: string | null, sub: string) {
  // Null means that the customer chose no provider, so there is nothing to check.
  if (id === null) return;
  const business = ask.state.businesses.get(id);
  if (!business || !takesBookings(ask, business))
    refuse(400, say('প্রোভাইডার এখন কাজ নিচ্ছেন না', 'This provider is not taking bookings now'), 'provider_id');
  if (!offersSub(ask.state, business, sub))
    refuse(
      400,
      say('এই প্রোভাইডার এখন এ ধরনের কাজ নেন না', 'This provider does not take this kind of work now'),
      'provider_id',
    );
}

/**
 * The tax is a percentage of the price: 5 percent of 200 gives 10. A service that no longer exists
 * counts as untaxed here.
 */
const taxOf = ({ state }: Asking, post: Post, price: number) =>
  rounded((price * (state.services.get(post.service_id)?.tax ?? 0)) / 100);

/** Returns what a customer pays for an offer, with tax, fee and referral discount. */
export const bidTotal = (ask: Asking, post: Post, price: number, owner: string) =>
  Math.max(0, rounded(price + taxOf(ask, post, price) + feeOf(ask) - referralOf(ask, owner)));

/** Creates a booking from the offer that a customer accepts. Its provider needn't confirm it. */
export function placeBid(ask: Asking, order: Order, post: Post, provider_id: string): Booking {
  const { backend, state } = ask;
  const bid = pendingBid(state, post, provider_id);
  const service = state.services.get(post.service_id) ?? refuse(404);
  const now = at(ask.backend.now());
  const tax = taxOf(ask, post, bid.offered_price);
  // The offer becomes a single line with the offered price and its tax. Coupons and pro benefits
  // don't apply, which matches the sum in `bidTotal`.
  const booking = place(ask, order, {
    category_id: post.category_id,
    sub_category_id: post.sub_category_id,
    asked_provider_id: provider_id,
    lines: [
      {
        id: state.nextNumber(),
        service_id: service.id,
        service_name: service.name,
        variant_key: null,
        quantity: 1,
        service_cost: bid.offered_price,
        discount_amount: 0,
        campaign_discount_amount: 0,
        overall_coupon_discount_amount: 0,
        tax_amount: tax,
        total_cost: rounded(bid.offered_price + tax),
        created_at: now,
        updated_at: now,
      },
    ],
    fee: feeOf(ask),
    referral: referralOf(ask, order.owner),
    pro: { type: null, amount: 0 },
    coupon: undefined,
  });
  // Must be set before `take`, because `offeredTo` reads it there: with the flag, it returns all
  // businesses that could see the post instead of only the chosen one.
  booking.is_customize_booking = 1;
  bid.status = 'accepted';
  post.booking_id = booking.id;
  const owner = ownerOf(backend, provider_id);
  take(backend, booking, provider_id, order.owner);
  notify(backend, owner, 'provider-admin', {
    type: 'booking',
    title: say('আপনার প্রস্তাবে রাজি হয়েছেন', 'Your offer has been accepted'),
    body: numbered(booking.readable_id),
    ...bookingKeys(booking),
  });
  return booking;
}

/**
 * The part of a booking that differs between a cart and an offer, in one form for `place`.
 */
interface Contents {
  category_id: string;
  sub_category_id: string;
  asked_provider_id: string | null;
  lines: Line[];
  fee: number;
  referral: number;
  pro: { type: Booking['pro_benefit_type']; amount: number };
  coupon: Coupon | undefined;
}

function place(ask: Asking, order: Order, contents: Contents): Booking {
  const { backend, state } = ask;
  const { owner, schedules, payment_method, partial } = order;
  const account = state.accounts.get(owner);
  // The default is evaluated only if the list is empty, so an order without a date is refused
  // here.
  const [first = refuse(400, undefined, 'service_schedule')] = schedules;
  if (schedules.some((schedule) => Number.isNaN(instant(schedule))))
    refuse(400, undefined, 'service_schedule');
  // The address matters only if the work is done at the customer's place. A missing address also
  // fails, since undefined never equals the zone.
  if (order.location === 'customer' && order.address?.zone_id !== order.zone) {
    refuse(400, say('ঠিকানাটি এই এলাকার বাইরে', 'The address is outside this area'), 'service_address');
  }
  // A series is paid in cash only, without a part from the wallet. `pay` relies on this.
  if (order.repeat && (payment_method !== 'cash_after_service' || partial))
    refuse(400, undefined, 'payment_method');
  const now = at(ask.backend.now());
  const days = order.repeat ? schedules.length : 1;
  // Number of dates that get the coupon. If `remainingUses` returns no number, all dates get it.
  // With 3 dates and 2 uses left, the first two keep the coupon discount and the third gets 0.
  const uses = contents.coupon ? (remainingUses(state, owner, contents.coupon) ?? days) : 0;
  // Occurrences are left out, since they share the number of their series. With 12 other bookings
  // the next number is 100012, and the occurrences of a series become 100012-1, 100012-2 and so
  // on.
  const number = 100_000 + state.bookings.all((booking) => !booking.series_id).length;
  // Fills in the defaults of a new booking; `more` comes last and so overrides them. A pro benefit
  // of the type `service_fee` is already subtracted from `extra_fee`, though `pro_discount` still
  // records its amount.
  const make = (more: Partial<Booking>): Booking => ({
    id: newId(),
    readable_id: number,
    series_id: null,
    repeat: null,
    customer_id: owner,
    is_guest: account ? 0 : 1,
    zone_id: order.zone,
    category_id: contents.category_id,
    sub_category_id: contents.sub_category_id,
    provider_id: null,
    serviceman_id: null,
    asked_provider_id: contents.asked_provider_id,
    ignored_by: [],
    address: order.address,
    service_location: order.location,
    booking_status: 'pending',
    payment_method,
    is_paid: 0,
    transaction_id: order.transaction_id ?? null,
    service_schedule: first,
    is_customize_booking: 0,
    is_checked: 0,
    lines: contents.lines,
    extra_fee: rounded(contents.fee - (contents.pro.type === 'service_fee' ? contents.pro.amount : 0)),
    referral_discount: contents.referral,
    pro_discount: contents.pro.amount,
    pro_benefit_type: contents.pro.type,
    placed_total: 0,
    coupon_id: contents.coupon?.id ?? null,
    status_histories: [],
    schedule_histories: [{ id: state.nextNumber(), changed_by: owner, schedule: first, created_at: now }],
    partial_payments: [],
    offline_payment_id: null,
    offline_payment: null,
    offline_payment_denied_note: null,
    transferred: 0,
    was_transfer: false,
    booking_otp: null,
    evidence_photos: [],
    created_at: now,
    updated_at: now,
    ...more,
  });
  // For a series this is the main record, to which the occurrences refer by `series_id`. Otherwise
  // it is the whole booking.
  const booking = make({ repeat: order.repeat });
  if (order.repeat) {
    for (const [index, schedule] of schedules.entries()) {
      // Every date gets its own copies of the lines with new ids, so that changing a line of one
      // date leaves the others alone.
      const lines = contents.lines.map((line) => ({
        ...line,
        id: state.nextNumber(),
        overall_coupon_discount_amount: index < uses ? line.overall_coupon_discount_amount : 0,
      }));
      // The fee and the referral discount count once per series: a fee of 30 over three dates
      // becomes 30, 0 and 0.
      const once = index === 0 ? {} : { extra_fee: 0, referral_discount: 0 };
      // A pro benefit of the type `discount` applies to every date, any other type only to the
      // first.
      const perDay = contents.pro.type === 'discount' || index === 0 ? {} : { pro_discount: 0 };
      const occurrence = make({
        series_id: booking.id,
        readable_id: `${number}-${index + 1}`,
        service_schedule: schedule,
        schedule_histories: [{ id: state.nextNumber(), changed_by: owner, schedule, created_at: now }],
        lines,
        ...once,
        ...perDay,
      });
      occurrence.placed_total = amounts(state, occurrence).total;
      state.bookings.add(occurrence);
    }
  }
  // Has to be set before `pay`, which skips the check for cash if the total is 0.
  booking.placed_total = amounts(state, booking).total;
  // Can still refuse a single booking, which is therefore stored afterwards. A series has its
  // occurrences stored by now, but as it is in cash and without a wallet part, none of the
  // refusals in `pay` apply to it.
  pay(backend, booking, partial);
  state.bookings.add(booking);
  return booking;
}

/** Takes the payment that is due when a booking is placed. */
function pay(backend: Backend, booking: Booking, partial: boolean) {
  const account = customerOf(backend, booking);
  const digital = booking.transaction_id !== null;
  const isInCash = booking.payment_method === 'cash_after_service' && !booking.repeat;
  // A booking that costs nothing passes even if cash is switched off, and a series isn't checked
  // here.
  if (isInCash && booking.placed_total > 0 && !backend.configuration('customer').cash_after_service)
    refuse(400, undefined, 'payment_method');
  if (partial && account) {
    const { partial_payment, partial_payment_combinator: allowed } = backend.configuration('customer');
    // The configuration may allow only one method beside the wallet, so a transaction id has to
    // count as digital payment, whatever `payment_method` says.
    const rest = digital ? 'digital_payment' : booking.payment_method;
    if (!partial_payment || (allowed !== 'all' && allowed !== rest)) refuse(400, undefined, 'is_partial');
    payPart(backend, booking, account);
  } else if (booking.payment_method === 'wallet_payment') {
    payByWallet(backend, booking, account);
  }
  // Runs after the wallet part and so covers only the rest. With a total of 500 and 200 in the
  // wallet, `payPart` records 200 with 300 due, then this adds a digital part of 300 and marks the
  // booking as paid.
  if (digital) payAll(backend, booking, 'digital');
}

/** Returns the businesses that can accept a pending booking or make an offer for a post. */
export function reachable(
  ask: Asking,
  wanted: { zone_id: string; sub_category_id: string; service_location?: 'customer' | 'provider' },
): Business[] {
  // A post has no `service_location`, so it counts as work at the customer's place.
  return ask.state.businesses.all(
    (business) =>
      business.zone_id === wanted.zone_id &&
      business.service_locations.includes(wanted.service_location ?? 'customer') &&
      offersSub(ask.state, business, wanted.sub_category_id) &&
      takesBookings(ask, business),
  );
}

/**
 * A row alone isn't enough, because `is_subscribed` can be other than 1.
 */
export const offersSub = (state: State, business: Business, sub: string) =>
  state.subscribed.first(
    (row) => row.provider_id === business.id && row.sub_category_id === sub && row.is_subscribed === 1,
  ) !== undefined;

export function offeredTo(backend: Backend, booking: Booking): Business[] {
  const { state } = backend;
  // A series is offered as a whole through its main booking, so its occurrences are offered to
  // nobody.
  if (booking.booking_status !== 'pending' || booking.series_id) return [];
  // Only the chosen provider gets the booking, unless it comes from a post, which all could see.
  if (booking.asked_provider_id && !booking.is_customize_booking) {
    const asked = state.businesses.get(booking.asked_provider_id);
    return asked ? [asked] : [];
  }
  return reachable({ backend, state, now: backend.now() }, booking).filter(
    (one) => !booking.ignored_by.includes(one.id),
  );
}

/** Notifies every business that can accept the booking. */
export function offer(backend: Backend, booking: Booking) {
  const { id, readable_id } = booking;
  for (const business of offeredTo(backend, booking)) {
    backend.socket.emit(`private-provider.${business.id}`, 'booking.requested', {
      booking_id: id,
      readable_id,
    });
    notify(backend, ownerOf(backend, business.id), 'provider-admin', {
      type: 'booking',
      title: say('নতুন বুকিং এসেছে', 'New booking request'),
      body: numbered(readable_id),
      ...bookingKeys(booking),
    });
  }
}

/** Assigns a pending booking to a business. Cancelled dates of a series stay cancelled. */
export function take(backend: Backend, booking: Booking, provider_id: string, by: string) {
  const { state } = backend;
  const now = at(backend.now());
  // Must be read before the loop below: once the booking is accepted, `offeredTo` returns an empty
  // list.
  const offered = offeredTo(backend, booking);
  const business = state.businesses.get(provider_id);
  const subscription = business && packageOf(state, business);
  // Counts a series as one booking, however many dates it has.
  if (subscription) subscription.bookings_taken++;
  // Covers the occurrences and then the booking itself. For a single booking the list contains
  // just that one.
  for (const part of [...state.bookings.all((one) => one.series_id === booking.id), booking]) {
    part.provider_id = provider_id;
    // A cancelled date still gets the provider, but no new status, code or history entry.
    if (part.booking_status === 'canceled') continue;
    part.booking_status = 'accepted';
    part.is_checked = 1;
    // An id that starts with 000f4240, which is 1,000,000 in decimal, leaves 100,000 after the
    // division by 900,000 and gives the code 200000. The offset keeps the result between 100000
    // and 999999.
    part.booking_otp = codeOf(part);
    part.status_histories.push({
      id: state.nextNumber(),
      changed_by: by,
      booking_status: 'accepted',
      schedule: part.service_schedule,
      created_at: now,
    });
  }
  if (booking.booking_otp) backend.codes.note(`booking ${booking.readable_id}`, booking.booking_otp);
  bookingChanged(backend, booking, offered);
}

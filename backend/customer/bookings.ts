/*
 * Serves the customer's side of a booking: placing it, paying, listing, tracking, cancelling,
 * answering extras and ordering the same work again. Most handlers load the booking through `own`,
 * check its state, and leave the change itself to a rule function such as `placeOrder`, `payPart`,
 * `cancel` or `answerExtra`. `refuse` ends the request, so code after a check can rely on the
 * check having passed. Checks therefore stand before the first change of state, and that order has
 * to be kept. Days of a repeat booking are bookings with a `series_id`, and the lists leave them
 * out.
 */
import { ok, refuse, refuseLate, refuseAs } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import { bookingChanged } from '../notify.ts';
import { amounts, bookingRow, bookingView, extraView } from '../records/bookings.ts';
import { priceIn, soldService } from '../records/catalogue.ts';
import { customerProviderById } from '../records/people.ts';
import { isFields, textOf } from '../request.ts';
import { cancel, tellProvider, tellServiceman } from '../rules/bookings.ts';
import { cartOf } from '../rules/cart.ts';
import { answerExtra } from '../rules/extras.ts';
import { placeOrder } from '../rules/order.ts';
import { awaitTransfer, payByWallet, payPart } from '../rules/pay.ts';
import { offersSub, takesBookings } from '../rules/place.ts';
import { Paths } from '../service.ts';
import { joinGuest, newPassword, register } from '../shared/sign-in.ts';
import { newId, phoneDigits } from '../state.ts';
import type { Booking } from '../tables/bookings.ts';
import { say } from '../words.ts';

export const customerBookings = new Paths('/api/v1/customer');
const { get, post } = customerBookings;

/**
 * Gives 404 both for an unknown id and for somebody else's booking, so the answer doesn't tell the
 * two apart. Handlers that take a booking id from the customer go through here before they read or
 * change anything.
 */
const own = (ask: Ask, id: string): Booking => {
  const booking = ask.state.bookings.get(id);
  return booking && booking.customer_id === ask.owner ? booking : refuse(404);
};

post('/booking/request/send', (ask) => {
  const { owner, backend } = ask;
  const payment_method = ask.needed('payment_method');
  const settings = backend.configuration('customer');
  // Looks the chosen method up in a small table of settings. A name that finds nothing becomes 0
  // and is refused below, like a method that is switched off. Cash depends on `repeat_booking`
  // only for a repeat order.
  const allowed =
    {
      // For single bookings, `pay()` checks later whether cash is allowed, since that depends on the price.
      cash_after_service: ask.text('service_type') === 'repeat' ? settings.repeat_booking : 1,
      wallet_payment: settings.wallet_status,
      offline_payment: settings.offline_payment,
    }[payment_method] ?? 0;
  // An empty token means a guest, who may order only while guest checkout is on.
  if (!allowed || (ask.token === '' && !settings.guest_checkout)) refuse(400, undefined, 'payment_method');
  const newcomer = ask.json('new_user_info');
  // The account details are checked before the order is placed. If this came later, a short
  // password or a used phone number would be refused with the booking already made.
  checkNewcomer(ask, newcomer);
  const booking = placeOrder(ask, {
    owner,
    payment_method,
    zone_id: ask.text('zone_id'),
    service_schedule: ask.text('service_schedule'),
    service_address_id: ask.text('service_address_id'),
    service_address: ask.json('service_address'),
    service_location: ask.text('service_location'),
    is_partial: ask.flag('is_partial') === 1,
    post_id: ask.text('post_id'),
    provider_id: ask.text('provider_id'),
    service_type: ask.text('service_type'),
    booking_type: ask.text('booking_type'),
    dates: ask.json('dates'),
  });
  // Comes after `placeOrder`, so a refused order leaves no new account behind.
  const token = makeNewcomer(ask, newcomer);
  return ok({ booking_id: booking.id, readable_id: booking.readable_id, token }, 'booking_place_success_200');
});

/**
 * Checks the account a guest wants to open, without creating it. It does nothing for a signed-in
 * customer or when no details were sent. `newPassword` is called just for its refusal;
 * `makeNewcomer` calls it again for the value.
 */
export function checkNewcomer(ask: Ask, info: unknown) {
  if (!isFields(info) || ask.token !== '') return;
  newPassword(ask.with(info));
  // Empty and missing values are skipped, so a guest who leaves out the e-mail is compared by
  // phone alone.
  const taken = [info.phone, info.email].some(
    (value) => typeof value === 'string' && value !== '' && ask.state.accountBy(value),
  );
  if (taken)
    refuseAs(
      400,
      'user_exist_400',
      say('এই নম্বর বা ইমেইলে আগেই অ্যাকাউন্ট আছে', 'This phone or e-mail already has an account'),
    );
}

/** Creates the account that a guest has asked for while booking. Returns its token. */
export function makeNewcomer(ask: Ask, info: unknown): string | null {
  if (!isFields(info) || ask.token !== '') return null;
  // `guest_id` stands after the spread, so the id of the guest who is asking replaces any
  // `guest_id` sent inside the account details.
  const form = ask.with({ ...info, guest_id: ask.guest });
  const account = register(form, { password: newPassword(form) });
  // Until the phone is verified, the user stays a guest and keeps the guest's cart and bookings.
  if (!ask.backend.configuration('customer').phone_verification) joinGuest(ask, account);
  return ask.backend.tokenFor(account);
}

post('/booking/store-offline-payment-data', (ask) => {
  const booking = own(ask, ask.needed('booking_id'));
  const method = ask.state.offlineMethods.get(ask.needed('offline_payment_id')) ?? refuse(404);
  const sent = ask.encoded('customer_information');
  // Finds the first required field that is absent or blank. The refusal names that field, so the
  // form can mark it.
  const missing = method.customer_information.find(
    (field) => field.is_required && !textOf(sent[field.field_name]),
  );
  if (missing) refuse(400, undefined, missing.field_name);
  // A transfer can be reported for a cancelled booking, too: the money is refunded once it is found.
  const isCanceled = booking.booking_status === 'canceled' && !booking.is_paid;
  if (!isCanceled) checkUnpaid(booking);
  // A part payment needs a signed-in account, so the flag has no effect for a guest.
  if (ask.flag('is_partial') && ask.signedIn && !isCanceled) payPart(ask.backend, booking, ask.signedIn);
  // Corrected details belong to the same transfer, so its amount stays.
  if (!booking.offline_payment?.length) awaitTransfer(ask.backend, booking);
  booking.payment_method = 'offline_payment';
  booking.offline_payment_id = method.id;
  // Has to stay below the `awaitTransfer` check, which reads the old value to tell a first report
  // from a correction. Set earlier, every first report would look like a correction and no
  // transfer would be awaited.
  booking.offline_payment = Object.entries(sent).map(([key, value]) => ({ key, value: textOf(value) }));
  // New details replace the ones that were turned down, so the old note of denial goes with them.
  booking.offline_payment_denied_note = null;
  bookingChanged(ask.backend, booking);
  return ok(null, 'default_update_200');
});

/**
 * Refuses a booking that is paid or cancelled. It only reads the booking, so callers can run it
 * before they touch any money.
 */
export function checkUnpaid(booking: Booking) {
  if (booking.is_paid || booking.booking_status === 'canceled') {
    refuse(400, say('এই বুকিংয়ের জন্য আর টাকা দিতে হবে না', 'This booking needs no payment'), 'payment_method');
  }
}

post('/booking/switch-payment-method', (ask) => {
  const { backend } = ask;
  const booking = own(ask, ask.needed('booking_id'));
  const method = ask.needed('payment_method');
  // Offline payment isn't accepted here, because it needs the transfer details that
  // `/booking/store-offline-payment-data` collects.
  if (method !== 'cash_after_service' && method !== 'wallet_payment')
    refuse(400, undefined, 'payment_method');
  checkUnpaid(booking);
  // Nobody comes to take cash after the work is done.
  if (method === 'cash_after_service' && booking.booking_status === 'completed') refuseLate();
  // A part payment comes first and goes with either method: with cash chosen, part is paid now and
  // the booking still ends up as a cash booking. Without the flag, choosing the wallet runs
  // `payByWallet`, and choosing cash moves no money.
  if (ask.flag('is_partial') && ask.signedIn) payPart(backend, booking, ask.signedIn);
  else if (method === 'wallet_payment') payByWallet(backend, booking, ask.signedIn);
  // Set after the payment calls, so if one of them refuses, the booking keeps its former method.
  booking.payment_method = method;
  bookingChanged(backend, booking);
  return ok(null, 'default_update_200');
});

/**
 * Returns the owner's bookings, newest first. Single days of a series are left out, so a repeat
 * booking shows up once and not once for each day. The order relies on `created_at` being text
 * that sorts by time.
 */
const listed = (ask: Ask) => {
  const { owner, state } = ask;
  return state.bookings
    .all((booking) => booking.customer_id === owner && !booking.series_id)
    .toSorted((one, other) => other.created_at.localeCompare(one.created_at));
};

get('/booking', (ask) => {
  const status = ask.query('booking_status');
  const type = ask.query('service_type');
  // An empty filter and `all` mean the same: no restriction. The type is derived from `repeat`, so
  // a booking without it counts as `regular`.
  const rows = listed(ask).filter(
    (booking) =>
      (status === '' || status === 'all' || booking.booking_status === status) &&
      (type === '' || type === 'all' || (booking.repeat ? 'repeat' : 'regular') === type),
  );
  return ok(ask.page(rows, (booking) => bookingRow(ask, booking)));
});

/**
 * Selects bookings that can be ordered again: finished or cancelled ones that aren't customized.
 * An empty `provider` matches all providers, which lets both rebooking lists share this filter.
 */
const again = (ask: Ask, provider = '') =>
  listed(ask).filter(
    (booking) =>
      ['completed', 'canceled'].includes(booking.booking_status) &&
      !booking.is_customize_booking &&
      (provider === '' || booking.provider_id === provider),
  );

/**
 * Shows the assigned provider or, if nobody was assigned, the one the customer had asked for.
 */
const againView = (ask: Ask, booking: Booking) => ({
  id: booking.id,
  readable_id: booking.readable_id,
  total_booking_amount: amounts(ask.state, booking).total,
  created_at: booking.created_at,
  sub_category_id: booking.sub_category_id,
  is_repeated: booking.repeat ? 1 : 0,
  services: booking.lines.map((line) => ({ service_name: line.service_name })),
  provider: customerProviderById(ask, booking.provider_id ?? booking.asked_provider_id),
});

get('/booking/rebooking/list', (ask) => ok(ask.page(again(ask), (booking) => againView(ask, booking))));
get('/booking/rebooking/list-by-provider', (ask) =>
  ok(ask.page(again(ask, ask.query('provider_id')), (booking) => againView(ask, booking))),
);

get('/booking/single/:id', (ask) => ok(bookingView(ask, own(ask, ask.param('id')))));
// A single day of a series gives 404 here and is shown by `/booking/single/:id` instead.
get('/booking/:id', (ask) => {
  const booking = own(ask, ask.param('id'));
  return booking.series_id ? refuse(404) : ok(bookingView(ask, booking));
});

// Doesn't use `own`, so a booking can be tracked without being its owner. The readable number must
// go with the phone of the customer's account or of the contact person at the address.
post('/booking/track/:number', (ask) => {
  const phone = phoneDigits(ask.needed('phone'));
  const booking =
    ask.state.bookings.first((one) => String(one.readable_id) === ask.param('number')) ?? refuse(404);
  const phones = [ask.state.accounts.get(booking.customer_id)?.phone, booking.address?.contact_person_number];
  // Both sides are reduced by `phoneDigits`, so the way a number is written doesn't matter. A
  // missing phone is skipped and can't match. A wrong phone gets the same 404 as an unknown
  // number.
  return phones.some((known) => known && phoneDigits(known) === phone)
    ? ok(bookingView(ask, booking))
    : refuse(404);
});

post('/booking/status-update/:id', (ask) => {
  const booking = own(ask, ask.param('id'));
  if (ask.text('booking_status') !== 'canceled') refuse(400, undefined, 'booking_status');
  const { booking_status: status } = booking;
  // These states answer with success but change nothing. The message key carries the state:
  // `ongoing` gives `booking_already_ongoing_200`.
  if (status === 'accepted' || status === 'ongoing' || status === 'completed')
    return ok(null, `booking_already_${status}_200`);
  if (status === 'canceled') refuseLate();
  cancel(ask.backend, booking, ask.owner);
  tellProvider(ask.backend, booking, say('গ্রাহক বুকিং বাতিল করেছেন', 'The customer has cancelled the booking'));
  return ok(null, 'status_update_success_200');
});

// Cancels one day of a series. Unlike the route for whole bookings, it still accepts a day that is
// already `accepted`, and so it tells the serviceman as well as the provider.
post('/booking/single-repeat-cancel/:id', (ask) => {
  const booking = own(ask, ask.param('id'));
  if (!booking.series_id || !['pending', 'accepted'].includes(booking.booking_status)) refuseLate();
  cancel(ask.backend, booking, ask.owner);
  const title = say('গ্রাহক একটি দিন বাতিল করেছেন', 'The customer has cancelled one day');
  tellProvider(ask.backend, booking, title);
  tellServiceman(ask.backend, booking, title);
  return ok(null, 'status_update_success_200');
});

get('/booking/:id/extras', (ask) => {
  const { id } = own(ask, ask.param('id'));
  return ok(ask.state.extras.all((extra) => extra.booking_id === id).map(extraView));
});

post('/booking/:id/extras/approve-all', (ask) => {
  const { id } = own(ask, ask.param('id'));
  // Takes only extras that still wait for an answer, so approving all doesn't overturn an earlier
  // rejection. With none waiting, the request is refused.
  const pending = ask.state.extras.all((extra) => extra.booking_id === id && extra.status === 'pending');
  if (pending.length === 0) refuse(400, undefined, 'extras');
  for (const extra of pending) answerExtra(ask.backend, extra, 'approved');
  return ok(null, 'default_update_200');
});

/**
 * Here `:id` is the id of the extra, not of the booking. An extra has no owner check of its own,
 * so ownership is tested on its booking.
 */
const ownExtra = (ask: Ask) => {
  const extra = ask.state.extras.get(ask.param('id')) ?? refuse(404);
  own(ask, extra.booking_id);
  return extra;
};

post('/booking/extras/:id/approve', (ask) => {
  answerExtra(ask.backend, ownExtra(ask), 'approved');
  return ok(null, 'default_update_200');
});

post('/booking/extras/:id/reject', (ask) => {
  answerExtra(ask.backend, ownExtra(ask), 'rejected');
  return ok(null, 'default_update_200');
});

/**
 * Returns the zone in which to repeat an earlier booking, its provider as `asked`, and as `provider` only if
 * he can do the work there now.
 */
function earlier(ask: Ask, { zone_id, provider_id, asked_provider_id, sub_category_id }: Booking) {
  // The zone of the current request wins; the booking's own zone is used only when the request has
  // none.
  const zone = ask.zone || zone_id;
  const asked = provider_id ?? asked_provider_id;
  const business = ask.state.businesses.get(asked ?? '');
  const isFree = business && takesBookings(ask, business) && offersSub(ask.state, business, sub_category_id);
  // All conditions must hold, including the same zone: a provider who takes bookings and offers
  // the sub-category but belongs to another zone still becomes null.
  return { zone, asked, provider: isFree && business.zone_id === zone ? business.id : null };
}

post('/rebooking-information', (ask) => {
  const booking = own(ask, ask.needed('booking_id'));
  const { zone, asked, provider } = earlier(ask, booking);
  const services = booking.lines.map((line) => {
    const service = ask.state.services.get(line.service_id);
    const variant = service?.variants.find((one) => one.key === line.variant_key);
    // A variant that no longer exists gets price 0. If the line once cost 500, it is then reported
    // with a changed price, since 0 differs from 500.
    const price = variant ? priceIn(variant, zone) : 0;
    return {
      service_id: line.service_id,
      service_name: line.service_name,
      variant_key: line.variant_key ?? '',
      service_unit_cost: price,
      booking_service_unit_cost: line.service_cost,
      is_available: soldService(ask.state, zone, line) ? 1 : 0,
      is_price_changed: price === line.service_cost ? 0 : 1,
    };
  });
  // The provider counts as available when `earlier` kept the one asked for. With `asked` null,
  // null is compared with null, which also gives 1: no particular provider is needed.
  return ok({
    is_provider_available: asked === provider ? 1 : 0,
    is_service_info_unchanged: services.every((one) => one.is_available && !one.is_price_changed) ? 1 : 0,
    services,
  });
});

post('/rebook/cart-add', (ask) => {
  const booking = own(ask, ask.needed('booking_id'));
  const { zone, provider } = earlier(ask, booking);
  // Lines no longer sold in the zone are dropped without a message. The request is refused only
  // when nothing is left, and that happens before the cart is touched.
  const lines = booking.lines.filter((line) => soldService(ask.state, zone, line));
  if (lines.length === 0) refuse(400, say('এই সার্ভিস আর পাওয়া যায় না', 'This service is no longer available'));
  const cart = cartOf(ask.state, ask.owner);
  // The repeated booking replaces the cart: former lines, provider and coupon are gone. Old prices
  // aren't copied, only service, variant and quantity.
  cart.coupon_id = null;
  cart.provider_id = provider;
  cart.lines = lines.map((line) => ({
    id: newId(),
    service_id: line.service_id,
    variant_key: line.variant_key ?? '',
    quantity: line.quantity,
    created_at: at(ask.now),
  }));
  return ok(null, 'default_store_200');
});

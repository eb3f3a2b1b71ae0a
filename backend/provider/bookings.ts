/*
 * Serves the bookings that a business owns or may take, and the changes it makes to them. An open
 * booking is visible while the placement rules offer it to the business; accepting it makes the
 * business its owner, which the later changes require. The shared work routes get this module's
 * ownership check and its cancel and edit rights. Changes to a booking are followed by notices to
 * the people they concern.
 */
import { ok, refuse, refuseLate } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { readAddress } from '../customer/places.ts';
import { bookingChanged } from '../notify.ts';
import { bookingRow, bookingView } from '../records/bookings.ts';
import { eligibility } from '../records/people.ts';
import { isFields } from '../request.ts';
import { cancel, ignore, tellCustomer, tellServiceman, tellServicemen } from '../rules/bookings.ts';
import { answerExtra } from '../rules/extras.ts';
import { offeredTo, take } from '../rules/place.ts';
import { Paths } from '../service.ts';
import { assign, datesToChange, workPaths } from '../shared/work.ts';
import type { Booking } from '../tables/bookings.ts';
import { say } from '../words.ts';

export const providerBookings = new Paths('/api/v1/provider');
const { get, post, put } = providerBookings;

/**
 * `includes` compares by identity, so this relies on offeredTo returning the same business object
 * that the request carries.
 */
const offered = (ask: Ask, booking: Booking) => offeredTo(ask.backend, booking).includes(ask.business);

/** Returns a booking of this business, or refuses the request. */
const own = (ask: Ask, id: string): Booking => {
  const booking = ask.state.bookings.get(id);
  return booking && booking.provider_id === ask.business.id ? booking : refuse(404);
};

/** Returns the bookings that the business has or can accept. */
export const bookingsOf = (ask: Ask) => {
  const { id } = ask.business;
  // Dates of a series are left out, as their parent booking stands for them in the list. The order
  // is newest first, compared as text.
  return ask.state.bookings
    .all((booking) => !booking.series_id && (booking.provider_id === id || offered(ask, booking)))
    .toSorted((one, other) => other.created_at.localeCompare(one.created_at));
};

export const ofType = (booking: Booking, type: string) =>
  type === '' || type === 'all' || (booking.repeat ? 'repeat' : 'regular') === type;

post('/booking', (ask) => {
  const status = ask.text('booking_status');
  const all = bookingsOf(ask).filter((booking) => ofType(booking, ask.text('service_type')));
  // The status narrows the rows but not `all`, from which the totals come. With 3 pending and 2
  // accepted bookings, asking for 'pending' lists 3 and still reports 2 accepted.
  const rows = all.filter(
    (booking) => status === '' || status === 'all' || booking.booking_status === status,
  );
  const counts = ['pending', 'accepted', 'ongoing', 'completed', 'canceled'].map((one) => ({
    booking_status: one,
    total: all.filter((booking) => booking.booking_status === one).length,
  }));
  return ok({ bookings_count: counts, bookings: ask.page(rows, (booking) => bookingRow(ask, booking)) });
});

/**
 * A date of a series counts as offered when its series is, while ownership is read from the date
 * itself. A missing booking or series gives an empty answer, not a 404.
 */
const details = (ask: Ask, booking: Booking | undefined) => {
  const series = booking?.series_id ? ask.state.bookings.get(booking.series_id) : booking;
  if (!booking || !series || !(booking.provider_id === ask.business.id || offered(ask, series)))
    return ok(null, 'default_204');
  return ok(bookingView(ask, booking));
};

workPaths(providerBookings, own, (ask) => {
  const settings = ask.backend.configuration('provider');
  return {
    cancel: settings.provider_can_cancel_booking === 1,
    edit: settings.provider_can_edit_booking === 1,
  };
});

const named = (ask: Ask) => ask.state.bookings.get(ask.param('id'));
get('/booking/single/:id', (ask) => details(ask, named(ask)));
/** A date of a series is found only under `/booking/single/`. */
get('/booking/:id', (ask) => details(ask, named(ask)?.series_id ? undefined : named(ask)));

/** Explains why a booking can't be accepted any more. The business may have accepted it on another phone. */
function whyGone({ business }: Ask, { provider_id, booking_status }: Booking) {
  // Must come before the next test, or a business would hear that somebody else got its own
  // booking.
  if (provider_id === business.id)
    return say('বুকিংটি আগেই কনফার্ম হয়েছে', 'The booking has already been accepted');
  if (provider_id) return say('কাজটি অন্য কেউ পেয়েছেন', 'Somebody else has got this job');
  return booking_status === 'canceled'
    ? say('গ্রাহক বুকিংটি বাতিল করেছেন', 'The customer has cancelled this booking')
    : undefined;
}

put('/booking/request-accept/:id', (ask) => {
  const { business, backend } = ask;
  const booking = ask.state.bookings.get(ask.param('id')) ?? refuse(404);
  // Comes before the offer check, so a second tap or a late one gets a 200 with an explanation
  // instead of an error, and `take` doesn't run on a booking that has a provider.
  if (booking.provider_id) return ok(null, 'booking_already_accepted_200', whyGone(ask, booking));
  if (!offered(ask, booking)) refuse(404, whyGone(ask, booking));
  if (business.status !== 'approved') refuse(403);
  if (!eligibility(ask, business).booking)
    refuse(403, say('আপনার প্ল্যান বা নগদ সীমা শেষ', 'Your plan or cash limit does not allow more bookings'));
  // The handler runs without a pause from the provider_id check to here. An `await` in between
  // would let two businesses accept the same booking.
  take(backend, booking, business.id, ask.account.id);
  tellCustomer(backend, booking, say('আপনার বুকিং কনফার্ম হয়েছে', 'Your booking has been accepted'));
  return ok(null, 'status_update_success_200', say('বুকিংটি আপনার', 'The booking is yours'));
});

post('/booking/request-ignore/:id', (ask) => {
  const booking = ask.state.bookings.get(ask.param('id'));
  if (!booking || !offered(ask, booking)) return refuse(404, booking && whyGone(ask, booking));
  ignore(ask.backend, booking, ask.business.id);
  return ok(null, 'default_200', say('রিকোয়েস্টটি ছেড়ে দিয়েছেন', 'The request has gone to others'));
});

post('/booking/single-repeat-cancel/:id', (ask) => {
  const booking = own(ask, ask.param('id'));
  if (!ask.backend.configuration('provider').provider_can_cancel_booking) refuse(403);
  // Needs a single date of a series that is accepted and not yet begun; a whole booking is refused
  // here too.
  if (!booking.series_id || booking.booking_status !== 'accepted') refuseLate();
  cancel(ask.backend, booking, ask.account.id);
  const title = say('একটি দিনের কাজ বাতিল হয়েছে', 'One day of your booking has been cancelled');
  tellCustomer(ask.backend, booking, title);
  tellServiceman(ask.backend, booking, title);
  return ok(null, 'status_update_success_200', title);
});

post('/booking/assign-serviceman/:id', (ask) => {
  const booking = own(ask, ask.param('id'));
  assign(ask, booking, ask.needed('serviceman_id'));
  bookingChanged(ask.backend, booking);
  return ok(null, 'serviceman_assign_success_200');
});

post('/booking/change-service-location', (ask) => {
  const single = ask.text('booking_repeat_id');
  // A given booking_repeat_id wins, and then booking_id may be missing. Without it booking_id is
  // required.
  const booking = own(ask, single || ask.needed('booking_id'));
  const location = ask.text('service_location') === 'provider' ? 'provider' : 'customer';
  const sent = ask.json('service_address');
  const owner = booking.customer_id;
  // The address is optional; without one the stored addresses stay. A missing, zero or unreadable
  // id takes the next number.
  const address = isFields(sent)
    ? readAddress(ask, sent, Number(sent.id) || ask.state.nextNumber(), owner)
    : undefined;
  // A change to a repeat booking also reaches the dates that datesToChange returns; a regular
  // booking or a single date changes alone.
  const parts = booking.repeat ? [booking, ...datesToChange(ask, booking)] : [booking];
  for (const part of parts) {
    part.service_location = location;
    // Gives the parts separate copies, so a later change to the address fields of one date doesn't
    // show up in the others.
    if (address) part.address = { ...address };
    bookingChanged(ask.backend, part);
  }
  tellCustomer(ask.backend, booking, say('কাজের জায়গা বদলেছে', 'The place of your booking has changed'));
  tellServicemen(ask.backend, parts, say('কাজের জায়গা বদলেছে', 'The place of a job has changed'));
  return ok(null, 'default_update_200');
});

post('/booking/extras/:id/cancel', (ask) => {
  const extra = ask.state.extras.get(ask.param('id')) ?? refuse(404);
  // Called for its refusal: the right to cancel an extra comes from owning its booking.
  own(ask, extra.booking_id);
  answerExtra(ask.backend, extra, 'cancelled');
  return ok(null, 'default_update_200');
});

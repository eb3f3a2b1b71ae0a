/*
 * Registers the booking paths that both apps use and carries out the edits behind them. The caller
 * supplies `find`, which decides what bookings a user can reach, and `rights`, which decides what
 * he may do with them. A status step goes straight to `takeStep`. An edit goes through `edit`,
 * which turns to `editSeries` when the booking has a `repeat`, and both change lines through
 * `changeLines`. Bookings are changed in place, so checks have to come first and messages last.
 */
import { ok, refuse, refuseLate, type Answer } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, instant } from '../clock.ts';
import { bookingChanged, bookingKeys, customerOf, notify, servicemanAccount } from '../notify.ts';
import { extraView, occurrencesOf } from '../records/bookings.ts';
import { sum } from '../records/money.ts';
import { isFields, textOf } from '../request.ts';
import {
  advance,
  cancel,
  editLines,
  setSchedule,
  takeStep,
  tellCustomer,
  tellProvider,
  tellServiceman,
  tellServicemen,
} from '../rules/bookings.ts';
import { editedLine, lineIn, type Wanted } from '../rules/cart.ts';
import { channelOf, sendMessage } from '../rules/chat.ts';
import { requestExtras } from '../rules/extras.ts';
import { payInCash, refuseBesideTransfer, takeBackCash } from '../rules/pay.ts';
import type { Paths } from '../service.ts';
import type { Booking, BookingStatus } from '../tables/bookings.ts';
import { say, textIn } from '../words.ts';

/** Returns a booking of the user by its id, or refuses the request. */
type Find = (ask: Ask, id: string) => Booking;

/**
 * `edit` opens the two edit paths. `cancel` is needed on top of it to send the status `canceled`
 * there, and it is also handed to `takeStep` for the status paths.
 */
export interface Rights {
  cancel: boolean;
  edit: boolean;
}

/**
 * Turns unchecked input into lines. Anything but an array gives an empty list, and entries that
 * aren't objects are dropped without an error. The quantity is only converted, so "2" becomes 2
 * and a missing one becomes NaN.
 */
function wantedLines(sent: unknown): Wanted[] {
  const list = Array.isArray(sent) ? sent : [];
  return list.flatMap((line: unknown) =>
    isFields(line)
      ? [
          {
            service_id: textOf(line.service_id),
            variant_key: textOf(line.variant_key),
            quantity: Number(line.quantity),
          },
        ]
      : [],
  );
}

/**
 * Finds a booked line with this service. The request doesn't name its booking, so all open ones are searched.
 */
function bookedLine(ask: Ask, wanted: Wanted, zone: string) {
  // For a serviceman this is the business he works for, so the search covers all its open jobs in
  // the zone, not just his own.
  const provider = ask.side === 'provider' ? ask.business.id : ask.serviceman.provider_id;
  const jobs = ask.state.bookings.all(
    (one) => one.provider_id === provider && one.zone_id === zone && open(one),
  );
  return lineIn(
    jobs.flatMap(({ lines }) => lines),
    wanted,
  );
}

/** Adds the paths that the provider's and the serviceman's app have in common for bookings. */
export function workPaths({ get, post }: Paths, find: Find, rights: (ask: Ask) => Rights) {
  // Both status paths share this handler, because a date of a series is a `Booking` with an id of
  // its own, just like a single booking.
  const step = (ask: Ask) => takeStep(ask, find(ask, ask.param('id')), rights(ask).cancel);
  post('/booking/status-update/:id', step);
  post('/booking/single-repeat-status-update/:id', step);

  get('/booking/opt/notification-send', (ask) => {
    const booking = find(ask, ask.query('booking_id'));
    // Without a code there is nothing to send, so the request ends before the customer is
    // notified.
    if (!booking.booking_otp) refuse(400, undefined, 'booking_status');
    ask.backend.codes.note(`booking ${booking.readable_id}`, booking.booking_otp);
    notify(ask.backend, customerOf(ask.backend, booking), 'customer', {
      type: 'booking',
      title: say('কাজ শেষ হলে এই কোডটি দিন', 'Give this code when the work is done'),
      body: booking.booking_otp,
      ...bookingKeys(booking),
    });
    return ok(null, 'default_200', say('গ্রাহককে কোড পাঠানো হয়েছে', 'The code has been sent to the customer'));
  });

  get('/booking/service/info', (ask) => {
    const wanted = wantedLines(ask.parsed(ask.query('service_info'), 'service_info'));
    // The same zone serves for the prices and for the search in `bookedLine`, so a job in another
    // zone isn't taken into account.
    const zone = ask.query('zone_id') || ask.zoneOfPrices;
    return ok(
      wanted.map((one) => {
        const { service_id, variant_key, quantity } = one;
        const line = editedLine(ask, one, zone, bookedLine(ask, one, zone));
        // The discount joins the service's and the campaign's: 30 and 20 give 50. A coupon's share
        // isn't part of it.
        return {
          service_id,
          service_name: line.service_name,
          variant_key,
          zone_id: zone,
          coupon_code: null,
          quantity,
          service_cost: line.service_cost,
          total_discount_amount: line.discount_amount + line.campaign_discount_amount,
          tax_amount: line.tax_amount,
          total_cost: line.total_cost,
        };
      }),
    );
  });

  // Runs before the booking is looked up. With `edit` but without `cancel`, a user can send
  // `ongoing`, but `canceled` gives a 403.
  const mayEdit = (ask: Ask) => {
    const may = rights(ask);
    if (!may.edit || (ask.text('booking_status') === 'canceled' && !may.cancel)) refuse(403);
  };

  post('/booking/service/edit/update-booking', (ask) => {
    mayEdit(ask);
    return edit(ask, find(ask, ask.needed('booking_id')));
  });

  post('/booking/repeat/service/edit/update-booking', (ask) => {
    mayEdit(ask);
    // `booking_id` is read first in either case. If `booking_repeat_id` is sent too, that one date
    // is edited; otherwise the id may be that of the series, which `edit` passes on to
    // `editSeries`.
    const id = ask.needed('booking_id');
    return edit(ask, find(ask, ask.text('booking_repeat_id') || id));
  });

  get('/booking/:id/extras', (ask) => {
    // Going through `find` first keeps the extras of a booking from users who can't reach the
    // booking itself.
    const { id } = find(ask, ask.param('id'));
    return ok(ask.state.extras.all((extra) => extra.booking_id === id).map(extraView));
  });

  get('/booking/:id/addons', (ask) => {
    // Addons belong to a category, not to a booking, so this lists what can be added to any job of
    // the category.
    const { category_id } = find(ask, ask.param('id'));
    return ok(
      ask.state.addons
        .all((addon) => addon.category_id === category_id)
        .map(({ id, name, unit, price_min, price_max }) => ({ id, name, unit, price_min, price_max })),
    );
  });

  post('/booking/:id/extras', (ask) => {
    const booking = find(ask, ask.param('id'));
    const extras = requestExtras(ask, booking);
    const customer = customerOf(ask.backend, booking);
    // The extras are already requested at this point. If there is no customer account to write to,
    // just the chat message is left out.
    if (ask.flag('send_in_chat') && customer) {
      const { id: user_id } = ask.account;
      const role = ask.side === 'serviceman' ? 'provider-serviceman' : 'provider-admin';
      const channel = channelOf(
        ask.backend,
        { user_id, role },
        { user_id: customer.id, role: 'customer' },
        booking.id,
      );
      sendMessage(ask, channel, user_id, { extra_ids: extras.map((extra) => extra.id) });
    }
    return ok(null, 'default_store_200');
  });
}

/** Returns all that the edit form can change, as text, to compare it later. */
const editable = ({ lines, service_schedule, serviceman_id, is_paid, booking_status }: Booking) =>
  JSON.stringify([lines, service_schedule, serviceman_id, is_paid, booking_status]);

/**
 * Works in four stages: read and check the fields, apply the changes, compare with the state
 * before, and tell the others. An empty text means that the field stays as it is.
 */
function edit(ask: Ask, booking: Booking): Answer {
  // An edit of a series changes its dates.
  if (booking.repeat) return editSeries(ask, booking);
  const { backend, account, side } = ask;
  const sent = ask.json('service_info');
  // The cast checks nothing. Only `canceled`, `ongoing` and `completed` have an effect below;
  // another value, such as `pending`, is ignored.
  const status = ask.text('booking_status') as BookingStatus | '';
  const schedule = ask.text('service_schedule');
  if (schedule !== '' && Number.isNaN(instant(schedule))) refuse(400, undefined, 'service_schedule');
  // This form cancels a booking only while it is `accepted`. Once it is `ongoing`, the request is
  // refused.
  if (status === 'canceled' && booking.booking_status !== 'accepted') refuseLate();
  // Only the provider can choose who does the job. A `serviceman_id` from the serviceman's app is
  // ignored.
  const serviceman = side === 'provider' ? ask.text('serviceman_id') : '';
  const paid = ask.text('payment_status');
  // All checks come before the first change, so a refused request changes nothing. `changeLines` has its own.
  if (serviceman !== '' && serviceman !== booking.serviceman_id) accountToSend(ask, booking, serviceman);
  if (paid === '1' && !booking.is_paid) refuseBesideTransfer(booking);
  // Has to be taken as text before the first change: the booking is changed in place, so a
  // reference to it would always equal itself.
  const before = editable(booking);
  // Only `undefined` leaves the lines alone. Any other value, even an empty array, reaches
  // `changeLines` as the full list of wanted lines.
  if (sent !== undefined) changeLines(ask, booking, wantedLines(sent));
  if (schedule !== '' && setSchedule(backend, booking, schedule, account)) {
    tellCustomer(backend, booking, say('কাজের সময় বদলেছে', 'The schedule of your booking has changed'));
  }
  // Comes before the change of status, because `accountToSend` refuses a booking that isn't open.
  // If the same request also completes the job, the reverse order would refuse it halfway.
  if (serviceman !== '') assign(ask, booking, serviceman);
  if (paid === '1' && !booking.is_paid) payInCash(backend, booking);
  // Only a payment in cash can be undone, in case it was entered by mistake.
  else if (paid === '0' && booking.is_paid && booking.payment_method === 'cash_after_service')
    takeBackCash(booking);
  // Sending the current status again does nothing: `ongoing` for an ongoing booking takes neither
  // branch.
  if (status === 'canceled') cancel(backend, booking, account.id);
  else if (status !== booking.booking_status && (status === 'ongoing' || status === 'completed'))
    advance(backend, booking, status, account.id);
  // A form saved without a difference still succeeds, but nobody gets a message or an event for
  // it.
  if (editable(booking) === before) return ok(null, 'default_update_200');
  tellCustomer(backend, booking, say('আপনার বুকিংয়ে পরিবর্তন হয়েছে', 'Your booking has been edited'));
  // The side that made the edit isn't told of it, only the other one.
  if (side === 'provider')
    tellServiceman(backend, booking, say('বুকিংয়ে পরিবর্তন হয়েছে', 'A booking has been edited'));
  else tellProvider(backend, booking, say('বুকিংয়ে পরিবর্তন হয়েছে', 'A booking has been edited'));
  bookingChanged(backend, booking);
  return ok(null, 'default_update_200');
}

/**
 * `pending` doesn't count as open, nor do the two final statuses. The search for booked lines, the
 * choice of dates and the assignment of servicemen all depend on this.
 */
const open = (booking: Booking) =>
  booking.booking_status === 'accepted' || booking.booking_status === 'ongoing';

/**
 * Returns the dates that an edit of a series changes: the current one, else the next one, or all open ones.
 */
export function datesToChange(ask: Ask, series: Booking): Booking[] {
  const rest = occurrencesOf(ask.state, series).filter(open);
  // Callers can therefore rely on getting at least one date.
  if (rest.length === 0) refuse(400, undefined, 'booking_id');
  // Ongoing dates are put in front of the whole list and the first entry is taken. With A
  // accepted, B ongoing and C accepted, the list is B, A, B, C and the result B. With none ongoing
  // it is A, so "next" relies on the order that `occurrencesOf` gives.
  const next = rest
    .filter(({ booking_status }) => booking_status === 'ongoing')
    .concat(rest)
    .slice(0, 1);
  return ask.flag('next_all_booking_change') ? rest : next;
}

function editSeries(ask: Ask, series: Booking): Answer {
  const wanted = wantedLines(ask.json('service_info'));
  // Dates that are paid don't change.
  const parts = datesToChange(ask, series).filter(({ is_paid }) => !is_paid);
  // If the current date is paid and the request is for that one alone, it is refused here rather
  // than moved on to a later date.
  if (parts.length === 0) refuse(400, undefined, 'booking_id');
  // The filter is used for its effect: it changes the lines of each date and keeps the dates that
  // differed. `isMultiple` depends on the dates chosen, so with three chosen and two that differ,
  // both log entries still say 1.
  const changed = parts.filter((part) => changeLines(ask, part, wanted, parts.length > 1));
  for (const part of changed) bookingChanged(ask.backend, part);
  // The customer gets one message for the whole series, however many dates changed.
  if (changed.length > 0)
    tellCustomer(ask.backend, series, say('আপনার বুকিংয়ে পরিবর্তন হয়েছে', 'Your booking has been edited'));
  tellServicemen(ask.backend, changed, say('বুকিংয়ে পরিবর্তন হয়েছে', 'A booking has been edited'));
  return ok(null, 'default_update_200');
}

/** Changes a booking's lines. Returns whether there was a difference, which a series also logs. */
function changeLines(ask: Ask, booking: Booking, wanted: Wanted[], isMultiple = false) {
  const { state, now } = ask;
  const { changed, old } = editLines(ask, booking, wanted);
  // Read after `editLines`, so `lines` are the new ones, to be compared with `old`.
  const { id, readable_id, series_id, lines } = booking;
  // The lengths are compared too, so that going from three lines to two counts as a difference
  // even if `changed` is empty.
  if (changed.length === 0 && lines.length === old.length) return false;
  // Only a date of a series finds a row with `repeat` here. For other bookings the chain stops
  // before its arguments are evaluated, so no number is used up. Quantities are sums over all
  // lines: going from 2 + 1 to 4 + 1 logs 3 and 5.
  state.bookings.get(series_id ?? '')?.repeat?.changes.push({
    id: state.nextNumber(),
    readable_id: String(readable_id),
    booking_repeat_id: id,
    old_quantity: sum(old, (line) => line.quantity),
    new_quantity: sum(lines, (line) => line.quantity),
    is_multiple: isMultiple ? 1 : 0,
    total_tax_amount: sum(lines, (line) => line.tax_amount),
    total_discount_amount: sum(lines, (line) => line.discount_amount + line.campaign_discount_amount),
    created_at: at(now),
    lines: changed,
  });
  return true;
}

/** Returns a serviceman's account, or refuses the request if he can't do this booking. */
function accountToSend({ state }: Ask, booking: Booking, servicemanId: string) {
  const man = state.servicemen.get(servicemanId);
  const account = man && state.accounts.get(man.user_id);
  // A missing serviceman or account fails the first test, as does an inactive account. Removed men
  // and those of another business are refused with the same answer.
  if (!account?.is_active || man?.deleted_at || man?.provider_id !== booking.provider_id)
    return refuse(400, undefined, 'serviceman_id');
  if (!open(booking)) refuseLate();
  return account;
}

/** Assigns a booking to a serviceman of the same business. */
export function assign(ask: Ask, booking: Booking, servicemanId: string) {
  const { backend } = ask;
  // Choosing the same man again skips the checks and the messages, so a form can send his id
  // unchanged even for a closed booking.
  if (booking.serviceman_id === servicemanId) return;
  const account = accountToSend(ask, booking, servicemanId);
  const former = servicemanAccount(backend, booking.serviceman_id);
  if (former) {
    // Must come before `serviceman_id` is overwritten, since `tellServiceman` is given only the
    // booking, not the man. The same call further down is meant for the new one.
    tellServiceman(backend, booking, say('কাজটি এখন অন্য কেউ করবেন', 'Somebody else does this job now'));
    const { id, booking_status } = booking;
    backend.socket.emit(`private-user.${former.id}`, 'booking.updated', { booking_id: id, booking_status });
  }
  booking.serviceman_id = servicemanId;
  tellServiceman(backend, booking, say('আপনাকে নতুন কাজ দেওয়া হয়েছে', 'You have been assigned a job'));
  const name = (language: 'bn' | 'en') => textIn(language, account.first_name);
  tellCustomer(
    backend,
    booking,
    say(`${name('bn')} আপনার কাজে আসবেন`, `${name('en')} will come to do the work`),
  );
}

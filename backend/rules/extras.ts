/*
 * Handles work or parts that are added while a job is under way. `requestExtras` checks a list of
 * items, stores them as pending and asks the customer. `answerExtra` later moves one of them to
 * its final status and tells the other side. Both end with `bookingChanged`, after the records are
 * up to date.
 */
import { refuse, refuseLate } from '../answer.ts';
import type { Ask } from '../ask.ts';
import type { Backend } from '../backend.ts';
import { at } from '../clock.ts';
import { bookingChanged, customerOf, notify, ownerOf, servicemanAccount } from '../notify.ts';
import { amounts } from '../records/bookings.ts';
import { rounded } from '../records/money.ts';
import { isFields, listOf } from '../request.ts';
import { newId } from '../state.ts';
import type { Booking, Extra } from '../tables/bookings.ts';
import { storedFile } from '../uploads.ts';
import { numbered, say } from '../words.ts';
import { forgetRefund } from './pay.ts';

/** Stores the customer's answer to a requested extra, or the provider's withdrawal of it. */
export function answerExtra(backend: Backend, extra: Extra, status: 'approved' | 'rejected' | 'cancelled') {
  // An extra is answered once: only a pending one can change. Rejecting or cancelling it works at
  // any booking status, while approval has a further condition below.
  if (extra.status !== 'pending')
    refuse(400, say('এর উত্তর আগেই দেওয়া হয়েছে', 'This has already been answered'), 'status');
  const booking = backend.state.bookings.get(extra.booking_id) ?? refuse(404);
  // The price of a completed job can't change any more.
  if (status === 'approved' && !['accepted', 'ongoing'].includes(booking.booking_status))
    refuse(400, say('কাজটি আর চলছে না', 'This job is no longer under way'), 'status');
  // This has to come before the new status is set, so that the total is taken while the extra is
  // still pending.
  if (status === 'approved') forgetRefund(booking, amounts(backend.state, booking).total);
  extra.status = status;
  extra.responded_at = at(backend.now());
  const text = {
    approved: say('গ্রাহক বাড়তি কাজে রাজি হয়েছেন', 'The customer has agreed to the extra work'),
    rejected: say('গ্রাহক বাড়তি কাজে রাজি নন', 'The customer has declined the extra work'),
    cancelled: say('বাড়তি কাজ তুলে নেওয়া হয়েছে', 'The extra work has been removed'),
  }[status];
  const notice = { title: text, body: extra.name, booking_id: booking.id };
  // The side that didn't act is told: the customer about a withdrawal, the provider's owner and
  // the serviceman about the customer's answer.
  if (status === 'cancelled') {
    notify(backend, customerOf(backend, booking), 'customer', { type: 'booking_extra', ...notice });
  } else {
    notify(backend, ownerOf(backend, booking.provider_id), 'provider-admin', { type: 'booking', ...notice });
    notify(backend, servicemanAccount(backend, booking.serviceman_id), 'provider-serviceman', {
      type: 'booking',
      ...notice,
    });
  }
  bookingChanged(backend, booking);
}

/** Text of the notification that asks the customer to approve extras. */
export const extrasQuestion = say('বাড়তি কাজে রাজি?', 'Extra work: do you agree?');

/** Asks the customer to approve work or parts that weren't booked. */
export function requestExtras(ask: Ask, booking: Booking): Extra[] {
  const { backend, state, side } = ask;
  if (!['accepted', 'ongoing'].includes(booking.booking_status)) refuseLate();
  // The photo is read once for the request, so all its extras share it.
  const photo = storedFile(ask, 'photo') ?? null;
  const extras = listOf(ask.body.items).map((item): Extra => {
    if (!isFields(item)) return refuse(400, undefined, 'items');
    const quantity = Number(item.quantity);
    const unit_price = Number(item.unit_price);
    const name = typeof item.name === 'string' ? item.name.trim() : '';
    // A note of spaces only becomes null, so it can't pass as the reason for a higher price below.
    const note = typeof item.note === 'string' && item.note.trim() !== '' ? item.note.trim() : null;
    // The negated comparisons also refuse NaN, which a missing or unreadable number gives;
    // `quantity <= 0` would let it through. A price of 0 is allowed.
    if (name === '' || !(quantity > 0) || !(unit_price >= 0)) refuse(400, undefined, 'items');
    const addon =
      typeof item.service_addon_id === 'string' ? state.addons.get(item.service_addon_id) : undefined;
    // The price is checked only against a known addon with a usable range. Without one, any price
    // from 0 is accepted.
    if (addon && addon.price_max > 0 && addon.price_max >= addon.price_min) {
      // With a range of 200 to 500, prices from 200 to 600 are accepted, but above 500 a note is
      // required. Below 200 or above 600, a note doesn't help.
      if (unit_price < addon.price_min || unit_price > rounded(addon.price_max * 1.2)) {
        refuse(400, say('দামটি নির্ধারিত সীমার বাইরে', 'The price is outside its range'), 'unit_price');
      }
      if (unit_price > addon.price_max && note === null) {
        refuse(400, say('বেশি দামের কারণ লিখুন', 'Please explain the higher price'), 'note');
      }
    }
    return {
      id: newId(),
      booking_id: booking.id,
      service_addon_id: addon?.id ?? null,
      name,
      note,
      quantity,
      unit_price,
      total: rounded(quantity * unit_price),
      photo,
      status: 'pending',
      requested_by_type: side === 'serviceman' ? 'provider-serviceman' : 'provider-admin',
      created_at: at(ask.now),
      responded_at: null,
    };
  });
  if (extras.length === 0) refuse(400, undefined, 'items');
  // Nothing is stored until every item has passed, so one bad item refuses the whole request and
  // leaves no extras behind.
  for (const extra of extras) state.extras.add(extra);
  // The customer gets one notification for the request, however many extras it has.
  notify(backend, customerOf(backend, booking), 'customer', {
    type: 'booking_extra',
    title: extrasQuestion,
    body: numbered(booking.readable_id),
    booking_id: booking.id,
  });
  bookingChanged(backend, booking);
  return extras;
}

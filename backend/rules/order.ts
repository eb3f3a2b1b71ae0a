/*
 * Turns the fields of an order form into a checked `Order` and places it. The zone, the dates and
 * the address are settled first, so a refusal there comes before anything is placed. The order
 * then goes to `placeCart` or, for a post, to `placeBid`.
 */
import { refuse, refuseField } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { dayOf, instant, weekdayOf } from '../clock.ts';
import { readAddress } from '../customer/places.ts';
import { isFields } from '../request.ts';
import type { Address, Booking } from '../tables/bookings.ts';
import { say } from '../words.ts';
import { placeBid, placeCart, type Order } from './place.ts';

/** Fields that the app sends to book a cart or an offer, in a request or in the URL of the payment page. */
export interface OrderForm {
  owner: string;
  zone_id: string;
  payment_method: string;
  service_schedule: string;
  service_address_id: string;
  service_address: unknown;
  service_location: string;
  is_partial: boolean;
  post_id: string;
  provider_id: string;
  transaction_id?: string;
  service_type?: string;
  booking_type?: string;
  dates?: unknown;
}

export function placeOrder(ask: Ask, form: OrderForm): Booking {
  // Only an empty `zone_id` falls back to the zone of the request. An unknown one is refused.
  const zone = ask.state.zones.get(form.zone_id || ask.zone)?.id ?? refuse(400, undefined, 'zone_id');
  const schedules =
    form.service_type === 'repeat'
      ? datesOf(form.dates)
      : [
          Number.isNaN(instant(form.service_schedule))
            ? refuse(400, undefined, 'service_schedule')
            : form.service_schedule,
        ];
  const order: Order = {
    owner: form.owner,
    zone,
    schedules,
    repeat: form.service_type === 'repeat' ? shapeOf(schedules, form.booking_type) : null,
    address: addressOf(ask, form) ?? ask.state.posts.get(form.post_id)?.address ?? null,
    location: form.service_location === 'provider' ? 'provider' : 'customer',
    payment_method: form.payment_method,
    partial: form.is_partial,
    transaction_id: form.transaction_id,
  };
  // An empty `post_id` means that the cart is booked. A post of another customer gets the same 404
  // as one that doesn't exist.
  if (form.post_id === '') return placeCart(ask, order);
  const post = ask.state.posts.get(form.post_id);
  return post?.customer_user_id === form.owner ? placeBid(ask, order, post, form.provider_id) : refuse(404);
}

/**
 * A saved address counts only if it belongs to the owner. It is copied, so replacing a field of
 * the saved one later doesn't change the booking. Otherwise the address in the form is read, and
 * null lets the caller fall back to the post's address.
 */
function addressOf(ask: Ask, form: OrderForm): Address | null {
  const { owner, service_address_id, service_address, service_location } = form;
  const known = ask.state.addresses.get(Number(service_address_id));
  // If the customer comes to the provider, the booking doesn't need the customer's address.
  if (known?.user_id === owner && service_location !== 'provider') return { ...known };
  if (isFields(service_address)) {
    const id = Number(service_address.id) || ask.state.nextNumber();
    return readAddress(ask, service_address, id, owner);
  }
  return null;
}

/**
 * One unreadable date refuses the whole series instead of being dropped. The dates are sorted as
 * text, and `shapeOf` takes the time of the first.
 */
function datesOf(dates: unknown): string[] {
  const list = Array.isArray(dates) ? dates : [];
  const schedules = list
    .map((one: unknown) => (isFields(one) && typeof one.date === 'string' ? one.date : ''))
    .toSorted();
  if (schedules.length === 0 || schedules.some((date) => Number.isNaN(instant(date)))) {
    return refuseField('dates', say('তারিখগুলো সঠিক নয়', 'The dates are not valid'));
  }
  return schedules;
}

/**
 * Expects at least one date, which `datesOf` ensures. A first date of "2030-05-01 10:30" gives the
 * time "10:30", padded to "10:30:00". Weekly dates on four Mondays give one entry in `weekNames`.
 */
function shapeOf(schedules: string[], type: string | undefined): Booking['repeat'] {
  const times = schedules.map(instant);
  const bookingType = type === 'daily' || type === 'weekly' ? type : 'custom';
  return {
    time: (schedules[0] ?? '').slice(11, 19).padEnd(8, ':00'),
    startDate: dayOf(Math.min(...times)),
    endDate: dayOf(Math.max(...times)),
    bookingType,
    weekNames: bookingType === 'weekly' ? [...new Set(times.map(weekdayOf))] : null,
    changes: [],
  };
}

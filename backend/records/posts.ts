/*
 * Builds the API's view of a customer's post and of the offers made for it. What a post shows
 * depends on the side that asks: a customer gets the booking that came of it, a provider gets the
 * distance and the customer's contact data. Services, categories and accounts are looked up by id.
 */
import type { Ask } from '../ask.ts';
import { openBids } from '../rules/bids.ts';
import type { Bid, Post } from '../tables/bookings.ts';
import { addressView, bookingRow } from './bookings.ts';
import { serviceView } from './catalogue.ts';
import { categoryView } from './categories.ts';
import { contactView, customerProviderById } from './people.ts';

const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Returns the distance between a business and the address of a post, such as "2.4 km". */
function distance(ask: Ask, post: Post) {
  // A post without an address falls back to the business's own place, which gives "0.0 km".
  const { place } = ask.business;
  const latitude = Number(post.address?.lat ?? place.latitude);
  const longitude = Number(post.address?.lon ?? place.longitude);
  // Degrees of longitude get narrower away from the equator, at 60° to half, hence the cosine. The
  // result treats the area as flat, which is close enough for short distances: 0.01° due north
  // gives "1.1 km".
  const across = radians(longitude - place.longitude) * Math.cos(radians(latitude));
  return `${(6371 * Math.hypot(radians(latitude - place.latitude), across)).toFixed(1)} km`;
}

/**
 * `bids_count` uses openBids, so pending offers of businesses that are no longer approved don't
 * count.
 */
export function postView(ask: Ask, post: Post) {
  const { state, side } = ask;
  const service = state.services.get(post.service_id);
  const category = state.categories.get(post.category_id);
  const sub = state.categories.get(post.sub_category_id);
  const booking = state.bookings.get(post.booking_id ?? '');
  const customer = state.accounts.get(post.customer_user_id);
  return {
    id: post.id,
    service_description: post.service_description,
    customer_user_id: post.customer_user_id,
    service_id: post.service_id,
    category_id: post.category_id,
    sub_category_id: post.sub_category_id,
    service_address_id: post.address ? String(post.address.id) : null,
    booking_id: post.booking_id,
    booking_schedule: post.booking_schedule,
    is_booked: post.booking_id ? 1 : 0,
    bids_count: openBids(state, post.id).length,
    created_at: post.created_at,
    updated_at: post.updated_at,
    addition_instructions: post.instructions.map((one) => ({
      ...one,
      post_id: post.id,
      created_at: post.created_at,
      updated_at: post.created_at,
    })),
    service: service ? serviceView(ask, service) : null,
    category: category ? categoryView(state, category) : null,
    sub_category: sub ? categoryView(state, sub) : null,
    service_address: post.address && addressView(ask, post.address),
    booking: side === 'customer' && booking ? bookingRow(ask, booking) : null,
    ...(side === 'provider'
      ? { distance: distance(ask, post), customer: customer && contactView(customer) }
      : {}),
  };
}

/**
 * The price must come after the spread to replace the number with text: 500 becomes "500.00".
 */
export const bidView = (ask: Ask, bid: Bid) => ({
  ...bid,
  offered_price: bid.offered_price.toFixed(2),
  provider: customerProviderById(ask, bid.provider_id),
});

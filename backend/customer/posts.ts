/*
 * Lets a customer publish a job as a post, see the bids of providers on it, and deny or accept a
 * bid. A new post is stored first and then announced to each provider within reach. Handlers that
 * take a post id go through own, so a customer gets at no posts but their own. Accepting a bid
 * hands over to placeOrder, the function that turns the post into a booking.
 */
import { ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, instant, minute, wall } from '../clock.ts';
import { notify, ownerOf } from '../notify.ts';
import { bidView, postView } from '../records/posts.ts';
import { isFields, listOf } from '../request.ts';
import { openBids, pendingBid } from '../rules/bids.ts';
import { referralOf } from '../rules/cart.ts';
import { placeOrder } from '../rules/order.ts';
import { reachable } from '../rules/place.ts';
import { Paths } from '../service.ts';
import { newId } from '../state.ts';
import type { Post } from '../tables/bookings.ts';
import { say } from '../words.ts';
import { readAddress } from './places.ts';

export const customerPosts = new Paths('/api/v1/customer');
const { get, post } = customerPosts;

/**
 * A post of another customer is answered with 404, just like an unknown id. Callers can use the
 * result without a further check.
 */
const own = (ask: Ask, id: string): Post => {
  const found = ask.state.posts.get(id);
  return found?.customer_user_id === ask.account.id ? found : refuse(404);
};

get('/post', (ask) => {
  const { id } = ask.account;
  return ok(
    ask.page(ask.state.posts.all((one) => one.customer_user_id === id).toReversed(), (one) =>
      postView(ask, one),
    ),
  );
});

post('/post', (ask) => {
  const { account, state, backend } = ask;
  if (!backend.configuration('customer').bidding_status) refuse(403);
  const service = state.services.get(ask.needed('service_id')) ?? refuse(404);
  const schedule = ask.needed('booking_schedule');
  // The text is stored as it was sent, so it is tested here: accepting a bid later compares its
  // time with the clock.
  if (Number.isNaN(instant(schedule))) refuse(400, undefined, 'booking_schedule');
  const known = state.addresses.get(Number(ask.text('service_address_id')));
  const sent = ask.json('service_address');
  // There are three cases. A saved address of this customer is copied, so that the post holds its
  // own object and not the stored row. Otherwise an address sent as JSON is read and must lie in a
  // zone, and an id of 0 or none gets a fresh number. With neither, the post has no address and
  // takes the zone of the request.
  const address =
    known?.user_id === account.id
      ? { ...known }
      : isFields(sent)
        ? readAddress(ask, sent, Number(sent.id) || state.nextNumber())
        : null;
  const made = state.posts.add({
    id: newId(),
    service_description: ask.text('service_description'),
    customer_user_id: account.id,
    service_id: service.id,
    category_id: service.category_id,
    sub_category_id: service.sub_category_id,
    zone_id: address?.zone_id ?? ask.zone,
    address,
    booking_id: null,
    booking_schedule: schedule,
    instructions: listOf(ask.body.additional_instructions)
      .map(String)
      .filter((details) => details.trim() !== '')
      .map((details) => ({ id: newId(), details })),
    declined_by: [],
    created_at: at(ask.now),
    updated_at: at(ask.now),
  });
  // This runs after the post is stored because reachable works on the finished row and the
  // notification carries its id.
  for (const business of reachable(ask, made)) {
    notify(backend, ownerOf(backend, business.id), 'provider-admin', {
      type: 'bidding',
      title: say('গ্রাহকের নতুন পোস্ট', 'New customer post'),
      body: service.name,
      post_id: made.id,
    });
  }
  return ok(null, 'default_store_200');
});

get('/post/details/:id', (ask) =>
  ok({
    post_details: postView(ask, own(ask, ask.param('id'))),
    referral_amount: referralOf(ask, ask.account.id),
  }),
);

get('/post/bid', (ask) => {
  const { id } = own(ask, ask.query('post_id'));
  return ok(ask.page(openBids(ask.state, id), (bid) => bidView(ask, bid)));
});

get('/post/bid/details', (ask) => {
  const { id } = own(ask, ask.query('post_id'));
  // The search covers open bids only. If the provider has none, the answer is a success with
  // post_bid null, not a 404.
  const bid = openBids(ask.state, id).find((one) => one.provider_id === ask.query('provider_id'));
  return ok({ post_bid: bid ? bidView(ask, bid) : null });
});

// The bid is fetched before the status is looked at, so denying and accepting start from the same
// pending bid. A denial touches that one bid and leaves the post and the other bids as they are.
post('/post/bid/update-status', (ask) => {
  const found = own(ask, ask.needed('post_id'));
  const { id, booking_schedule, zone_id } = found;
  const provider_id = ask.needed('provider_id');
  const bid = pendingBid(ask.state, found, provider_id);
  if (ask.text('status') === 'deny') {
    bid.status = 'denied';
    return ok(null, 'default_update_200');
  }
  if (ask.text('status') !== 'accept') refuse(400, undefined, 'status');
  // The agreed job becomes an order paid in cash after the service. If a post was planned for
  // 09:59 and the bid is accepted at 10:00, the work is set for 10:02; a time still ahead is kept
  // as it is.
  placeOrder(ask, {
    owner: ask.account.id,
    zone_id: zone_id || ask.zone,
    payment_method: 'cash_after_service',
    // The time of an ASAP post has passed by now, so the work is planned for two minutes from now.
    service_schedule: instant(booking_schedule) < ask.now ? wall(ask.now + 2 * minute) : booking_schedule,
    service_address_id: ask.text('service_address_id'),
    service_address: ask.json('service_address'),
    service_location: 'customer',
    is_partial: ask.flag('is_partial') === 1,
    post_id: id,
    provider_id,
  });
  return ok(null, 'default_update_200');
});

/*
 * Lets a business browse customers' posts, bid on them, decline them and take a bid back. A
 * business has one pending bid per post, found by ownBid, which both bidding and withdrawing go
 * through. Both of these change the table first and then notify the post's customer.
 */
import { ok, refuse, refuseField } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import { notify } from '../notify.ts';
import { bidView, postView } from '../records/posts.ts';
import { alreadyBooked, openBids } from '../rules/bids.ts';
import { Paths } from '../service.ts';
import { newId } from '../state.ts';
import { joined, money, say } from '../words.ts';
import { postsFor } from './account.ts';

export const providerPosts = new Paths('/api/v1/provider');
const { get, post } = providerPosts;

get('/post', (ask) =>
  ok(ask.page(postsFor(ask, ask.query('status') || 'new_request'), (one) => postView(ask, one))),
);

get('/post/details/:id', (ask) => {
  const found = ask.state.posts.get(ask.param('id'));
  // A post is shown if it is in either of the business's two lists; otherwise the answer is null,
  // not a 404. The test compares objects, so postsFor has to return the stored rows themselves.
  const seen = found && [...postsFor(ask, 'new_request'), ...postsFor(ask, 'placed_offer')].includes(found);
  return ok(seen ? postView(ask, found) : null);
});

const ownBid = ({ state, business }: Ask, post_id: string) =>
  state.bids.first(
    (bid) => bid.post_id === post_id && bid.provider_id === business.id && bid.status === 'pending',
  );

get('/post/bid', (ask) => {
  const all = ask.backend.configuration('provider').bid_offers_visibility_for_providers === 1;
  const { id } = ask.business;
  // Unless the setting is 1, a business sees its own bids and not those of its competitors.
  const rows = openBids(ask.state, ask.query('post_id')).filter((bid) => all || bid.provider_id === id);
  return ok(ask.page(rows, (bid) => bidView(ask, bid)));
});

post('/post/bid', (ask) => {
  const { state, business, backend } = ask;
  const found = state.posts.get(ask.needed('post_id')) ?? refuse(404);
  if (found.booking_id) refuse(400, alreadyBooked);
  const least = state.services.get(found.service_id)?.min_bidding_price ?? 0;
  const offered_price = ask.number('offered_price');
  // The first test matters when the service sets no minimum: least is then 0, and an offer of 0
  // would pass the second. With a minimum of 500, 499 is refused and 500 accepted.
  if (offered_price <= 0 || offered_price < least) {
    refuseField(
      'offered_price',
      joined(say('দাম অন্তত ', 'Please offer at least '), money(least), say(' হতে হবে', '')),
    );
  }
  // A pending bid is spread over the new id and created_at, so bidding again revises that bid
  // under its old id instead of starting another.
  state.bids.add({
    id: newId(),
    created_at: at(ask.now),
    ...ownBid(ask, found.id),
    post_id: found.id,
    provider_id: business.id,
    provider_note: ask.text('provider_note'),
    offered_price,
    status: 'pending',
    updated_at: at(ask.now),
  });
  notify(backend, state.accounts.get(found.customer_user_id), 'customer', {
    type: 'bidding',
    title: say('নতুন প্রস্তাব এসেছে', 'You have a new offer'),
    body: business.company_name,
    post_id: found.id,
    provider_id: business.id,
  });
  return ok(null, 'default_store_200');
});

post('/post', (ask) => {
  const found = ask.state.posts.get(ask.needed('post_id')) ?? refuse(404);
  // The check keeps the id from being listed twice when a post is declined again.
  if (!found.declined_by.includes(ask.business.id)) found.declined_by.push(ask.business.id);
  return ok(null);
});

post('/post/bid/withdraw', (ask) => {
  const { state, business, backend } = ask;
  const post_id = ask.needed('post_id');
  const isBooked = Boolean(state.posts.get(post_id)?.booking_id);
  // The booking affects just the reason given when there is no pending bid to withdraw.
  const bid = ownBid(ask, post_id) ?? refuse(404, isBooked ? alreadyBooked : undefined);
  state.bids.delete(bid.id);
  notify(backend, state.accounts.get(state.posts.get(bid.post_id)?.customer_user_id ?? ''), 'customer', {
    type: 'bid-withdraw',
    title: say('একটি প্রস্তাব তুলে নেওয়া হয়েছে', 'An offer was withdrawn'),
    body: business.company_name,
    post_id: bid.post_id,
    provider_id: business.id,
  });
  return ok(null, 'default_delete_200');
});

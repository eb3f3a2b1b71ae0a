/*
 * Shows a business the categories and services of its zone and lets it choose the sub-categories
 * it works in, answer reviews and read questions and answers. Views are nested: a sub-category
 * carries its services, and a subscription wraps that view with booking counts. Choosing a
 * sub-category toggles a row in the subscribed table, which the subscription list then filters.
 * The plan's limit is checked before a sub-category is switched on.
 */
import { ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at } from '../clock.ts';
import { requestService, serviceRequests } from '../customer/catalogue.ts';
import { bookingRow } from '../records/bookings.ts';
import { faqsOf, ratingView, reviewView, serviceView, soldIn } from '../records/catalogue.ts';
import { categoryView } from '../records/categories.ts';
import { subscribedPackageView } from '../records/packages.ts';
import { packageOf } from '../records/people.ts';
import { listOf, textOf } from '../request.ts';
import { offersSub } from '../rules/place.ts';
import { Paths } from '../service.ts';
import { newId } from '../state.ts';
import type { Category, Review, Subscribed } from '../tables/catalogue.ts';
import { found, say } from '../words.ts';

export const providerCatalogue = new Paths('/api/v1/provider');
const { get, post } = providerCatalogue;

/**
 * A null parent selects the main categories. An empty id is not null, so a request for children
 * without an id doesn't return the main ones.
 */
const here = ({ state, business }: Ask, parent: string | null) =>
  state.categories.all((row) => row.parent_id === parent && row.zone_ids.includes(business.zone_id));

function subView(ask: Ask, sub: Category) {
  const services = ask.state.services.all(
    (one) => one.sub_category_id === sub.id && soldIn(ask.business.zone_id)(one),
  );
  return {
    ...categoryView(ask.state, sub),
    is_subscribed: offersSub(ask.state, ask.business, sub.id) ? 1 : 0,
    services: services.map((service) => serviceView(ask, service)),
  };
}

get('/category', (ask) => ok(ask.page(here(ask, null), (row) => categoryView(ask.state, row))));
get('/category/childes', (ask) => ok(ask.page(here(ask, ask.query('id')), (row) => subView(ask, row))));

get('/service/data/sub-category-wise', (ask) => {
  const search = ask.query('search');
  const services = ask.state.services.all(
    (one) =>
      one.sub_category_id === ask.query('sub_category_id') &&
      soldIn(ask.business.zone_id)(one) &&
      (search === '' || found(search, one.name)),
  );
  return ok(ask.page(services, (service) => serviceView(ask, service)));
});

/** Returns a review with its booking and service, as the provider's app reads it. */
function ownReview(ask: Ask, review: Review) {
  // Either lookup may find nothing; the review is then still sent, with null in that place.
  const booking = ask.state.bookings.get(review.booking_id);
  const service = ask.state.services.get(review.service_id);
  return {
    ...reviewView(ask, review),
    booking: booking ? bookingRow(ask, booking) : null,
    service: service ? serviceView(ask, service) : null,
  };
}

/** Returns the business's own reviews among the matching ones, and the rating from all matching ones. */
const reviews = (ask: Ask, isMeant: (review: Review) => boolean) => {
  const all = ask.state.reviews.all(isMeant);
  // For a service, the two sets can differ. If this business has one review of 5 and another
  // provider one of 3, the list shows the first, while the rating is worked out from both.
  const own = all.filter((review) => review.provider_id === ask.business.id).toReversed();
  return ok({ reviews: ask.page(own, (review) => ownReview(ask, review)), rating: ratingView(all) });
};

get('/review', (ask) => reviews(ask, (review) => review.provider_id === ask.business.id));
get('/service/review/:id', (ask) => reviews(ask, (review) => review.service_id === ask.param('id')));

post('/review-reply', (ask) => {
  const review = ask.state.reviews.get(ask.needed('review_id'));
  if (!review || review.provider_id !== ask.business.id) return refuse(404);
  if (!ask.backend.configuration('provider').provider_can_reply_review) refuse(403);
  // The spread keeps the id, number and creation time of an earlier reply, and the fields after it
  // take the new text. On a first reply it spreads undefined, which adds nothing.
  review.reply = {
    id: newId(),
    readable_id: ask.state.nextNumber(),
    created_at: at(ask.now),
    ...review.reply,
    user_id: ask.account.id,
    reply: ask.needed('reply_content'),
    updated_at: at(ask.now),
  };
  return ok(null, 'default_store_200');
});

get('/service/:id', (ask) => {
  const service = ask.state.services.get(ask.param('id')) ?? refuse(404);
  return ok(serviceView(ask, service, true));
});

get('/faq', (ask) => {
  const service = ask.state.services.get(ask.query('service_id')) ?? refuse(404);
  return ok(ask.page(faqsOf(service)));
});

post('/service/update-subscription', (ask) => {
  const { state, business } = ask;
  const time = at(ask.now);
  // Works as a toggle and not as a list of the wanted state: an id that is switched on is switched
  // off. Sending the same id twice therefore undoes the first change.
  for (const id of listOf(ask.body.sub_category_id).map(textOf)) {
    const sub = state.categories.get(id);
    // A main category has no parent and is refused like an unknown id.
    if (!sub?.parent_id) return refuse(404);
    const row = state.subscribed.first(
      (one) => one.provider_id === business.id && one.sub_category_id === id,
    );
    // The limit matters just for switching on, whether the row is missing or holds 0. A business
    // at its limit can still switch a sub-category off.
    if (row?.is_subscribed !== 1) checkLimit(ask);
    // Switching off keeps the row with is_subscribed 0, so its id and creation time are still
    // there when it is switched on again.
    if (row) Object.assign(row, { is_subscribed: row.is_subscribed ? 0 : 1, updated_at: time });
    else {
      state.subscribed.add({
        id: newId(),
        provider_id: business.id,
        category_id: sub.parent_id,
        sub_category_id: id,
        is_subscribed: 1,
        created_at: time,
        updated_at: time,
      });
    }
  }
  return ok(null, 'default_update_200');
});

/**
 * A business without a subscription has no limit here. With one, 1 left lets a sub-category
 * through and 0 refuses it.
 */
function checkLimit({ state, business }: Ask) {
  const subscription = packageOf(state, business);
  const view = subscription && subscribedPackageView(state, subscription);
  if (view && view.feature_limit_left.category <= 0) {
    refuse(403, say('আপনার প্ল্যানে আর সার্ভিস যোগ করা যায় না', 'Your plan does not allow more services'));
  }
}

export function subscribedView(ask: Ask, row: Subscribed) {
  const { state } = ask;
  const sub = state.categories.get(row.sub_category_id);
  // Dates of a series are left out, so a repeat booking counts once however many days it has.
  const bookings = state.bookings.all(
    (one) =>
      one.provider_id === row.provider_id && one.sub_category_id === row.sub_category_id && !one.series_id,
  );
  const count = (status: string) => bookings.filter((one) => one.booking_status === status).length;
  return {
    ...row,
    services_count: state.services.all((one) => one.sub_category_id === row.sub_category_id).length,
    ongoing_booking_count: count('ongoing'),
    completed_booking_count: count('completed'),
    canceled_booking_count: count('canceled'),
    sub_category: sub ? subView(ask, sub) : null,
  };
}

get('/subscribed/sub-categories', (ask) => {
  const category = ask.query('category_id');
  const { id } = ask.business;
  // Rows that were switched off remain in the table, so they have to be filtered out here.
  const rows = ask.state.subscribed.all(
    (row) =>
      row.provider_id === id && row.is_subscribed === 1 && (category === '' || row.category_id === category),
  );
  return ok(ask.page(rows, (row) => subscribedView(ask, row)));
});

post('/service-request', requestService);

// Requests are looked up by the account, not by the business.
get('/service-request', (ask) => ok(serviceRequests(ask, ask.account.id, ask.query('status'))));

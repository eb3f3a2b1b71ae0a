/*
 * Answers what a customer browses: banners, campaigns, advertisements, categories, services and
 * providers, with search and reviews. Lists mostly start from `servicesHere`, `categoriesHere` or
 * `providersHere`, which apply the zone, and then pass through filters, `byNumber` or another
 * sort, and `ask.page` with a view function. The handlers also store what the customer leaves
 * behind: viewed services, favourites, reviews and requests for new services. `requestService` and
 * `serviceRequests` are exported and work on whatever account or user id they are given.
 */
import { ok, refuse } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { at, dayOf } from '../clock.ts';
import { advertisementView } from '../records/advertisements.ts';
import {
  priceOnCard,
  ratingView,
  reductionOf,
  reviewView,
  serviceView,
  soldIn,
} from '../records/catalogue.ts';
import { categoryView } from '../records/categories.ts';
import { bareName, file } from '../records/files.ts';
import { customerProvider, ratingOf } from '../records/people.ts';
import { takesBookings } from '../rules/place.ts';
import { Paths } from '../service.ts';
import { newId, type Business } from '../state.ts';
import type { Campaign, Category, Service } from '../tables/catalogue.ts';
import { begins, found, textIn } from '../words.ts';

export const customerCatalogue = new Paths('/api/v1/customer');
const { get, post } = customerCatalogue;

const servicesHere = (ask: Ask) => ask.state.services.all(soldIn(ask.zone));
const servicePage = (ask: Ask, services: Service[]) =>
  ok(ask.page(services, (service) => serviceView(ask, service)));

/**
 * With `parent` null this gives the main categories, otherwise the children of one. Inactive rows
 * are left out, and an empty zone means every zone.
 */
const categoriesHere = ({ state, zone }: Ask, parent: string | null) =>
  state.categories
    .all(
      (row) =>
        row.parent_id === parent && row.is_active === 1 && (zone === '' || row.zone_ids.includes(zone)),
    )
    .toSorted((one, other) => one.position - other.position);

/** Matches a category or service by slug, by id, or by its name with hyphens. */
const named = (word: string) => {
  // Slugs and names are compared in small letters, ids exactly as sent. A service named "AC
  // Repair" is therefore found by `AC-Repair`: both sides become `ac-repair`.
  const wanted = word.toLowerCase();
  return (row: Category | Service) =>
    row.slug === wanted ||
    row.id === word ||
    [textIn('bn', row.name), textIn('en', row.name)].some(
      (name) => name.toLowerCase().replaceAll(' ', '-') === wanted,
    );
};

get('/banner', (ask) => {
  const { state } = ask;
  // A link, or a banner without a resource, is shown in every zone. Otherwise the id may belong to
  // a service or a category, so both tables are asked and a service wins. An id found in neither
  // hides the banner.
  const here = state.banners.all(({ resource_type, resource_id }) => {
    if (resource_type === 'link' || resource_id === null) return true;
    const service = state.services.get(resource_id);
    const category = state.categories.get(resource_id);
    return service
      ? soldIn(ask.zone)(service)
      : category !== undefined && (!ask.zone || category.zone_ids.includes(ask.zone));
  });
  return ok(
    ask.page(here, ({ picture, ...banner }) => {
      const service = state.services.get(banner.resource_id ?? '');
      const category = state.categories.get(banner.resource_id ?? '');
      return {
        ...banner,
        ...file('banner_image', picture),
        service: service ? serviceView(ask, service) : null,
        category: category ? categoryView(state, category) : null,
      };
    }),
  );
});

/**
 * Dates and the active flag of a campaign are read from its discount. A missing discount refuses
 * the whole request, so a discount must not be removed while a campaign still points to it.
 */
const campaignDiscount = ({ state }: Ask, campaign: Campaign) =>
  state.discounts.get(campaign.discount_id) ?? refuse(404);

get('/campaign', (ask) => {
  const today = dayOf(ask.now);
  const running = ask.state.campaigns.all((campaign) => {
    const { start_date, end_date, is_active } = campaignDiscount(ask, campaign);
    // Compares whole days and includes both ends, so a campaign still runs on its last day.
    return is_active === 1 && start_date <= today && end_date >= today;
  });
  return ok(
    ask.page(running, ({ cover, thumbnail, ...campaign }) => {
      // Takes the two id lists out of the answer. The pictures were split off in the parameter and
      // are put back here, because `campaignDiscount` expects a complete campaign.
      const {
        service_ids: _,
        category_ids: __,
        ...discount
      } = campaignDiscount(ask, { cover, thumbnail, ...campaign });
      return {
        ...campaign,
        ...file('cover_image', cover),
        thumbnail: bareName(thumbnail),
        is_active: 1,
        discount,
      };
    }),
  );
});

get('/campaign/data/items', (ask) => {
  const campaign = ask.state.campaigns.get(ask.query('campaign_id')) ?? refuse(404);
  const discount = campaignDiscount(ask, campaign);
  // Services come first, then categories. Entries that no longer exist or aren't available in the
  // zone are skipped without a message.
  const items = [
    ...discount.service_ids.flatMap((id) => {
      const service = ask.state.services.get(id);
      return service && soldIn(ask.zone)(service)
        ? [{ id, service: serviceView(ask, service), category: null }]
        : [];
    }),
    ...discount.category_ids.flatMap((id) => {
      const category = ask.state.categories.get(id);
      const here = category && (ask.zone === '' || category.zone_ids.includes(ask.zone));
      return here ? [{ id, service: null, category: categoryView(ask.state, category) }] : [];
    }),
  ];
  // The ids are running numbers over the joined list, not stored ids: two services and one
  // category get 1, 2 and 3. They can change with the zone, so `type_wise_id` is the one that
  // identifies the entry.
  const page = ask.page(
    items.map((item, index) => ({
      id: index + 1,
      discount_id: discount.id,
      discount_type: item.service ? 'service' : 'category',
      type_wise_id: item.id,
      created_at: discount.created_at,
      updated_at: discount.updated_at,
      service: item.service,
      category: item.category,
    })),
  );
  // An empty result still returns the page, only with another message key.
  return items.length ? ok(page) : ok(page, 'default_204');
});

get('/advertisements/ads-list', (ask) => {
  const running = ask.state.advertisements
    .all((ad) => {
      const business = ask.state.businesses.get(ad.provider_id);
      // Advertisements are compared with the current time, not just the day as campaigns are, so
      // one can start or end within a day.
      const time = at(ask.now);
      const shown =
        ['approved', 'running', 'resumed'].includes(ad.status) &&
        ad.start_date <= time &&
        ad.end_date >= time;
      // An advertisement belongs to the zone of its business. If that business is gone, the
      // advertisement isn't shown. The sort below puts the lowest `priority` number first.
      return shown && business !== undefined && (ask.zone === '' || business.zone_id === ask.zone);
    })
    .toSorted((one, other) => one.priority - other.priority);
  return ok(
    ask.page(running, (ad) => {
      const business = ask.state.businesses.get(ad.provider_id);
      return { ...advertisementView(ask, ad), provider: business ? customerProvider(ask, business) : null };
    }),
  );
});

get('/category', (ask) => ok(ask.page(categoriesHere(ask, null), (row) => categoryView(ask.state, row))));

// A slug is used before an id. Only main categories can match, and an unknown one gives an empty
// page, not a 404.
get('/category/childes', (ask) => {
  const isWanted = named(ask.query('slug') || ask.query('id'));
  const parent = ask.state.categories.first((row) => row.parent_id === null && isWanted(row));
  return ok(ask.page(parent ? categoriesHere(ask, parent.id) : [], (row) => categoryView(ask.state, row)));
});

// Each featured category brings at most ten of its services that are sold in the zone.
get('/featured-categories', (ask) =>
  ok(
    ask.page(
      categoriesHere(ask, null).filter((row) => row.is_featured),
      (row) => ({
        ...categoryView(ask.state, row),
        services_by_category: servicesHere(ask)
          .filter((service) => service.category_id === row.id)
          .slice(0, 10)
          .map((service) => serviceView(ask, service)),
      }),
    ),
  ),
);

/**
 * Adds the bookings in the state to the stored count: 40 earlier orders and 3 bookings give 43. A
 * booking with two variants of the same service counts once, and its status doesn't matter. Every
 * call goes through all bookings.
 */
const orders = ({ state }: Ask, service: Service) =>
  service.earlier_orders +
  state.bookings.all((one) => one.lines.some((line) => line.service_id === service.id)).length;

/**
 * Sorts from high to low and works out each number once, not at every comparison, since `orders`
 * and ratings scan whole tables. Rows with equal numbers keep their former order, and the search
 * below depends on that.
 */
const byNumber = <Row>(rows: readonly Row[], number: (row: Row) => number) =>
  rows
    .map((row) => ({ row, number: number(row) }))
    .toSorted((one, other) => other.number - one.number)
    .map(({ row }) => row);

const popular = (ask: Ask, services: Service[]) => byNumber(services, (service) => orders(ask, service));
const topRated = (ask: Ask, services: Service[]) =>
  byNumber(services, (service) => ratingOf(ask.state, 'service_id', service.id).avg_rating);

/** Takes every `step`-th service, so that the list mixes all categories like a personal selection. */
const mixed = (services: Service[], step: number) =>
  services
    .map((_, index) => services[(index * step) % services.length])
    .filter((service) => service !== undefined);

get('/service', (ask) => servicePage(ask, servicesHere(ask)));
get('/service/popular', (ask) => servicePage(ask, popular(ask, servicesHere(ask)).slice(0, 30)));
// `mixed` wraps round the end of the list, so places can repeat when the length and the step share
// a factor: 26 services with step 13 give only places 0 and 13, over and over. The `Set` removes
// the repeats before the list is cut, so fewer than 20 may remain.
get('/service/trending', (ask) => servicePage(ask, [...new Set(mixed(servicesHere(ask), 13))].slice(0, 20)));
get('/service/recommended', (ask) =>
  servicePage(ask, [...new Set(mixed(servicesHere(ask), 7))].slice(0, 24)),
);
get('/service/offers', (ask) =>
  servicePage(
    ask,
    servicesHere(ask).filter((service) => reductionOf(ask, service)),
  ),
);

// The stored order is already latest first, as `/service/detail/:slug` keeps it. Services not sold
// in this zone are skipped here but stay in the account's history.
get('/service/recently-viewed', (ask) =>
  servicePage(
    ask,
    ask.account.viewed_services.flatMap((id) => {
      const service = ask.state.services.get(id);
      return service && soldIn(ask.zone)(service) ? [service] : [];
    }),
  ),
);

get('/service/sub-category/:slug', (ask) => {
  const isWanted = named(ask.param('slug'));
  // Only sub-categories: a main category may have the same name.
  const sub = ask.state.categories.first((row) => row.parent_id !== null && isWanted(row));
  return servicePage(
    ask,
    sub ? servicesHere(ask).filter((service) => service.sub_category_id === sub.id) : [],
  );
});

get('/service/detail/:slug', (ask) => {
  // A service that exists but isn't sold in the zone gets the same 404 as an unknown one, and
  // isn't noted as viewed.
  const service = ask.state.services.first(named(ask.param('slug')));
  if (!service || !soldIn(ask.zone)(service)) return refuse(404);
  const { signedIn } = ask;
  if (signedIn) {
    // Moves the service to the front and removes its older entry, so it appears once: viewing c
    // with a, b, c stored gives c, a, b. The list is cut at 20.
    signedIn.viewed_services = [
      service.id,
      ...signedIn.viewed_services.filter((id) => id !== service.id),
    ].slice(0, 20);
  }
  return ok(serviceView(ask, service, true));
});

get('/service/review/:id', (ask) => {
  // Reversed so that the reviews stored last come first. The rating below is taken from all
  // reviews of the service, not just those on the requested page.
  const reviews = ask.state.reviews.all((review) => review.service_id === ask.param('id')).toReversed();
  return ok({ reviews: ask.page(reviews, (review) => reviewView(ask, review)), rating: ratingView(reviews) });
});

get('/service/search/recommended', (ask) =>
  ok(
    popular(ask, servicesHere(ask))
      .slice(0, 6)
      .map(({ id, name }) => ({ id, name })),
  ),
);

get('/service/search-suggestion', (ask) => {
  const search = ask.query('string');
  const hits =
    search === '' ? [] : servicesHere(ask).filter((service) => found(search, service.name, service.also));
  // `begins` counts as 1 or 0, so names with a word that begins with the search go to the front
  // and the others follow in their former order.
  const sorted = byNumber(hits, (service) => Number(begins(search, service.name)));
  return ok(sorted.slice(0, 10).map(({ name }) => ({ name, is_searched: 0 })));
});

post('/service/search', (ask) => {
  const here = servicesHere(ask);
  // Prices are worked out once for each service, since the limits, the filter and the sorting all
  // need them.
  const prices = new Map(here.map((service) => [service, priceOnCard(ask, service)]));
  const price = (service: Service) => prices.get(service) ?? 0;
  // The price limits come from all services in the zone, not from the hits, so they stay the same
  // while the customer narrows the search.
  const lowest = Math.min(...prices.values());
  const highest = Math.max(...prices.values());
  const categories = Array.isArray(ask.body.category_ids) ? ask.body.category_ids : [];
  const search = ask.text('string');
  const rating = ask.number('rating');
  const textsOf = ({ name, also, short_description, sub_category_id, category_id }: Service) => [
    name,
    also,
    short_description,
    ask.state.categories.get(sub_category_id)?.name ?? '',
    ask.state.categories.get(category_id)?.name ?? '',
  ];
  // Criteria that aren't set let everything through: an empty search, a `max_price` or `rating` of
  // 0, or no categories. A chosen category may be a main category or a sub-category.
  let hits = here.filter(
    (service) =>
      (search === '' || found(search, ...textsOf(service))) &&
      price(service) >= ask.number('min_price') &&
      (ask.number('max_price') === 0 || price(service) <= ask.number('max_price')) &&
      (rating === 0 || ratingOf(ask.state, 'service_id', service.id).avg_rating >= rating) &&
      (categories.length === 0 ||
        categories.includes(service.category_id) ||
        categories.includes(service.sub_category_id)),
  );
  // The entries are functions, so only the chosen order is worked out. They read `hits` when
  // called, which is after the filter. `newest` simply turns the stored order round.
  const kinds: Record<string, () => Service[]> = {
    top_rated: () => topRated(ask, hits),
    most_loved: () => byNumber(hits, (service) => ratingOf(ask.state, 'service_id', service.id).rating_count),
    popular: () => popular(ask, hits),
    trending: () => popular(ask, hits),
    newest: () => hits.toReversed(),
  };
  hits = kinds[ask.text('sort_by_type')]?.() ?? hits;
  // Services with a word that begins with the search come first: "ac" finds an AC before "replacement".
  hits = byNumber(hits, (service) => Number(begins(search, ...textsOf(service))));
  const name = (service: Service) => textIn(ask.language, service.name);
  // This sort is applied last and so outweighs the earlier ones, which then decide only between
  // equal names or prices. With no known `sort_by`, the comparison gives 0 and the order stays.
  const order: Record<string, (one: Service, other: Service) => number> = {
    a_to_z: (one, other) => name(one).localeCompare(name(other)),
    z_to_a: (one, other) => name(other).localeCompare(name(one)),
    low_to_high: (one, other) => price(one) - price(other),
    high_to_low: (one, other) => price(other) - price(one),
  };
  return ok({
    initial_min_price: lowest,
    initial_max_price: highest,
    filter_min_price: lowest,
    filter_max_price: highest,
    services: ask.page(hits.toSorted(order[ask.text('sort_by')] ?? (() => 0)), (service) =>
      serviceView(ask, service),
    ),
  });
});

const providersHere = ({ state, zone }: Ask) =>
  state.businesses.all((one) => one.status === 'approved' && (zone === '' || one.zone_id === zone));

/**
 * Tells whether a business has an active subscription for at least one of the ids. The ids may be
 * of main categories or sub-categories, mixed in one list.
 */
const offers = ({ state }: Ask, business: Business, ids: unknown[]) =>
  state.subscribed.first(
    (row) =>
      row.provider_id === business.id &&
      row.is_subscribed === 1 &&
      (ids.includes(row.category_id) || ids.includes(row.sub_category_id)),
  ) !== undefined;

post('/provider/list', (ask) => {
  const categories = Array.isArray(ask.body.category_ids) ? ask.body.category_ids : [];
  const rating = ask.number('rating');
  // Availability is read as text first, so that a sent 0 works as a filter and isn't taken for a
  // missing field. A rating of 0, in contrast, means no limit.
  const hits = providersHere(ask).filter(
    (business) =>
      (categories.length === 0 || offers(ask, business, categories)) &&
      (rating === 0 || ratingOf(ask.state, 'provider_id', business.id).avg_rating >= rating) &&
      (ask.text('service_availability') === '' ||
        business.service_availability === ask.number('service_availability')),
  );
  const name = (business: Business) => textIn(ask.language, business.company_name);
  const sort = ask.text('sort_by');
  // An unknown `sort_by` leaves the providers in stored order.
  const sorted =
    sort === 'asc'
      ? hits.toSorted((one, other) => name(one).localeCompare(name(other)))
      : sort === 'desc'
        ? hits.toSorted((one, other) => name(other).localeCompare(name(one)))
        : sort === 'popular'
          ? byNumber(hits, (one) => ratingOf(ask.state, 'provider_id', one.id).rating_count)
          : hits;
  return ok(ask.page(sorted, (business) => customerProvider(ask, business)));
});

// Also asks `takesBookings`, which `/provider/list` doesn't, so it returns only providers who can
// be booked. The answer is a plain list without pages.
get('/provider/list-by-sub-category', (ask) =>
  ok(
    providersHere(ask)
      .filter(
        (business) => offers(ask, business, [ask.query('sub_category_id')]) && takesBookings(ask, business),
      )
      .map((business) => customerProvider(ask, business)),
  ),
);

get('/provider-details', (ask) => {
  const business = ask.state.businesses.get(ask.query('id')) ?? refuse(404);
  const reviews = ask.state.reviews.all((review) => review.provider_id === business.id).toReversed();
  // Only sub-categories are tested, yet a subscription row matches through its category ids. The
  // services listed under each one are those sold in the provider's own zone, whatever zone the
  // customer is in.
  const subs = ask.state.categories.all((row) => row.parent_id !== null && offers(ask, business, [row.id]));
  return ok({
    provider: customerProvider(ask, business),
    sub_categories: subs.map((sub) => ({
      ...categoryView(ask.state, sub),
      services: ask.state.services
        .all((service) => service.sub_category_id === sub.id && soldIn(business.zone_id)(service))
        .map((service) => serviceView(ask, service)),
    })),
    reviews: ask.page(reviews, (review) => reviewView(ask, review)),
    rating: ratingView(reviews),
  });
});

/**
 * Switches an id on or off and returns the new state: 1 if it is now in the list, 0 if it was
 * taken out. It changes the given array itself, so callers must pass the account's own list and
 * not a copy. New ids go to the front.
 */
const flip = (list: string[], id: string) => {
  const index = list.indexOf(id);
  if (index < 0) list.unshift(id);
  else list.splice(index, 1);
  return index < 0 ? 1 : 0;
};

post('/favorite/service', (ask) => {
  // The service is looked up first, so an unknown id is refused and doesn't get into the
  // favourites.
  const { id } = ask.state.services.get(ask.needed('service_id')) ?? refuse(404);
  const status = flip(ask.account.favourite_services, id);
  return ok({ status }, status ? 'service_favorite_store_200' : 'service_remove_favorite_200');
});

post('/favorite/provider', (ask) => {
  const { id } = ask.state.businesses.get(ask.needed('provider_id')) ?? refuse(404);
  const status = flip(ask.account.favourite_providers, id);
  return ok({ status }, status ? 'provider_favorite_store_200' : 'provider_remove_favorite_200');
});

// A favourite whose service no longer exists is skipped. The zone isn't checked, so favourites
// from elsewhere remain visible.
get('/favorite/service-list', (ask) =>
  servicePage(
    ask,
    ask.account.favourite_services.flatMap((id) => ask.state.services.get(id) ?? []),
  ),
);

get('/favorite/provider-list', (ask) => {
  const businesses = ask.account.favourite_providers.flatMap((id) => ask.state.businesses.get(id) ?? []);
  return ok(ask.page(businesses, (business) => customerProvider(ask, business)));
});

post('/favorite/service-delete/:id', (ask) => {
  // Unlike `flip`, this can be repeated without harm: an id that isn't in the list still gives
  // success and isn't added.
  ask.account.favourite_services = ask.account.favourite_services.filter((id) => id !== ask.param('id'));
  return ok(null, 'default_delete_200');
});

post('/favorite/provider-destroy/:id', (ask) => {
  ask.account.favourite_providers = ask.account.favourite_providers.filter((id) => id !== ask.param('id'));
  return ok(null, 'default_delete_200');
});

/** Returns the customer's own booking. Customers review only what they have booked. */
const ownBooking = (ask: Ask, id: string) => {
  const booking = ask.state.bookings.get(id);
  return booking?.customer_id === ask.account.id ? booking : refuse(404);
};

get('/review', (ask) => {
  const booking = ownBooking(ask, ask.query('booking_id'));
  // One service may stand in several lines with different variants. The `Set` makes it appear
  // once, since reviews belong to the service and not to the variant.
  const ids = [...new Set(booking.lines.map((line) => line.service_id))];
  return ok(
    ids.flatMap((id) => {
      const service = ask.state.services.get(id);
      const reviews = ask.state.reviews.all((one) => one.booking_id === booking.id && one.service_id === id);
      return service
        ? [{ ...serviceView(ask, service), reviews: reviews.map((review) => reviewView(ask, review)) }]
        : [];
    }),
  );
});

post('/review/submit', (ask) => {
  const { state, now, account } = ask;
  const booking = ownBooking(ask, ask.needed('booking_id'));
  const service_id = ask.needed('service_id');
  const review_rating = ask.number('review_rating');
  // Only finished work can be reviewed, and there must be a provider, because the review is stored
  // under his id too.
  if (booking.booking_status !== 'completed' || !booking.provider_id) refuse(400, undefined, 'booking_id');
  if (!booking.lines.some((line) => line.service_id === service_id)) refuse(400, undefined, 'service_id');
  // Only whole numbers from 1 to 5 pass; 4.5 is refused.
  if (!Number.isInteger(review_rating) || review_rating < 1 || review_rating > 5)
    refuse(400, undefined, 'review_rating');
  // There is one review for each service of a booking, so sending another one edits the first.
  const old = state.reviews.first((one) => one.booking_id === booking.id && one.service_id === service_id);
  // The position of `...old` decides what an edit keeps. Fields above it are defaults for a new
  // review, and an existing review's id, number, reply and `created_at` replace them. Fields below
  // it are always set from this request, so rating, comment and `updated_at` are new.
  state.reviews.add({
    id: newId(),
    readable_id: state.nextNumber(),
    reply: null,
    created_at: at(now),
    ...old,
    booking_id: booking.id,
    service_id,
    provider_id: booking.provider_id,
    customer_id: account.id,
    review_rating,
    review_comment: ask.text('review_comment') || null,
    booking_date: booking.created_at,
    updated_at: at(now),
  });
  return ok(null, 'default_store_200');
});

// `requestService` is declared further down. This works because function declarations are hoisted;
// as a `const` arrow function it would fail when the module loads.
post('/service/request/make', requestService);

get('/service/request/list', (ask) => ok(serviceRequests(ask, ask.account.id)));

/** Stores the request of a customer or provider that Morvane should offer a new service. */
export function requestService(ask: Ask) {
  // Every request starts as `pending` without feedback. The category is optional and stored as
  // null when empty, but the service name is required.
  ask.state.serviceRequests.add({
    id: newId(),
    user_id: ask.account.id,
    category_id: ask.text('category_id') || null,
    service_name: ask.needed('service_name'),
    service_description: ask.text('service_description'),
    status: 'pending',
    admin_feedback: null,
    created_at: at(ask.now),
    updated_at: at(ask.now),
  });
  return ok(null, 'default_store_200');
}

/**
 * Takes the user id as an argument and doesn't check who is asking, so the caller must pass an id
 * that the asker may see. An empty `status` means the same as `all`. The requests stored last come
 * first.
 */
export function serviceRequests(ask: Ask, user: string, status = 'all') {
  const rows = ask.state.serviceRequests
    .all((row) => row.user_id === user && (status === 'all' || status === '' || row.status === status))
    .toReversed();
  return ask.page(rows, (row) => {
    // A request without a category, or with one that no longer exists, is shown with `category`
    // null.
    const category = ask.state.categories.get(row.category_id ?? '');
    return { ...row, category: category ? categoryView(ask.state, category) : null };
  });
}

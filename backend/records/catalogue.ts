/*
 * Builds the API views of services, reviews and ratings, and decides which price and discount
 * apply to a service. priceIn finds the price for a zone, reductionOf picks one running discount,
 * and reduced turns it into an amount; priceOnCard chains the three. plainServiceView is the form
 * used in booking lines, and serviceView extends it with prices for every zone. Discounts are
 * checked against the `now` of the request.
 */
import type { Ask } from '../ask.ts';
import { dayOf } from '../clock.ts';
import type { State } from '../state.ts';
import type { Discount, Review, Service, Variant } from '../tables/catalogue.ts';
import { categoryView } from './categories.ts';
import { file } from './files.ts';
import { rounded, sum } from './money.ts';
import { providerView, ratingOf, userById } from './people.ts';

/** Checks whether a service is sold in a zone, or anywhere if there is no zone. */
export const soldIn = (zone: string) => (service: Service) =>
  service.is_active === 1 && (zone === '' || service.variants.some((variant) => zone in variant.prices));

/** Returns the service of a line if this variant of it is sold in a zone. */
export function soldService(
  state: State,
  zone: string,
  { service_id, variant_key }: { service_id: string; variant_key: string | null },
) {
  // An unknown service, an inactive one and a variant that doesn't exist all give undefined, so
  // the caller can't tell them apart.
  const service = state.services.get(service_id);
  const isSold = service && soldIn(zone)(service) && service.variants.some(({ key }) => key === variant_key);
  return isSold ? service : undefined;
}

/**
 * A zone without a price falls back to the first price listed, and a variant without prices costs
 * 0. With prices a: 40 and b: 50, zone b gives 50 and zone c gives 40. A stored price of 0 is
 * kept, because `??` skips only missing values.
 */
export const priceIn = (variant: Variant, zone: string) =>
  variant.prices[zone] ?? Object.values(variant.prices)[0] ?? 0;

/**
 * Both the first and the last day count, so a discount from the 1st to the 3rd runs on three days.
 */
const running = (discount: Discount, now: number) =>
  discount.is_active === 1 && discount.start_date <= dayOf(now) && discount.end_date >= dayOf(now);

/**
 * Leaves out the lists of everything the discount applies to; the link around it already names the
 * one service or category in question.
 */
export function discountView(discount: Discount) {
  const { service_ids: _, category_ids: __, ...rest } = discount;
  return rest;
}

/** Returns the current discounts or campaigns of a service or category, linked to it as in the real API. */
function discountLinks(
  { state, now }: Pick<Ask, 'state' | 'now'>,
  promotion: Discount['promotion_type'],
  column: 'service_ids' | 'category_ids',
  id: string,
) {
  // Keeps the order of the stored discounts. That order matters, because reductionOf takes the
  // first link.
  return state.discounts
    .all(
      (discount) =>
        discount.promotion_type === promotion && discount[column].includes(id) && running(discount, now),
    )
    .map((discount) => ({
      id: linkNumber(discount, id),
      discount_id: discount.id,
      discount_type: column === 'service_ids' ? 'service' : 'category',
      type_wise_id: id,
      created_at: discount.created_at,
      updated_at: discount.updated_at,
      discount: discountView(discount),
    }));
}

/**
 * Derives a repeatable number from the first four hex digits of the discount's id and the place of
 * the linked id in its lists. A discount whose id starts with `000a`, linked second, gives 1 + 1 +
 * 10 * 100 = 1002. Each discount has a block of 100 numbers, so numbers stay distinct only with
 * different first digits and at most 100 linked ids.
 */
const linkNumber = (discount: Discount, id: string) =>
  [...discount.service_ids, ...discount.category_ids].indexOf(id) +
  1 +
  Number.parseInt(discount.id.slice(0, 4), 16) * 100;

/** Returns the discount on a service: its own before its category's, and a discount before a campaign. */
export function reductionOf(ask: Pick<Ask, 'state' | 'now'>, service: Service) {
  // The nesting of the loops sets the priority: own discount, own campaign, category discount,
  // category campaign. A service's own campaign therefore beats a discount on its category. Only
  // one reduction applies; they don't add up.
  for (const [column, id] of [
    ['service_ids', service.id],
    ['category_ids', service.category_id],
  ] as const) {
    for (const promotion of ['discount', 'campaign'] as const) {
      const discount = discountLinks(ask, promotion, column, id)[0]?.discount;
      if (discount) return { discount, promotion };
    }
  }
  return undefined;
}

/** Returns how much a discount takes off the price. */
export function reduced(
  discount: Pick<
    Discount,
    'discount_amount' | 'discount_amount_type' | 'min_purchase' | 'max_discount_amount'
  >,
  price: number,
  quantity: number,
) {
  const cost = price * quantity;
  // The minimum is compared with the cost of the whole quantity before any discount.
  if (cost < discount.min_purchase) return 0;
  // A fixed amount counts per unit, so 10 off at quantity 3 is 30. The maximum limits percentages
  // only, and 0 means no limit: 20% off 3 units at 50 is 30, which a maximum of 25 lowers to 25.
  const off =
    discount.discount_amount_type === 'amount'
      ? discount.discount_amount * quantity
      : Math.min(
          (cost * discount.discount_amount) / 100,
          discount.max_discount_amount || Number.POSITIVE_INFINITY,
        );
  // The cost is the upper bound, so a fixed amount above the price can't make the result negative.
  return rounded(Math.min(off, cost));
}

/** Returns the price on the card of a service: that of the cheapest variant, with the discount. */
export function priceOnCard(ask: Ask, service: Service) {
  // Needs a service with at least one variant, since Math.min without arguments gives Infinity.
  // The discount is worked out for one unit, so a minimum purchase above that price leaves the
  // card without it.
  const lowest = Math.min(...service.variants.map((variant) => priceIn(variant, ask.zoneOfPrices)));
  const reduction = reductionOf(ask, service);
  return lowest - (reduction ? reduced(reduction.discount, lowest, 1) : 0);
}

/** Returns a service as the lines of a booking contain it. */
export function plainServiceView(ask: Ask, service: Service, zone = ask.zoneOfPrices) {
  const { state, signedIn } = ask;
  const category = state.categories.get(service.category_id);
  const variants = service.variants.map((variant) => ({ ...variant, price: priceIn(variant, zone) }));
  // order_count skips the dates of a series, so a series counts as one order however many dates it
  // has. default_price is the price of the first variant, which need not be the cheapest. The
  // discount fields list all running links, not just the one that reductionOf would pick.
  return {
    id: service.id,
    slug: service.slug,
    name: service.name,
    short_description: service.short_description,
    description: service.description,
    ...file('cover_image', service.cover),
    ...file('thumbnail', service.picture),
    category_id: service.category_id,
    sub_category_id: service.sub_category_id,
    tax: service.tax,
    order_count:
      service.earlier_orders +
      state.bookings.all(
        (booking) => !booking.series_id && booking.lines.some((line) => line.service_id === service.id),
      ).length,
    ...ratingOf(state, 'service_id', service.id),
    is_active: service.is_active,
    is_favorite: signedIn?.favourite_services.includes(service.id) ? 1 : 0,
    min_bidding_price: service.min_bidding_price.toFixed(2),
    deleted_at: null,
    created_at: service.created_at,
    updated_at: service.updated_at,
    variations_app_format: {
      zone_id: zone,
      default_price: variants[0]?.price ?? 0,
      zone_wise_variations: variants.map(({ key, name, price }) => ({
        variant_key: key,
        variant_name: name,
        price,
      })),
    },
    variations_react_format: variants.map(({ key, name, price }) => ({
      variationName: name,
      variationPrice: price,
      zoneWiseVariations: [{ id: key, price }],
    })),
    service_discount: discountLinks(ask, 'discount', 'service_ids', service.id),
    campaign_discount: discountLinks(ask, 'campaign', 'service_ids', service.id),
    category: category && {
      ...categoryView(state, category),
      category_discount: discountLinks(ask, 'discount', 'category_ids', category.id),
      campaign_discount: discountLinks(ask, 'campaign', 'category_ids', category.id),
    },
  };
}

/**
 * Without `whole`, faqs and reviews are empty lists rather than missing fields.
 */
export function serviceView(ask: Ask, service: Service, whole = false) {
  const zone = ask.zoneOfPrices;
  // Every zone gets a row for each variant, with priceIn's fallback where no price is set. Ids
  // count through zones and then variants: with 3 variants, the first one in the second zone gets
  // 1 * 3 + 0 + 1 = 4. They are unique only within one service.
  return {
    ...plainServiceView(ask, service, zone),
    variations: ask.state.zones.all().flatMap(({ id: zone_id }, at) =>
      service.variants.map((variant, index) => ({
        id: at * service.variants.length + index + 1,
        variant: variant.name,
        variant_key: variant.key,
        service_id: service.id,
        zone_id,
        price: priceIn(variant, zone_id),
        created_at: service.created_at,
        updated_at: service.updated_at,
      })),
    ),
    faqs: whole ? faqsOf(service) : [],
    reviews: whole
      ? ask.state.reviews
          .all((review) => review.service_id === service.id)
          .map((review) => reviewView(ask, review))
      : [],
  };
}

/**
 * The service's id and dates are spread over each question, so they win over fields of the same
 * name.
 */
export const faqsOf = (service: Service) =>
  service.faqs.map((faq) => ({
    ...faq,
    service_id: service.id,
    is_active: 1,
    created_at: service.created_at,
    updated_at: service.updated_at,
  }));

/**
 * is_active stands before the spread, so a value stored in the review would replace the 1. A
 * review whose business is gone stays, with a null provider.
 */
export function reviewView({ state }: Ask, review: Review) {
  const { reply, customer_id, ...rest } = review;
  const business = state.businesses.get(review.provider_id);
  return {
    is_active: 1,
    ...rest,
    customer: userById(state, customer_id),
    provider: business ? providerView(state, business) : null,
    review_reply: reply,
    booking: null,
    service: null,
  };
}

export function ratingView(reviews: readonly Review[]) {
  const levels = [5, 4, 3, 2, 1].map((level) => ({
    review_rating: level,
    total: reviews.filter((review) => review.review_rating === level).length,
  }));
  // Dividing by at least 1 makes the average 0 instead of NaN when there are no reviews. Ratings
  // of 5, 5 and 4 give 14 / 3 before rounding. review_count takes only reviews with a comment, and
  // levels nobody has given are dropped.
  return {
    rating_count: reviews.length,
    review_count: reviews.filter((review) => review.review_comment !== null).length,
    average_rating: rounded(sum(reviews, (review) => review.review_rating) / (reviews.length || 1)),
    rating_group_count: levels.filter((level) => level.total > 0),
  };
}

/*
 * Builds what the API shows of accounts, businesses and servicemen, and decides whether a business
 * may take bookings and chat. The views build on each other: userView is the base for people, and
 * customerProvider adds eligibility, owner and subscribed categories to providerView. Counts and
 * ratings are computed from the state on each call, so they need no upkeep when a booking or
 * review changes. The functions only read the state.
 */
import type { Ask } from '../ask.ts';
import type { Account, Business, Serviceman, State } from '../state.ts';
import type { PackageSubscription } from '../tables/money.ts';
import { say, type Text } from '../words.ts';
import { categoryView } from './categories.ts';
import { bareName, file } from './files.ts';
import { rounded } from './money.ts';

/** Returns an account's data. Only the person and a serviceman's provider get the identity documents. */
export function userView(account: Account, documents = false) {
  // Without `documents`, the fields stay in the response but are empty: number and type are null
  // and both image lists have no elements.
  const images = documents ? account.identification_images : [];
  return {
    id: account.id,
    role_id: null,
    first_name: account.first_name,
    last_name: account.last_name,
    email: account.email,
    phone: account.phone,
    gender: account.gender,
    date_of_birth: account.date_of_birth,
    ...file('profile_image', account.picture),
    identification_number: documents ? account.identification_number : null,
    identification_type: documents ? account.identification_type : null,
    identification_image: images.map(bareName),
    identification_image_full_path: images,
    is_phone_verified: account.phone_verified_at ? 1 : 0,
    is_email_verified: account.email_verified_at ? 1 : 0,
    is_active: account.is_active,
    phone_verified_at: account.phone_verified_at,
    email_verified_at: account.email_verified_at,
    deleted_at: null,
    user_type: account.user_type,
    fcm_token: null,
    remember_token: null,
    created_at: account.created_at,
    updated_at: account.updated_at,
  };
}

/** Returns a customer's data as providers get it. */
export const contactView = (account: Account) => ({
  ...userView(account),
  gender: null,
  date_of_birth: null,
});

/**
 * A null id and an id without an account both give null. Identity documents are left out, since
 * `documents` keeps its default.
 */
export const userById = (state: State, id: string | null) => {
  const account = id === null ? undefined : state.accounts.get(id);
  return account ? userView(account) : null;
};

/**
 * The same code rates businesses and services; `column` selects which id of a review is compared.
 */
export function ratingOf(state: State, column: 'provider_id' | 'service_id', id: string) {
  const ratings = state.reviews.all((review) => review[column] === id).map((review) => review.review_rating);
  // Without reviews, the divisor 1 gives an average of 0 instead of NaN. Ratings of 4, 5 and 5
  // give 14 / 3, shown as 4.67.
  const average = ratings.reduce((sum, rating) => sum + rating, 0) / (ratings.length || 1);
  return { avg_rating: rounded(average), rating_count: ratings.length };
}

/**
 * A level without an entry here is shown to customers under its stored name.
 */
const levelLabels: Record<string, Text> = {
  new: say('নতুন', 'New'),
  top_rated: say('সেরা রেটিং', 'Top rated'),
};

/**
 * A series counts as one order, because its dates, which have a `series_id`, are left out. Deleted
 * servicemen keep their rows and must be filtered out. `is_active` is 0 only for a suspended
 * business and `is_approved` is 1 only for an approved one, so another status gives 1 and 0.
 */
export function providerView(state: State, business: Business) {
  return {
    id: business.id,
    user_id: business.user_id,
    company_name: business.company_name,
    company_phone: business.company_phone,
    company_address: business.company_address,
    company_email: business.company_email,
    ...file('logo', business.logo),
    cover_image_full_path: business.cover,
    contact_person_name: business.contact_person_name,
    contact_person_phone: business.contact_person_phone,
    contact_person_email: business.contact_person_email,
    zone_id: business.zone_id,
    order_count: state.bookings.all((booking) => booking.provider_id === business.id && !booking.series_id)
      .length,
    service_man_count: state.servicemen.all((man) => man.provider_id === business.id && !man.deleted_at)
      .length,
    service_capacity_per_day: business.service_capacity_per_day,
    commission_status: business.commission_status,
    commission_percentage: business.commission_percentage,
    ...ratingOf(state, 'provider_id', business.id),
    is_active: business.status === 'suspended' ? 0 : 1,
    is_approved: business.status === 'approved' ? 1 : 0,
    verified_badge: business.verified_badge,
    service_availability: business.service_availability,
    coordinates: { ...business.place, lat: business.place.latitude, lng: business.place.longitude },
    created_at: business.created_at,
    updated_at: business.updated_at,
  };
}

/**
 * The last matching row counts as the current subscription, so the order of the rows matters. A
 * business on another plan gets undefined, even if it still has rows from earlier.
 */
export const packageOf = (state: State, business: Business): PackageSubscription | undefined =>
  business.plan === 'subscription_base'
    ? state.packageSubscriptions.all((row) => row.provider_id === business.id).at(-1)
    : undefined;

/** Checks whether a business may take another booking, and whether it may chat. */
export function eligibility(
  { backend, state, now }: Pick<Ask, 'backend' | 'state' | 'now'>,
  business: Business,
) {
  const { max_cash_in_hand_limit_provider: limit, suspend_on_exceed_cash_limit_provider: suspends } =
    backend.configuration('provider');
  // Compares the net debt: with a limit of 1000, owing 1500 and being owed 400 makes 1100, which
  // is over. Exactly 1000 is still allowed, and a limit of 0 switches the check off.
  const overCashLimit =
    suspends === 1 &&
    limit > 0 &&
    business.account.account_payable - business.account.account_receivable > limit;
  // Without a subscription, only the cash limit can stop bookings, and chat is open.
  if (business.plan === 'commission_base') return { overCashLimit, booking: !overCashLimit, chat: true };
  const subscription = packageOf(state, business);
  const plan = subscription && state.packages.get(subscription.subscription_package_id);
  // The end date itself is excluded, and a date that can't be parsed counts as ended, because
  // comparisons with NaN are false.
  const running = subscription !== undefined && Date.parse(subscription.package_end_date) > now;
  // "unlimited" becomes NaN, which the check below lets through. With a limit of 10, a business
  // that has taken 9 may take one more, and one that has taken 10 may not.
  const most = Number(plan?.feature_limit.booking);
  const booking =
    running &&
    !subscription.is_canceled &&
    (Number.isNaN(most) || subscription.bookings_taken < most) &&
    !overCashLimit;
  // Cancelling a subscription stops new bookings, but chat goes on until the end date if the plan
  // includes it.
  return { overCashLimit, booking, chat: running && plan?.feature_list.includes('chat') === true };
}

/**
 * Needs only part of Ask and also works when nobody is signed in; `is_favorite` is then 0. The
 * served total counts the completed dates of a series one by one and leaves out bookings with
 * `repeat`, whereas `order_count` leaves out the dates.
 */
export function customerProvider(
  ask: Pick<Ask, 'backend' | 'state' | 'now' | 'signedIn'>,
  business: Business,
) {
  const { state, signedIn } = ask;
  const may = eligibility(ask, business);
  // Rows of ended subscriptions remain in the table, so `is_subscribed` has to be checked, too.
  const subscribed = state.subscribed.all(
    (row) => row.provider_id === business.id && row.is_subscribed === 1,
  );
  const owner = state.accounts.get(business.user_id);
  return {
    ...providerView(state, business),
    is_favorite: signedIn?.favourite_providers.includes(business.id) ? 1 : 0,
    total_service_served: state.bookings.all(
      (booking) =>
        booking.provider_id === business.id && booking.booking_status === 'completed' && !booking.repeat,
    ).length,
    subscribed_services_count: subscribed.length,
    nextBookingEligibility: may.booking,
    scheduleBookingEligibility: may.booking,
    chatEligibility: may.chat,
    weekends: business.weekends,
    service_locations: business.service_locations,
    time_schedule: business.time_schedule,
    cash_limit_status: may.overCashLimit ? 'exceeded' : 'available',
    level: business.level,
    level_label: business.level === null ? null : (levelLabels[business.level] ?? business.level),
    account_type: business.account_type,
    owner: owner ? { ...userView(owner), wallet_balance: 0, loyalty_point: 0 } : null,
    subscribed_services: subscribed.map((row) => {
      // A row whose category no longer exists stays in the list with null, so the list matches the
      // count above.
      const category = state.categories.get(row.sub_category_id);
      return { ...row, sub_category: category ? categoryView(state, category) : null };
    }),
  };
}

/**
 * Accepts the nullable ids found in other rows; null and unknown ids both give null.
 */
export const customerProviderById = (ask: Ask, id: string | null) => {
  const business = id === null ? undefined : ask.state.businesses.get(id);
  return business ? customerProvider(ask, business) : null;
};

/**
 * Here `id` is that of the serviceman and the account is nested in `user`, the reverse of
 * servicemanItem. Pass `documents` only for the serviceman himself or his provider.
 */
export function servicemanView(state: State, man: Serviceman, documents = false) {
  const account = state.accounts.get(man.user_id);
  return {
    ...man,
    user: account && {
      ...userView(account, documents),
      serviceman: { id: man.id, provider_id: man.provider_id },
    },
  };
}

/** Returns a row of the provider's list of servicemen. Its `id` is that of the account. */
export function servicemanItem(state: State, man: Serviceman) {
  // Without an account, the result is undefined rather than a partial row, so a caller that builds
  // a list has to expect gaps.
  const account = state.accounts.get(man.user_id);
  return account && { ...userView(account, true), serviceman: { id: man.id, provider_id: man.provider_id } };
}

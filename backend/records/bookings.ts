/*
 * Builds the API views of bookings and works out what they cost. A booking with `repeat` is a
 * series, one with `series_id` is a date of a series, and others stand alone; a series takes its
 * amounts from its dates. rowFields is the base of each view, moreFields adds history and
 * payments, and bookingView puts people, extras and series details on top. What comes out depends
 * on who asks, since some ids, notes and codes are held back from some sides.
 */
import type { Ask } from '../ask.ts';
import type { State } from '../state.ts';
import type { Address, Booking, Extra, Line } from '../tables/bookings.ts';
import { plainServiceView } from './catalogue.ts';
import { bareName } from './files.ts';
import { rounded, sum } from './money.ts';
import { contactView, customerProviderById, servicemanView, userById, userView } from './people.ts';

/**
 * Compares schedules as text, which gives the order in time only while they share one format with
 * the largest unit first. toSorted makes a copy, so the stored order doesn't change. A booking
 * that isn't a series gives an empty list.
 */
export const occurrencesOf = (state: State, series: Booking) =>
  series.repeat
    ? state.bookings
        .all((booking) => booking.series_id === series.id)
        .toSorted((one, other) => one.service_schedule.localeCompare(other.service_schedule))
    : [];

const extrasOf = (state: State, booking: Booking) =>
  state.extras.all((extra) => extra.booking_id === booking.id);

/**
 * Extras with any status other than `approved` add nothing to the price.
 */
export const approvedExtras = (state: State, booking: Booking) =>
  sum(
    extrasOf(state, booking).filter((extra) => extra.status === 'approved'),
    (extra) => extra.total,
  );

/** Returns what a booking costs. A series costs as much as its dates together. */
export function amounts(state: State, booking: Booking) {
  // A series is priced from its dates and not from its own lines, so a series without dates costs
  // nothing but its own extras.
  const parts = booking.repeat ? occurrencesOf(state, booking) : [booking];
  const lines = parts.flatMap((part) => part.lines);
  // Taxes and discounts are summed as stored, so they must already cover the whole quantity of a
  // line. service_cost is per unit and is multiplied by the quantity below.
  const tax = sum(lines, (line) => line.tax_amount);
  const discount = sum(lines, (line) => line.discount_amount);
  const campaign = sum(lines, (line) => line.campaign_discount_amount);
  const coupon = sum(lines, (line) => line.overall_coupon_discount_amount);
  const fee = sum(parts, (part) => part.extra_fee);
  const referral = sum(parts, (part) => part.referral_discount);
  const pro = sum(parts, (part) => part.pro_discount);
  const cost = sum(lines, (line) => line.service_cost * line.quantity);
  // Extras may belong to the series itself or to one of its dates, so both are searched. A single
  // booking is already the only entry in `parts`; adding `parts` for it too would count its extras
  // twice.
  const extras = sum([booking, ...(booking.repeat ? parts : [])], (part) => approvedExtras(state, part));
  // pro_discount comes off only if the benefit type is `discount`. The type of the booking passed
  // in decides for all its dates.
  const off = discount + campaign + coupon + referral + (booking.pro_benefit_type === 'discount' ? pro : 0);
  // Discounts can bring the price down to 0 but can't eat into extras. With a cost of 100, tax of
  // 10, discounts of 130 and extras of 20, the total is max(0, -20) + 20 = 20.
  return {
    cost,
    tax,
    discount,
    campaign,
    coupon,
    fee,
    referral,
    pro,
    extras,
    total: rounded(Math.max(0, cost + tax + fee - off) + extras),
  };
}

/** Returns what the customer has paid so far. Extras of a paid booking stay due until the job is done. */
export function paidFor(state: State, booking: Booking) {
  const { total } = amounts(state, booking);
  if (!booking.is_paid) return paidSoFar(booking);
  // A booking placed and paid at 100 that gets an approved extra of 20 has a total of 120. It
  // counts as paid with 100 until it is completed, and then with 120. If the total has fallen to
  // 80 instead, the minimum keeps the paid amount from exceeding it.
  return booking.booking_status === 'completed' ? total : Math.min(booking.placed_total, total);
}

/**
 * Doesn't look at is_paid, so for a booking that may be paid in full use paidFor.
 */
export const paidSoFar = (booking: Booking) =>
  sum(booking.partial_payments, (payment) => payment.paid_amount);

/** Returns an account's id, but a guest's id only to the guest: it gives access to the guest's bookings. */
const idFor = ({ state, guest }: Ask, id: string) => (state.accounts.has(id) || id === guest ? id : '');

/**
 * An address without a user_id keeps it as it is, while the id of some other guest is blanked by
 * idFor. The count takes services with at least one variant priced in the zone of the address.
 */
export function addressView(ask: Ask, address: Address) {
  return {
    ...address,
    user_id: address.user_id && idFor(ask, address.user_id),
    available_service_count: ask.state.services.all((service) =>
      service.variants.some((variant) => address.zone_id in variant.prices),
    ).length,
  };
}

/**
 * The service is priced for the zone of the booking, not for the zone of the request. If the
 * service no longer exists it is null, but the line still carries its own stored fields.
 */
function lineView(ask: Ask, booking: Booking, line: Line) {
  const service = ask.state.services.get(line.service_id);
  return {
    ...line,
    booking_id: booking.id,
    service: service ? plainServiceView(ask, service, booking.zone_id) : null,
  };
}

/**
 * booking_id holds the id of the series, not of the booking itself. Until a provider has the
 * booking, provider_id shows the one that was asked. is_repeated is 1 for a series and for its
 * dates alike. For a series, the totals come from its dates, but `detail` lists the lines of the
 * series itself.
 */
function rowFields(ask: Ask, booking: Booking) {
  const { state } = ask;
  const figures = amounts(state, booking);
  const sub = state.categories.get(booking.sub_category_id);
  return {
    id: booking.id,
    booking_id: booking.series_id,
    readable_id: booking.readable_id,
    customer_id: idFor(ask, booking.customer_id),
    zone_id: booking.zone_id,
    category_id: booking.category_id,
    sub_category_id: booking.sub_category_id,
    provider_id: booking.provider_id ?? booking.asked_provider_id,
    serviceman_id: booking.serviceman_id,
    service_address_id: booking.address ? String(booking.address.id) : null,
    booking_status: booking.booking_status,
    payment_method: booking.payment_method,
    is_paid: booking.is_paid,
    transaction_id: booking.transaction_id,
    total_booking_amount: figures.total,
    total_tax_amount: figures.tax,
    total_discount_amount: figures.discount,
    total_campaign_discount_amount: figures.campaign,
    total_coupon_discount_amount: figures.coupon,
    service_schedule: booking.service_schedule,
    service_location: booking.service_location,
    is_repeated: booking.repeat || booking.series_id ? 1 : 0,
    is_guest: booking.is_guest,
    is_customize_booking: booking.is_customize_booking,
    is_checked: booking.is_checked,
    created_at: booking.created_at,
    updated_at: booking.updated_at,
    sub_category: { id: booking.sub_category_id, name: sub?.name ?? '' },
    detail: booking.lines.map((line) => lineView(ask, booking, line)),
  };
}

/** Returns the fields that details of a booking and dates of a series have, but rows of a list don't. */
function moreFields(ask: Ask, booking: Booking) {
  const { state } = ask;
  const figures = amounts(state, booking);
  const history = (by: string) => ({
    booking_id: booking.id,
    changed_by: idFor(ask, by),
    user: userById(state, by),
  });
  // history must be spread after the entry: its changed_by has gone through idFor and replaces the
  // stored id, which could be that of a guest. additional_charge is the current total less
  // placed_total, so 120 against 100 gives 20, and it is negative if the booking has become
  // cheaper.
  return {
    status_histories: booking.status_histories.map((entry) => ({
      ...entry,
      ...history(entry.changed_by),
      updated_at: entry.created_at,
    })),
    schedule_histories: booking.schedule_histories.map((entry) => ({
      ...entry,
      ...history(entry.changed_by),
      updated_at: entry.created_at,
    })),
    booking_partial_payments: booking.partial_payments.map((payment) => ({
      ...payment,
      booking_id: booking.id,
      updated_at: payment.created_at,
    })),
    service_address: booking.address && addressView(ask, booking.address),
    extra_fee: figures.fee,
    additional_charge: rounded(figures.total - booking.placed_total),
    total_referral_discount_amount: figures.referral,
    evidence_photos: booking.evidence_photos.map(bareName),
    evidence_photos_full_path: booking.evidence_photos,
  };
}

/** Returns the dates of a series, to a serviceman only his own. */
function visibleOccurrences(ask: Ask, booking: Booking) {
  const all = occurrencesOf(ask.state, booking);
  return ask.side === 'serviceman' ? all.filter((one) => one.serviceman_id === ask.serviceman.id) : all;
}

/**
 * Has no `repeats` field of its own, so dates inside a row don't nest any further.
 */
const occurrenceView = (ask: Ask, booking: Booking) => ({
  ...rowFields(ask, booking),
  ...moreFields(ask, booking),
});

export const bookingRow = (ask: Ask, booking: Booking) => ({
  ...rowFields(ask, booking),
  repeats: visibleOccurrences(ask, booking).map((one) => occurrenceView(ask, one)),
});

/**
 * `inner` marks a booking that is shown inside another. A date shows its series and a series shows
 * its next date, so without the flag the two would call each other endlessly. With it, `booking`
 * and `nextService` are null one level down.
 */
export function bookingView(ask: Ask, booking: Booking, inner = false): Record<string, unknown> {
  const { state, side } = ask;
  // An id without an account, as a guest may have, makes `customer` null in the view.
  const customer = state.accounts.get(booking.customer_id);
  const serviceman = booking.serviceman_id === null ? undefined : state.servicemen.get(booking.serviceman_id);
  const series = booking.series_id === null ? undefined : state.bookings.get(booking.series_id);
  const figures = amounts(state, booking);
  const extras = extrasOf(state, booking);
  // The completion code is compared with the signed-in account first; the guest id counts only if
  // nobody is signed in.
  return {
    ...bookingRow(ask, booking),
    ...moreFields(ask, booking),
    pro_discount_amount: figures.pro,
    pro_benefit_type: booking.pro_benefit_type,
    customer: customer ? (side === 'customer' ? userView(customer) : contactView(customer)) : null,
    provider: customerProviderById(ask, booking.provider_id ?? booking.asked_provider_id),
    serviceman: serviceman ? servicemanView(state, serviceman) : null,
    offline_payment_id: booking.offline_payment_id,
    booking_offline_payment_method:
      state.offlineMethods.get(booking.offline_payment_id ?? '')?.method_name ?? null,
    // Providers and servicemen don't get the details of a transfer that the office hasn't found.
    booking_offline_payment:
      side === 'customer' || !booking.offline_payment_denied_note ? booking.offline_payment : null,
    offline_payment_denied_note: side === 'customer' ? booking.offline_payment_denied_note : null,
    // Only the customer gets the completion code. Others can open a booking by its number and a phone number.
    booking_otp:
      side === 'customer' && booking.customer_id === (ask.signedIn?.id ?? ask.guest)
        ? booking.booking_otp
        : null,
    extras: extras.map(extraView),
    extras_total_approved: figures.extras,
    booking: series && !inner ? bookingView(ask, series, true) : null,
    ...seriesFields(ask, booking, inner),
  };
}

/**
 * A booking that isn't a series still gets these fields, with null values and an empty history, so
 * that both kinds have them.
 */
function seriesFields(ask: Ask, booking: Booking, inner: boolean) {
  const { repeat } = booking;
  if (!repeat) {
    return {
      time: null,
      startDate: null,
      endDate: null,
      bookingType: null,
      weekNames: null,
      totalCount: null,
      completedCount: null,
      canceledCount: null,
      nextService: null,
      repeatHistory: [],
    };
  }
  // For a serviceman the counts and the next date below cover only his own dates, not the whole
  // series.
  const occurrences = visibleOccurrences(ask, booking);
  // Dates are in order of schedule, so each search finds the earliest match. An ongoing date wins
  // over an accepted one even if it is later, and a series with neither has no next date.
  const next =
    occurrences.find((one) => one.booking_status === 'ongoing') ??
    occurrences.find((one) => one.booking_status === 'accepted');
  const count = (status: string) => occurrences.filter((one) => one.booking_status === status).length;
  // `changes` is taken out so that the raw history doesn't go out with the other fields of the
  // series; it is reshaped as repeatHistory below.
  const { changes, ...shape } = repeat;
  return {
    ...shape,
    totalCount: occurrences.length,
    completedCount: count('completed'),
    canceledCount: count('canceled'),
    nextService: next && !inner ? bookingView(ask, next, true) : null,
    repeatHistory: changes.map(({ lines, ...change }) => ({
      ...change,
      booking_id: booking.id,
      booking_repeat_details_id: String(lines[0]?.id ?? ''),
      updated_at: change.created_at,
      log_details: lines.map((line) => ({
        service_id: line.service_id,
        variant_key: line.variant_key ?? '',
        service_name: line.service_name,
        repeat_details_id: String(line.id),
        quantity: line.quantity,
        service_cost: line.service_cost,
        discount_amount: line.discount_amount,
        tax_amount: line.tax_amount,
        total_cost: line.total_cost,
      })),
    })),
  };
}

/**
 * Renames `photo` and passes the other fields on unchanged. Chat messages use this view too, so a
 * change here shows in both places.
 */
export function extraView({ photo, ...extra }: Extra) {
  return { ...extra, photo_full_path: photo };
}

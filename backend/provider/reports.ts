/*
 * Builds a business's booking, transaction, overview, earning and expense reports, each with lists
 * or totals and, except for transactions, a chart. The request's date range becomes a pair of days
 * through rangeOf, and within turns that pair into a test for timestamps. The surviving rows'
 * times go to timelineOf, whose series function then sums amounts for each point of the chart. The
 * three business reports share earningsInRange, which dates earnings by the split rather than by
 * the booking.
 */
import { ok } from '../answer.ts';
import type { Ask } from '../ask.ts';
import { day, dayOf } from '../clock.ts';
import { amounts, bookingRow, paidFor } from '../records/bookings.ts';
import { rounded, sum } from '../records/money.ts';
import { movementView, newestFirst } from '../records/movements.ts';
import { contactView, providerView } from '../records/people.ts';
import { listOf } from '../request.ts';
import { Paths } from '../service.ts';
import type { Booking } from '../tables/bookings.ts';
import type { Split } from '../tables/money.ts';
import { accountView } from './account.ts';

export const providerReports = new Paths('/api/v1/provider/report');
const { post } = providerReports;

const two = (number: number) => String(number).padStart(2, '0');

/** Returns the first and last day of the requested range, both included; '' = no limit. */
function rangeOf(ask: Ask): [string, string] {
  // Days are handled as year-month-day text, so ranges can be compared as plain strings.
  const today = dayOf(ask.now);
  const [year = 0, month = 1] = today.split('-').map(Number);
  const back = (days: number) => dayOf(ask.now - days * day);
  // Weeks begin on Saturday in Bangladesh.
  const weekday = (new Date(`${today}T00:00:00Z`).getUTCDay() + 1) % 7;
  // Months count from 1 here but from 0 in Date.UTC, so day 0 of index `to` is the last day of
  // month `to`. In January, last_month passes 0, which Date.UTC carries over to 1 and 31 December
  // of the year before.
  const months = (from: number, to = from): [string, string] => {
    const last = new Date(Date.UTC(year, to, 0));
    return [
      new Date(Date.UTC(year, from - 1, 1)).toISOString().slice(0, 10),
      last.toISOString().slice(0, 10),
    ];
  };
  const custom = (name: string) => {
    // Padding turns 2024-3-5 into 2024-03-05, without which the text comparison in within would go
    // wrong. A missing or non-numeric part gives '', which leaves that end of the range open.
    const [customYear, customMonth, customDay] = ask.text(name).split('-').map(Number);
    return customYear && customMonth && customDay
      ? `${customYear}-${two(customMonth)}-${two(customDay)}`
      : '';
  };
  const range = ask.text('date_range');
  // The digit is the quarter: 2 gives months 4 to 6. Plain this_year has no digit after it and
  // falls through to the switch.
  const quarter = /^this_year_(\d)/.exec(range)?.[1];
  if (quarter) return months(Number(quarter) * 3 - 2, Number(quarter) * 3);
  switch (range) {
    case 'this_week':
      // On a Tuesday weekday is 3, so the range starts three days back, on Saturday.
      return [back(weekday), today];
    case 'last_week':
      // On that same Tuesday this gives ten to four days back, which is the Saturday to Friday
      // before.
      return [back(weekday + 7), back(weekday + 1)];
    case 'last_15_days':
      return [back(14), today];
    case 'this_month':
      return months(month);
    case 'last_month':
      return months(month - 1);
    case 'this_year':
      return [`${year}-01-01`, `${year}-12-31`];
    case 'last_year':
      return [`${year - 1}-01-01`, `${year - 1}-12-31`];
    case 'custom_date':
      return [custom('from'), custom('to')];
    // An empty or unknown range means no limit at either end.
    default:
      return ['', ''];
  }
}

const within =
  ([from, to]: [string, string]) =>
  (time: string) => {
    // The time of day is dropped before comparing, so a row from late on the last day still
    // counts.
    const date = dayOf(Date.parse(time));
    return (from === '' || date >= from) && (to === '' || date <= to);
  };

/**
 * Returns the points of a chart: days if the range is within a month, months if within a year, else years.
 */
function timelineOf([from, to]: [string, string], times: string[]) {
  const dates = times.map((time) => dayOf(Date.parse(time))).toSorted();
  // An open end takes the earliest or latest date among the rows. With no range and no rows both
  // stay '', and the chart comes out empty.
  const first = from || dates[0] || '';
  const last = to || dates.at(-1) || '';
  // The unit depends on whether both ends share a calendar month or year, not on the length of the
  // range: 30 March to 5 April is charted by month, as 3 and 4.
  const deterministic =
    first.slice(0, 7) === last.slice(0, 7)
      ? 'day'
      : first.slice(0, 4) === last.slice(0, 4)
        ? 'month'
        : 'year';
  // These are the positions of the year, month or day in the date text. For 2024-03-10 to
  // 2024-03-12 the slices 10 and 12 give a count of 3 and the timeline 10, 11, 12.
  const [start, end] = { year: [0, 4], month: [5, 7], day: [8, 10] }[deterministic] ?? [0, 4];
  const point = (time: string) => Number(dayOf(Date.parse(time)).slice(start, end));
  const count = Number(last.slice(start, end)) - Number(first.slice(start, end)) + 1;
  const timeline =
    first === '' ? [] : Array.from({ length: count }, (_, index) => Number(first.slice(start, end)) + index);
  // Rows are matched by the bare number of their day, month or year. They must therefore already
  // lie within the range, or the 10th of another month would be added to this one's. A point
  // without rows remains in the series, which keeps it as long as the timeline.
  const series = <Row extends { created_at: string }>(rows: Row[], amount: (row: Row) => number) =>
    timeline.map((one) =>
      sum(
        rows.filter((row) => point(row.created_at) === one),
        amount,
      ),
    );
  return { deterministic, timeline, series };
}

/** Returns the business's single bookings and dates of series in the chosen zones and categories. */
function filtered(ask: Ask): Booking[] {
  const { state, business } = ask;
  const fits = (name: string, id: string) => {
    // An empty list places no restriction on that field.
    const wanted = listOf(ask.body[name]);
    return wanted.length === 0 || wanted.includes(id);
  };
  // Newest first. The sort is stable, so bookings with equal times keep the reversed table order.
  return state.bookings
    .all(
      (one) =>
        one.provider_id === business.id &&
        !one.repeat &&
        fits('zone_ids', one.zone_id) &&
        fits('category_ids', one.category_id) &&
        fits('sub_category_ids', one.sub_category_id),
    )
    .toReversed()
    .toSorted((one, other) => other.created_at.localeCompare(one.created_at));
}

function options({ state, business }: Ask) {
  // Reads the business's whole set of bookings rather than the filtered one, so the choices
  // offered don't shrink once a filter is applied.
  const bookings = state.bookings.all((one) => one.provider_id === business.id);
  const named = (ids: string[]) =>
    [...new Set(ids)].flatMap((id) => {
      // One lookup serves both kinds of id. An id with no row in either table is left out of the
      // choices.
      const row = state.zones.get(id) ?? state.categories.get(id);
      return row ? [{ id, name: row.name }] : [];
    });
  return {
    zones: named(bookings.map((one) => one.zone_id)),
    categories: named(bookings.map((one) => one.category_id)),
    sub_categories: named(bookings.map((one) => one.sub_category_id)).map((sub) => ({
      ...sub,
      parent_id: state.categories.get(sub.id)?.parent_id ?? '',
    })),
  };
}

const splitOf = ({ state }: Ask, booking: Booking) =>
  state.splits.first((split) => split.booking_id === booking.id);

function splitView(split: Split | undefined, booking: Booking) {
  if (!split) {
    return {
      id: booking.id,
      booking_id: booking.id,
      booking_details_id: String(booking.lines[0]?.id ?? ''),
      service_unit_cost: 0,
      discount_by_admin: 0,
      discount_by_provider: 0,
      coupon_discount_by_admin: 0,
      coupon_discount_by_provider: 0,
      campaign_discount_by_admin: 0,
      campaign_discount_by_provider: 0,
      admin_commission: 0,
      provider_earning: 0,
      created_at: booking.created_at,
      updated_at: booking.created_at,
    };
  }
  // The booking's first line supplies booking_details_id, as text, or '' if the booking has no
  // lines. The split's provider_id and service_tax are kept out of the answer.
  const { provider_id: _, service_tax: __, ...rest } = split;
  return { ...rest, booking_details_id: String(booking.lines[0]?.id ?? ''), updated_at: split.created_at };
}

post('/booking', (ask) => {
  const { state, business } = ask;
  const range = rangeOf(ask);
  const status = ask.text('booking_status');
  // Taken before the status filter, so the counts per status stay the same whichever status is
  // chosen.
  const all = filtered(ask).filter((one) => within(range)(one.created_at));
  const rows = all.filter((one) => status === '' || status === 'all' || one.booking_status === status);
  const total = (booking: Booking) => amounts(state, booking).total;
  // The sums leave out cancelled bookings: nothing is due for them, and payments were refunded.
  const valid = rows.filter((one) => one.booking_status !== 'canceled');
  // Asking for cancelled bookings is the exception, as the total would otherwise be 0. With one
  // completed booking of 1000 and one cancelled of 400, no status gives a total of 1000; the
  // status canceled gives 400, with paid and unpaid both 0 because valid is empty.
  const counted = status === 'canceled' ? rows : valid;
  const paid = sum(valid, (booking) => paidFor(state, booking));
  const count = (wanted: string) => all.filter((one) => one.booking_status === wanted).length;
  // Uses the times of all listed rows, so with an open range a cancelled booking can lengthen the
  // timeline even where it adds nothing to the sums.
  const chart = timelineOf(
    range,
    rows.map((one) => one.created_at),
  );
  return ok({
    ...options(ask),
    bookings_count: {
      total_bookings: all.length,
      accepted: count('accepted'),
      ongoing: count('ongoing'),
      completed: count('completed'),
      canceled: count('canceled'),
    },
    booking_amount: {
      total_booking_amount: sum(counted, total),
      total_paid_booking_amount: paid,
      total_unpaid_booking_amount: rounded(sum(valid, total) - paid),
    },
    filtered_bookings: ask.page(rows, (booking) => {
      const customer = state.accounts.get(booking.customer_id);
      return {
        ...bookingRow(ask, booking),
        customer_info: customer ? contactView(customer) : null,
        provider: providerView(state, business),
      };
    }),
    chart_data: {
      booking_amount: chart.series(counted, total),
      tax_amount: chart.series(counted, (booking) => amounts(state, booking).tax),
      admin_commission: chart.series(counted, (booking) => splitOf(ask, booking)?.admin_commission ?? 0),
      timeline: chart.timeline,
    },
  });
});

post('/transaction', (ask) => {
  const { state, business } = ask;
  const inRange = within(rangeOf(ask));
  // Only debit selects the debit column; any other value besides '' and all selects credit.
  const type = ask.text('transaction_type');
  // The zone tested is the business's own, so a list without it empties the result and a list with
  // it changes nothing.
  const zones = listOf(ask.body.zone_ids);
  const rows = state.movements.all(
    (row) =>
      row.kind === 'business' &&
      row.owner === business.id &&
      inRange(row.created_at) &&
      (zones.length === 0 || zones.includes(business.zone_id)) &&
      (type === '' || type === 'all' || row[type === 'debit' ? 'debit' : 'credit'] > 0),
  );
  // Where the business itself is a party to a movement, its user_id replaces the business id
  // before the row goes to movementView.
  return ok({
    zones: options(ask).zones,
    filtered_transactions: ask.page(newestFirst(rows), (row) =>
      movementView(state, {
        ...row,
        from_user_id: row.from_user_id === business.id ? business.user_id : row.from_user_id,
        to_user_id: row.to_user_id === business.id ? business.user_id : row.to_user_id,
      }),
    ),
    account_info: accountView(business),
  });
});

/** Returns the earnings from completed bookings in the range, for the three business reports. */
function earningsInRange(ask: Ask) {
  const range = rangeOf(ask);
  const inRange = within(range);
  // Drops bookings that have no split yet or whose split falls outside the range. A booking from
  // March with a split from April therefore belongs to April. The pairs keep the order of
  // filtered, by the booking's time.
  const pairs = filtered(ask).flatMap((booking) => {
    const split = splitOf(ask, booking);
    return split && inRange(split.created_at) ? [{ booking, split }] : [];
  });
  const splits = pairs.map((pair) => pair.split);
  const chart = timelineOf(
    range,
    splits.map((split) => split.created_at),
  );
  const costs = {
    discount: sum(splits, (split) => split.discount_by_provider),
    coupon: sum(splits, (split) => split.coupon_discount_by_provider),
    campaign: sum(splits, (split) => split.campaign_discount_by_provider),
  };
  return { pairs, splits, chart, costs };
}

/** Returns the business's share of discounts. In the reports, this is its expenses; the commission isn't. */
const promoted = (split: Split) =>
  split.discount_by_provider + split.coupon_discount_by_provider + split.campaign_discount_by_provider;
/** Returns what the business has earned before its share of discounts was taken off. */
const earned = (split: Split) => split.provider_earning + promoted(split);

post('/business/overview', (ask) => {
  const { splits, chart, costs } = earningsInRange(ask);
  const yearOf = (split: Split) => Number(dayOf(Date.parse(split.created_at)).slice(0, 4));
  const years = [...new Set(splits.map(yearOf))].toSorted((one, other) => other - one);
  // The body's limit comes before the query's, then 20. The offset counts pages from 1: with a
  // limit of 2, offset 2 and the years 2025, 2024 and 2023, the slice is 2 to 4 and leaves 2023.
  // The chart and costs aren't paged.
  const size = ask.number('limit') || Number(ask.query('limit')) || 20;
  const page = Math.max(Number(ask.query('offset')) || 1, 1);
  const total = (group: Split[], key: keyof Split) => sum(group, (split) => Number(split[key]));
  return ok({
    ...options(ask),
    amounts: years.slice((page - 1) * size, page * size).map((year) => {
      const group = splits.filter((split) => yearOf(split) === year);
      return {
        service_unit_cost: total(group, 'service_unit_cost'),
        discount_by_admin: total(group, 'discount_by_admin'),
        discount_by_provider: total(group, 'discount_by_provider'),
        coupon_discount_by_admin: total(group, 'coupon_discount_by_admin'),
        coupon_discount_by_provider: total(group, 'coupon_discount_by_provider'),
        campaign_discount_by_admin: total(group, 'campaign_discount_by_admin'),
        campaign_discount_by_provider: total(group, 'campaign_discount_by_provider'),
        admin_commission: total(group, 'admin_commission'),
        provider_earning: sum(group, earned),
        service_tax: total(group, 'service_tax'),
        year,
      };
    }),
    chart_data: {
      earnings: chart.series(splits, earned),
      expenses: chart.series(splits, promoted),
      timeline: chart.timeline,
    },
    total_promotional_cost: costs,
    deterministic: chart.deterministic,
  });
});

// The three series fit together: a provider_earning of 850 with discounts of 100 borne by the
// business shows as total_earning 950, total_expense 100 and net_profit 850.
post('/business/earning', (ask) => {
  const { pairs, splits, chart } = earningsInRange(ask);
  return ok({
    ...options(ask),
    bookings: ask.page(pairs, ({ booking, split }) => ({
      ...bookingRow(ask, booking),
      booking_details_amounts: splitView(split, booking),
    })),
    chart_data: {
      net_profit: chart.series(splits, (split) => split.provider_earning),
      total_earning: chart.series(splits, earned),
      total_expense: chart.series(splits, promoted),
      timeline: chart.timeline,
    },
    deterministic: chart.deterministic,
  });
});

post('/business/expense', (ask) => {
  const { pairs, splits, chart, costs } = earningsInRange(ask);
  // The list skips bookings on which the business bore no discount. The chart can use all splits,
  // since those add 0.
  const paid = pairs.filter(({ split }) => promoted(split) > 0);
  return ok({
    ...options(ask),
    filtered_booking_amounts: ask.page(paid, ({ booking, split }) => ({
      ...splitView(split, booking),
      booking: bookingRow(ask, booking),
    })),
    chart_data: { expenses: chart.series(splits, promoted), timeline: chart.timeline },
    total_promotional_cost: {
      total_expense: rounded(costs.discount + costs.coupon + costs.campaign),
      ...costs,
    },
    deterministic: chart.deterministic,
  });
});

import { expect, test } from 'vitest';

import { pages } from '#/provider/pages';
import { sumOf } from '#/shared/money/poisha';
import { providerApp } from '#/test-app';
import { navigator } from '#/ui/navigator';

import { dayOf } from '../../../../backend/clock';
import { busyMoments, momentsOf } from './chart-points';
import { earningFigures, expenseOf, figuresOf } from './figures';
import { PvBookingReportController } from './pv-booking-report-controller';
import { PvBusinessReportController } from './pv-business-report-controller';
import { PvTransactionReportController } from './pv-transaction-report-controller';
import { partsOf, type ReportFilter } from './report-filter';

type App = Awaited<ReturnType<typeof providerApp>>;

/** Loads all pages of a list. */
async function allOf<Row>(list: {
  items: readonly Row[] | undefined;
  hasMore: boolean;
  more(): Promise<void>;
}) {
  // Pages are loaded one after another, because `hasMore` depends on the page before. Sums over
  // the first page alone would miss rows.
  while (list.hasMore) await list.more();
  return list.items ?? [];
}

/** Returns the provider's totals from the tables of the stand-in server. */
function bookedBy({ backend }: App, fits: (day: string) => boolean) {
  const owner = backend.accountOf(backend.signIn('provider'))?.id;
  const business = backend.state.businesses.first((one) => one.user_id === owner);
  // Filters by the day of `created_at`, as text, so the expected sums don't use the server's own
  // handling of date ranges.
  const splits = backend.state.splits.all(
    (split) => split.provider_id === business?.id && fits(dayOf(Date.parse(split.created_at))),
  );
  return {
    profit: sumOf(...splits.map((split) => split.provider_earning)),
    expense: sumOf(
      ...splits.flatMap((split) => [
        split.discount_by_provider,
        split.coupon_discount_by_provider,
        split.campaign_discount_by_provider,
      ]),
    ),
    tax: sumOf(...splits.map((split) => split.service_tax)),
  };
}

const year = new Date().getFullYear();

// Each case pairs a filter with a check that selects the same days in the tables. Months in `new
// Date` count from 0, so (2, 1) to (8, 30) is 1 March to 30 September. The last case ends in 1999,
// before any work, so its sums must be 0.
test.each<[string, ReportFilter, (day: string) => boolean]>([
  ['all time', {}, () => true],
  ['last year', { dateRange: 'last_year' }, (day) => day.startsWith(String(year - 1))],
  [
    'picked days',
    { dateRange: 'custom_date', from: new Date(year - 1, 2, 1), to: new Date(year - 1, 8, 30) },
    (day) => day >= `${year - 1}-03-01` && day <= `${year - 1}-09-30`,
  ],
  ['days without work', { dateRange: 'custom_date', to: new Date(1999, 0) }, () => false],
])('cards, charts and rows agree with the books: %s', async (_, filter, fits) => {
  const app = await providerApp();
  const { profit, expense, tax } = bookedBy(app, fits);
  const report = app.find(PvBusinessReportController);

  await report.apply(filter);
  const years = await allOf(report.tabs.overview.rows);
  expect(figuresOf(years)).toMatchObject({ profit, expense, tax });
  // The chart covers the whole range in one response, so its points must add up to the same
  // expense as the rows of all pages.
  expect(sumOf(...(report.tabs.overview.report?.chartData?.expenses ?? []))).toBe(expense);

  // `apply` has loaded only one tab. The others were built with the same filter, so `open` is
  // enough to load them with it.
  await report.open('earning');
  const { rows, report: earning } = report.tabs.earning;
  // Earning is the profit before the provider's discounts are taken off, hence profit plus
  // expense.
  expect(earningFigures(earning)).toEqual({ profit, expense, earning: sumOf(profit, expense) });
  const bookings = await allOf(rows);
  expect(sumOf(...bookings.map((one) => one.bookingDetailsAmounts?.providerEarning))).toBe(profit);

  await report.open('expense');
  expect(report.tabs.expense.report?.totalPromotionalCost?.totalExpense).toBe(expense);
  expect(sumOf(...(await allOf(report.tabs.expense.rows)).map(expenseOf))).toBe(expense);
});

test('a filter counts for all that shows, or for nothing yet', async () => {
  const { find, last } = await providerApp();
  const report = find(PvBookingReportController);
  // Loads the zones first, because the filter below needs a real one.
  await report.open();
  const { bookings } = report.tabs;
  const zone = report.choices.zones?.[0];
  const applied = report.apply({ zone, status: 'completed', from: new Date(2026, 2, 5) });
  // Checked before the response arrives: the old tabs object is still in place and no chip shows,
  // so the page never mixes a new filter with old rows.
  expect([report.tabs.bookings, partsOf(report.filter)]).toEqual([bookings, []]);
  await applied;
  // Three choices give two chips. `from` shows only together with the range `custom_date`, which
  // isn't set here.
  expect(partsOf(report.filter).map(({ text }) => text)).toEqual([zone?.name, 'শেষ']);
  // The day has no leading zero, so 5 March is sent as '2026-03-5'. The missing last day is sent
  // as null.
  expect(last('/report/booking')?.body).toEqual({
    booking_status: 'completed',
    date_range: 'all_time',
    from: '2026-03-5',
    to: null,
    zone_ids: [zone?.id],
  });
  // The next page must carry the same filter as the first, or the list would mix different
  // results.
  await report.tabs.bookings.rows.more();
  expect(last('/report/booking')?.body).toMatchObject({ booking_status: 'completed', zone_ids: [zone?.id] });

  // The zone comes first in `partsOf`. Its `rest` still has the key `zone`, but with the value
  // `undefined`, so `bodyOf` leaves out `zone_ids`.
  const [withoutZone] = partsOf(report.filter);
  await report.apply(withoutZone?.rest ?? {});
  expect(last('/report/booking')?.body).not.toHaveProperty('zone_ids');
});

test('who leaves the filter page while it loads keeps the report as it was', async () => {
  const { find } = await providerApp();
  const report = find(PvBookingReportController);
  navigator.to(pages.reportFilter({ report: 'booking' }));
  // Not awaited, so that the page can close while the request is still running. `apply` has
  // already noted the current page by then.
  const applied = report.apply({ status: 'completed' });
  navigator.topPage?.close();
  await applied;
  expect(report.filter).toEqual({});
});

test('the balance stays true where no row shows, and when a refresh fails', async () => {
  const { find, backend } = await providerApp();
  const report = find(PvTransactionReportController);
  // No movement is this old, so the list is empty, but the same response still brings the
  // account's totals.
  await report.apply({ dateRange: 'custom_date', to: new Date(1999, 0) });
  const { rows } = report.tabs.all;
  expect(rows.items).toEqual([]);
  const { accountInfo } = report.tabs.all.report ?? {};
  expect(accountInfo?.accountReceivable).toBeGreaterThan(0);
  // Makes the next request fail. The tab must then keep the report from its last good response.
  backend.refuseNext('/api/v1/provider/report/transaction');
  await report.open();
  expect(report.tabs.all.report?.accountInfo).toEqual(accountInfo);
});

test('points of a chart keep their values, in the order of time', () => {
  // `at` is the point in time and `place` its index in the input, so 3 comes last but keeps place
  // 0.
  expect(momentsOf([3, 1, 2], 'month')).toEqual([
    { at: 1, place: 1 },
    { at: 2, place: 2 },
    { at: 3, place: 0 },
  ]);
  const year = new Date().getFullYear();
  // The year between the two is added with place -1, as it has no value in the input.
  expect(momentsOf([year, year - 2], 'year')).toEqual([
    { at: year - 2, place: 1 },
    { at: year - 1, place: -1 },
    { at: year, place: 0 },
  ]);
  // With 0.05 as the last argument, the values 0 and 0.04 drop out and only 12.34 remains.
  expect(busyMoments([4, 2, 3], [0, 12.34, 0.04], 0.05)).toEqual([{ at: 2, place: 1, value: 12.34 }]);
});

/*
 * Shows the discounts the provider paid for: four totals, a bar chart over time, and a list by
 * booking. The totals and the chart use the report that Reported passes on, and the list uses the
 * rows of the same tab. The table and the entries both calculate the sum of a row with expenseOf,
 * so they show the same amount.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { PriceConverter } from '#/shared/money/price-converter';
import { BarChart } from '#/ui/charts/bar-chart';
import type { Column } from '#/ui/lists/table-list';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { busyMoments, namesOf } from './chart-points';
import { FigureCard } from './figure-card';
import { expenseOf } from './figures';
import { PvBusinessReportController } from './pv-business-report-controller';
import type { Expense, ExpenseReport } from './report-models';
import { Entry, ReportRows } from './report-rows';
import { Reported } from './report-screen';

/** Tab with the discounts that the provider has paid for, by booking. */
export const ExpenseTab = observer(function ExpenseTab() {
  const { expense } = find(PvBusinessReportController).tabs;
  return (
    <Reported tab={expense}>
      {(report) => (
        <>
          <Statistics {...report} />
          <BusinessReportBarChart {...report} />
          <ReportRows
            list={expense.rows}
            keyOf={({ id = '' }) => id}
            columns={columns()}
            entry={(row) => <ExpenseItem row={row} />}
          />
        </>
      )}
    </Reported>
  );
});

/**
 * Uses the totals of the report instead of adding up the rows, so the cards don't depend on how
 * much of the list is loaded.
 */
const Statistics = observer(function Statistics({ totalPromotionalCost = {} }: ExpenseReport) {
  const { totalExpense, discount, campaign, coupon } = totalPromotionalCost;
  const cards = [
    [Images.reportExpense1, totalExpense, t('total_expense')],
    [Images.reportExpense2, discount, t('normal_discount')],
    [Images.reportExpense3, campaign, t('campaign_discount')],
    [Images.reportExpense4, coupon, t('coupon_discount')],
  ] as const;
  return (
    <ul className="tablet:grid-cols-4 grid grid-cols-2 gap-3">
      {cards.map(([picture, amount, label]) => (
        <FigureCard key={label} picture={picture} figure={PriceConverter.exactly(amount)} label={label} />
      ))}
    </ul>
  );
});

/** Only amounts above this one get a bar in the chart. All others are practically 0. */
const smallestBar = 0.05;

const BusinessReportBarChart = observer(function BusinessReportBarChart({
  chartData = {},
  deterministic,
}: ExpenseReport) {
  // With expenses of 0.04, 0.05 and 12, only the last gets a bar, because an amount must be above
  // smallestBar and not equal to it. If no point is left, the whole card is hidden, title
  // included.
  const moments = busyMoments(chartData.timeline, chartData.expenses, smallestBar);
  if (moments.length === 0) return null;
  return (
    <section className="card p-4">
      <BarChart
        title={t('expense_statistics')}
        show={(amount) => PriceConverter.exactly(amount)}
        showShort={(amount) => PriceConverter.convertPrice(amount, { decimalPointCount: 0 })}
        bars={moments.map(({ at, value }) => ({ ...namesOf(at, deterministic), value }))}
      />
    </section>
  );
});

/**
 * A row without a booking still gets a title, with an empty id in it.
 */
const titleOf = ({ booking }: Expense) => t('booking_id', { id: digits(booking?.readableId ?? '') });

const columns = (): Column<Expense>[] => {
  const figure = (title: string, amountOf: (row: Expense) => number | undefined) => ({
    title,
    cell: (row: Expense) => PriceConverter.exactly(amountOf(row)),
    isFigure: true,
  });
  // The last column adds up the three discounts before it: 10, 5 and no campaign discount give 15.
  // expenseOf can be passed as it is, since a row has the same provider discount fields as a
  // split.
  return [
    { title: t('booking'), cell: titleOf, share: 1.4 },
    figure(t('normal_discount'), ({ discountByProvider }) => discountByProvider),
    figure(t('coupon_discount'), ({ couponDiscountByProvider }) => couponDiscountByProvider),
    figure(t('campaign_discount'), ({ campaignDiscountByProvider }) => campaignDiscountByProvider),
    figure(t('total_expense'), expenseOf),
  ];
};

const ExpenseItem = observer(function ExpenseItem({ row }: { row: Expense }) {
  return (
    <Entry
      title={titleOf(row)}
      sum={PriceConverter.exactly(expenseOf(row))}
      parts={[
        [t('normal_discount'), row.discountByProvider],
        [t('coupon_discount'), row.couponDiscountByProvider],
        [t('campaign_discount'), row.campaignDiscountByProvider],
      ]}
    />
  );
});

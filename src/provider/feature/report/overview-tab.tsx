/*
 * Shows the provider's result over the years: cards with totals, a line chart, and a list with a
 * row per year. The chart uses the data of the report, whereas the cards and the list are
 * calculated from the rows of the overview tab. figuresOf does this for both, with all loaded rows
 * at once for the cards and a single row for the list, so the totals and the rows follow the same
 * rules.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { PriceConverter } from '#/shared/money/price-converter';
import type { Column } from '#/ui/lists/table-list';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';
import { WholeLine } from '#/ui/whole-line';

import { FigureCard } from './figure-card';
import { figuresOf } from './figures';
import { PvBusinessReportController } from './pv-business-report-controller';
import { BusinessReportLineChart } from './report-line-chart';
import type { YearOfBusiness } from './report-models';
import { Entry, ReportRows } from './report-rows';
import { Reported } from './report-screen';

/** Tab with the profit in total and by year. */
export const OverviewTab = observer(function OverviewTab() {
  const { overview } = find(PvBusinessReportController).tabs;
  return (
    <Reported tab={overview}>
      {({ chartData, deterministic }) => (
        <>
          <Statistics />
          <BusinessReportLineChart
            timeline={chartData?.timeline}
            grain={deterministic}
            lines={[
              { name: t('earned_before_discounts'), color: 'var(--brand)', amounts: chartData?.earnings },
              { name: t('total_expense'), color: 'var(--danger)', amounts: chartData?.expenses },
            ]}
          />
          <ReportRows
            list={overview.rows}
            keyOf={({ id, year = 0 }) => id ?? year}
            columns={columns()}
            entry={(year) => <YearItem year={year} />}
          />
        </>
      )}
    </Reported>
  );
});

const Statistics = observer(function Statistics() {
  const { rows } = find(PvBusinessReportController).tabs.overview;
  // Adds up the items that the tab has. Two years with earnings of 500 and 300 and expenses of 40
  // and 10 give a profit of 750. While items is undefined, the sums run over an empty list.
  const { profit, expense, tax, normal, coupon, campaign } = figuresOf(rows.items ?? []);
  // These three kinds together make up the expense of the card in which they stand.
  const parts = [
    [t('normal_discount'), normal],
    [t('coupon_discount'), coupon],
    [t('campaign_discount'), campaign],
  ] as const;
  return (
    <ul className="tablet:grid-cols-3 grid grid-cols-2 gap-3">
      <FigureCard
        picture={Images.reportEarning1}
        figure={PriceConverter.exactly(profit)}
        label={t('net_profit')}
      />
      <FigureCard
        picture={Images.reportEarning2}
        figure={PriceConverter.exactly(tax)}
        label={t('total_tax_calculated')}
      />
      <FigureCard
        className="max-tablet:col-span-2"
        picture={Images.reportOverview2}
        figure={PriceConverter.exactly(expense)}
        label={t('total_expense')}
      >
        <dl className="large-letters:grid-cols-1 mt-3 grid grid-cols-3 gap-2">
          {parts.map(([label, amount]) => (
            <div key={label} className="flex flex-col-reverse justify-end">
              <dt className="text-hint text-small">{label}</dt>
              <dd className="@container font-medium">
                <WholeLine>{PriceConverter.exactly(amount)}</WholeLine>
              </dd>
            </div>
          ))}
        </dl>
      </FigureCard>
    </ul>
  );
});

/**
 * Earnings of 200 with an expense of 30 leave a profit of 170, shown as 85.00%. A year without
 * earnings gets 0.00%, because figuresOf avoids the division by 0, and a year with more expense
 * than earnings gets a negative rate.
 */
const rateOf = (row: YearOfBusiness) => digits(`${figuresOf([row]).rate.toFixed(2)}%`);
const nameOf = ({ year }: YearOfBusiness) => (year === undefined ? '' : digits(year));

/**
 * The calculated cells call figuresOf with their own row in an array, since it takes a list of
 * years. VAT is read straight from the row.
 */
const columns = (): Column<YearOfBusiness>[] => [
  { title: t('year'), cell: nameOf },
  {
    title: t('earned_before_discounts'),
    cell: (row) => PriceConverter.exactly(figuresOf([row]).earning),
    isFigure: true,
  },
  {
    title: t('total_expense'),
    cell: (row) => PriceConverter.exactly(figuresOf([row]).expense),
    isFigure: true,
  },
  { title: t('vat'), cell: ({ serviceTax }) => PriceConverter.exactly(serviceTax), isFigure: true },
  { title: t('net_profit_rate'), cell: rateOf, isFigure: true },
  {
    title: t('net_profit'),
    cell: (row) => PriceConverter.exactly(figuresOf([row]).profit),
    strong: true,
    isFigure: true,
  },
];

/**
 * Puts the profit in the place of the main sum and the amounts behind it in the parts. VAT is
 * listed there too, but it isn't subtracted from the profit.
 */
const YearItem = observer(function YearItem({ year }: { year: YearOfBusiness }) {
  const { earning, expense, profit, tax } = figuresOf([year]);
  return (
    <Entry
      title={`${nameOf(year)} · ${t('net_profit')}`}
      sum={PriceConverter.exactly(profit)}
      note={`${t('net_profit_rate')} ${rateOf(year)}`}
      parts={[
        [t('earned_before_discounts'), earning],
        [t('total_expense'), expense],
        [t('vat'), tax],
      ]}
    />
  );
});

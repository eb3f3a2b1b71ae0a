/*
 * Shows what a provider earned from bookings: three totals, a line chart, and a list whose rows
 * open a sheet with the calculation. The totals and the lines come from the chart data of the
 * report, while the list reads its rows from the tab. The columns, entries and sheet share small
 * helpers for the title and the split of a booking. The sheet starts from the price, adds the
 * platform's part of the discounts, subtracts commission and any additional charge, and ends at
 * the provider's income.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { AmountLine } from '#/shared/booking/amount-line';
import { sumOf } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { configuration } from '#/shared/side/side';
import type { Column } from '#/ui/lists/table-list';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';

import { FigureCard } from './figure-card';
import { earningFigures, expenseOf } from './figures';
import { PvBusinessReportController } from './pv-business-report-controller';
import { BusinessReportLineChart } from './report-line-chart';
import type { ReportedBooking } from './report-models';
import { Entry, ReportRows } from './report-rows';
import { Reported } from './report-screen';

/** Tab with the earnings from each completed booking. */
export const EarningTab = observer(function EarningTab() {
  const { earning: tab } = find(PvBusinessReportController).tabs;
  return (
    <Reported tab={tab}>
      {(report) => {
        // The three totals are sums over the chart arrays, with profit calculated as earning less
        // expense: 500 and 80 give 420. The netProfit array of the response is used only for its
        // line in the chart.
        const { earning, expense, profit } = earningFigures(report);
        const { timeline, netProfit, totalEarning, totalExpense } = report.chartData ?? {};
        const cards = [
          [Images.reportEarning1, profit, t('net_profit')],
          [Images.reportEarning2, earning, t('earned_before_discounts')],
          [Images.reportEarning3, expense, t('total_expense')],
        ] as const;
        return (
          <>
            <ul className="tablet:grid-cols-3 grid grid-cols-2 gap-3">
              {cards.map(([picture, amount, label], index) => (
                <FigureCard
                  key={label}
                  picture={picture}
                  figure={PriceConverter.exactly(amount)}
                  label={label}
                  className={index === 0 ? 'max-tablet:col-span-2' : ''}
                />
              ))}
            </ul>
            <BusinessReportLineChart
              timeline={timeline}
              grain={report.deterministic}
              lines={[
                { name: t('earned_before_discounts'), color: 'var(--brand)', amounts: totalEarning },
                { name: t('total_expense'), color: 'var(--danger)', amounts: totalExpense },
                { name: t('net_profit'), color: 'var(--accent)', amounts: netProfit },
              ]}
            />
            <ReportRows
              list={tab.rows}
              keyOf={({ id = '' }) => id}
              columns={columns()}
              entry={(booking) => <EarningItem booking={booking} />}
              onOpen={openBill}
            />
          </>
        );
      }}
    </Reported>
  );
});

const titleOf = ({ readableId = '' }: ReportedBooking) => t('booking_id', { id: digits(readableId) });
/**
 * Gives an empty split for a booking without bookingDetailsAmounts, so the callers can read its
 * fields without a check and get undefined.
 */
const splitOf = ({ bookingDetailsAmounts = {} }: ReportedBooking) => bookingDetailsAmounts;

const columns = (): Column<ReportedBooking>[] => {
  // Builds a column of amounts from a title and a function that picks the amount, which may be
  // undefined.
  const figure = (title: string, amountOf: (booking: ReportedBooking) => number | undefined) => ({
    title,
    cell: (booking: ReportedBooking) => PriceConverter.exactly(amountOf(booking)),
    isFigure: true,
  });
  return [
    { title: t('booking'), cell: titleOf, share: 1.4 },
    figure(t('booking_amount'), ({ totalBookingAmount }) => totalBookingAmount),
    figure(t('total_expense'), (booking) => expenseOf(splitOf(booking))),
    figure(t('commission'), (booking) => splitOf(booking).adminCommission),
    figure(t('vat'), ({ totalTaxAmount }) => totalTaxAmount),
    figure(t('provider_net_income'), (booking) => splitOf(booking).providerEarning),
  ];
};

const EarningItem = observer(function EarningItem({ booking }: { booking: ReportedBooking }) {
  const { adminCommission, providerEarning } = splitOf(booking);
  return (
    <Entry
      title={titleOf(booking)}
      sum={PriceConverter.exactly(providerEarning)}
      parts={[
        [t('booking_amount'), booking.totalBookingAmount],
        [t('commission'), adminCommission],
      ]}
    />
  );
});

const openBill = (booking: ReportedBooking) =>
  navigator.sheet(<Bill booking={booking} />, { title: titleOf(booking), width: 480 });

/** Calculation from the price of a booking to the provider's income. */
const Bill = observer(function Bill({ booking }: { booking: ReportedBooking }) {
  // The main rows of the sheet must add up: price plus the platform's part of the discounts, less
  // commission and additional charge, gives the provider's income. The VAT and the provider's own
  // discounts below the price are there for information and don't enter this sum.
  const split = splitOf(booking);
  const { totalBookingAmount: whole, totalTaxAmount } = booking;
  // Both may be undefined. The sum below puts 0 in their place before it changes the sign, because
  // negating undefined gives NaN.
  const { adminCommission, providerEarning } = split;
  // Discounts that the platform pays for lower the price but not the provider's income, so they
  // are added back to the price.
  const shared = sumOf(split.discountByAdmin, split.couponDiscountByAdmin, split.campaignDiscountByAdmin);
  // The server doesn't send additional charges or referral discounts, so calculate their difference.
  const charge = sumOf(whole, shared, -(adminCommission ?? 0), -(providerEarning ?? 0));
  // A positive charge is an additional charge, a negative one a discount that the split doesn't
  // contain. A price of 1000, shared discounts of 50, a commission of 100 and an income of 900
  // leave a charge of 50, which gets its own row. Without shared discounts and with an income of
  // 930, the charge is −30, so more is 30, joins the platform's part and shows under "others". If
  // a booking has both kinds, only their difference appears.
  const more = Math.max(0, -charge);
  return (
    <dl className="flex flex-col gap-2.5 px-5 pt-2 pb-6">
      <div>
        <AmountLine strong label={t('booking_amount')} amount={whole} />
        <div className="text-small ps-4">
          <AmountLine label={t('of_that_vat')} amount={totalTaxAmount} />
          <AmountLine label={t('your_discounts_are_off')} amount={expenseOf(split)} />
          <Kinds
            amounts={[
              [t('normal_discount'), split.discountByProvider],
              [t('coupon_discount'), split.couponDiscountByProvider],
              [t('campaign_discount'), split.campaignDiscountByProvider],
            ]}
          />
        </div>
      </div>
      <div>
        <AmountLine label={t('platform_part_of_discounts')} amount={sumOf(shared, more)} sign="+" />
        <Kinds
          amounts={[
            [t('normal_discount'), split.discountByAdmin],
            [t('coupon_discount'), split.couponDiscountByAdmin],
            [t('campaign_discount'), split.campaignDiscountByAdmin],
            [t('others'), more],
          ]}
        />
      </div>
      <AmountLine label={t('commission')} amount={adminCommission} sign="−" />
      {charge > 0 && (
        <AmountLine
          label={configuration().additionalChargeLabelName || t('additional_charge')}
          amount={charge}
          sign="−"
        />
      )}
      <div className="border-line border-t border-dashed pt-2.5">
        <AmountLine strong label={t('provider_net_income')} amount={providerEarning} />
      </div>
    </dl>
  );
});

/** Rows with the amount of each kind of discount, below their total. */
const Kinds = ({ amounts }: { amounts: readonly (readonly [label: string, amount?: number])[] }) => (
  <div className="text-small ps-4">
    {amounts.map(
      ([label, amount]) => Boolean(amount) && <AmountLine key={label} label={label} amount={amount} />,
    )}
  </div>
);

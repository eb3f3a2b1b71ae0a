import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { AmountLine } from '#/shared/booking/amount-line';
import { PriceConverter } from '#/shared/money/price-converter';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import type { Column } from '#/ui/table-list';
import { digits, t } from '#/ui/texts';

import { FigureCard } from './figure-card';
import { earningFigures, expenseOf } from './figures';
import { PvBusinessReportController } from './pv-business-report-controller';
import { BusinessReportLineChart } from './report-line-chart';
import type { ReportedBooking } from './report-models';
import { Entry, ReportRows } from './report-rows';
import { Reported } from './report-screen';

/** What each finished booking has brought. */
export const EarningTab = observer(function EarningTab() {
  const { earning: tab } = find(PvBusinessReportController).tabs;
  return (
    <Reported tab={tab}>
      {(report) => {
        const { earning, expense, profit } = earningFigures(report);
        const { timeline, netProfit, totalEarning, totalExpense } = report.chartData ?? {};
        const cards = [
          [Images.reportEarning1, profit, t('net_profit')],
          [Images.reportEarning2, earning, t('total_earning')],
          [Images.reportEarning3, expense, t('total_expense')],
        ] as const;
        return (
          <>
            <ul className="tablet:grid-cols-3 grid grid-cols-2 gap-3">
              {cards.map(([picture, amount, label], index) => (
                <FigureCard
                  key={label}
                  picture={picture}
                  figure={PriceConverter.inFull(amount)}
                  label={label}
                  className={index === 0 ? 'max-tablet:col-span-2' : ''}
                />
              ))}
            </ul>
            <BusinessReportLineChart
              timeline={timeline}
              grain={report.deterministic}
              lines={[
                { name: t('total_earning'), color: 'var(--brand)', amounts: totalEarning },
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
const splitOf = ({ bookingDetailsAmounts = {} }: ReportedBooking) => bookingDetailsAmounts;

const columns = (): Column<ReportedBooking>[] => {
  const figure = (title: string, amountOf: (booking: ReportedBooking) => number | undefined) => ({
    title,
    cell: (booking: ReportedBooking) => PriceConverter.inFull(amountOf(booking)),
    isFigure: true,
  });
  return [
    { title: t('booking'), cell: titleOf, share: 1.4 },
    figure(t('booking_amount'), ({ totalBookingAmount }) => totalBookingAmount),
    figure(t('discounts_by_you'), (booking) => expenseOf(splitOf(booking))),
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
      sum={PriceConverter.inFull(providerEarning)}
      parts={[
        [t('booking_amount'), booking.totalBookingAmount],
        [t('commission'), adminCommission],
      ]}
    />
  );
});

const openBill = (booking: ReportedBooking) =>
  navigator.sheet(<Bill booking={booking} />, { title: titleOf(booking), width: 480 });

/** How a booking's money was shared. */
const Bill = observer(function Bill({ booking }: { booking: ReportedBooking }) {
  const split = splitOf(booking);
  const discounts = [
    [t('total_service_discount'), booking.totalDiscountAmount, split.discountByProvider],
    [t('total_coupon_discount'), booking.totalCouponDiscountAmount, split.couponDiscountByProvider],
    [t('total_campaign_discount'), booking.totalCampaignDiscountAmount, split.campaignDiscountByProvider],
  ] as const;
  const rule = 'border-line border-t border-dashed pt-2.5';
  return (
    <dl className="flex flex-col gap-2.5 px-5 pt-2 pb-6">
      <AmountLine strong label={t('booking_amount')} amount={booking.totalBookingAmount} />
      {discounts.map(([label, whole, own]) => (
        <div key={label}>
          <AmountLine label={label} amount={whole} />
          <div className="text-small ps-4">
            <AmountLine label={t('paid_by_you')} amount={own} />
          </div>
        </div>
      ))}
      <div className={rule}>
        <AmountLine label={t('total')} amount={booking.totalBookingAmount} />
      </div>
      <AmountLine label={t('commission')} amount={split.adminCommission} />
      <AmountLine label={t('vat')} amount={booking.totalTaxAmount} />
      <div className={rule}>
        <AmountLine strong label={t('provider_net_income')} amount={split.providerEarning} />
      </div>
    </dl>
  );
});

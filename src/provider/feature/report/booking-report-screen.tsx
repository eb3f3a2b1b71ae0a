/*
 * Builds the booking report from a single tab of PvBookingReportController. Reported passes the
 * report to a function that spreads it into the widgets for counts, amounts and chart, and the
 * list below them reads its rows from the same tab. StatusMenu applies a new status to the
 * controller's filter, and as the components are observers, they render again when the observable
 * data they read changes. The helpers at the end turn a booking into texts for both the table
 * columns and the list entry.
 */
import { ChevronDown } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { CSSProperties } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { BarChart } from '#/ui/charts/bar-chart';
import { pickOption } from '#/ui/fields/select-field';
import type { Column } from '#/ui/lists/table-list';
import { behindLoader } from '#/ui/panels/behind-loader';
import { find } from '#/ui/registry';
import { statusColor } from '#/ui/status/status-chip';
import { digits, t } from '#/ui/texts';

import { busyMoments, namesOf } from './chart-points';
import { FigureCard } from './figure-card';
import { PvBookingReportController } from './pv-booking-report-controller';
import { reportedStatuses } from './report-filter';
import type { BookingReport as Report, ReportedBooking } from './report-models';
import { Entry, ReportRows } from './report-rows';
import { Reported, ReportScreen } from './report-screen';

/** Report on the number of bookings, their status, their amounts and their payments. */
export default observer(function BookingReport() {
  const { bookings } = find(PvBookingReportController).tabs;
  // The counts, amounts and chart come from the report, but the note under the counts depends on
  // the rows: it shows as soon as one of them has a bookingId.
  return (
    <ReportScreen title={t('booking_report')} kind="booking">
      <Reported tab={bookings}>
        {(report) => (
          <>
            <BookingCountWidget {...report} />
            {bookings.rows.items?.some(({ bookingId }) => bookingId) && (
              <p className="text-hint text-small -mt-1">{t('each_date_counts')}</p>
            )}
            <BookingAmountWidget {...report} />
            <BookingReportBarChart {...report} />
            <StatusMenu />
            <ReportRows
              list={bookings.rows}
              keyOf={({ id = '' }) => id}
              columns={columns()}
              entry={(booking) => <BookingReportListItem booking={booking} />}
            />
          </>
        )}
      </Reported>
    </ReportScreen>
  );
});

/**
 * The report is spread into props, so one without bookingsCount gets the default here, and a count
 * that is left out shows as 0 through the default in the map below.
 */
const BookingCountWidget = observer(function BookingCountWidget({ bookingsCount = {} }: Report) {
  const { totalBookings, ongoing, completed, canceled } = bookingsCount;
  // Each entry is a label, a count and a color. The color reaches the CSS as the --tint variable,
  // and the label is also the React key, so the labels must differ.
  const counts = [
    [t('total'), totalBookings, 'var(--accent)'],
    [t('ongoing'), ongoing, statusColor('ongoing')],
    [t('completed'), completed, statusColor('completed')],
    [t('canceled'), canceled, statusColor('canceled')],
  ] as const;
  return (
    <ul
      aria-label={t('bookings')}
      className="tablet:gap-3 large-letters:grid-cols-2 grid grid-cols-[repeat(auto-fit,minmax(4rem,1fr))] gap-2"
    >
      {counts.map(([label, count = 0, color]) => (
        <li
          key={label}
          style={{ '--tint': color } as CSSProperties}
          className="tinted flex flex-col-reverse justify-end rounded-xl px-1 py-3 text-center"
        >
          <span className="text-small">{label}</span>
          <b className="text-extra-large leading-snug">{digits(count)}</b>
        </li>
      ))}
    </ul>
  );
});

const BookingAmountWidget = observer(function BookingAmountWidget({ bookingAmount = {} }: Report) {
  // These amounts come from the report and are not added up from the rows, because the list may
  // not be loaded to its end.
  const { totalBookingAmount, totalPaidBookingAmount, totalUnpaidBookingAmount } = bookingAmount;
  return (
    <ul className="tablet:grid-cols-3 grid grid-cols-2 gap-3">
      <FigureCard
        className="max-tablet:col-span-2"
        figure={PriceConverter.exactly(totalBookingAmount)}
        label={t('booking_amount')}
      />
      <FigureCard
        figure={PriceConverter.exactly(totalUnpaidBookingAmount)}
        label={t('unpaid')}
        about={t('this_total_amount_due')}
      />
      <FigureCard
        figure={PriceConverter.exactly(totalPaidBookingAmount)}
        label={t('paid')}
        about={t('this_total_amount_settled')}
      />
    </ul>
  );
});

const BookingReportBarChart = observer(function BookingReportBarChart({ chartData = {} }: Report) {
  const { timeline, bookingAmount, taxAmount = [], adminCommission = [] } = chartData;
  // Keeps only the points with an amount above 0. A timeline of 3, 5, 9 with amounts 0, 200, 50
  // gives bars for 5 and 9, with places 1 and 2. The tax and commission arrays are in the order of
  // the response, so they must be read by place and not by the position of the bar.
  const moments = busyMoments(timeline, bookingAmount);
  if (moments.length === 0) return null;
  return (
    <section className="card p-4">
      <BarChart
        title={t('booked_over_time')}
        show={(amount) => PriceConverter.exactly(amount)}
        showShort={(amount) => PriceConverter.convertPrice(amount, { decimalPointCount: 0 })}
        bars={moments.map(({ at, place, value }) => ({
          ...namesOf(at),
          value,
          figures: [
            `${t('vat')} ${PriceConverter.exactly(taxAmount[place])}`,
            `${t('commission')} ${PriceConverter.exactly(adminCommission[place])}`,
          ].join(' · '),
        }))}
      />
    </section>
  );
});

/**
 * Heading of the list, with a filter by status. It also shows above an empty list, so that the user can
 * choose another status.
 */
const StatusMenu = observer(function StatusMenu() {
  const report = find(PvBookingReportController);
  const { status } = report.filter;
  const choose = async () => {
    const picked = await pickOption(
      [{ value: 'all', label: t('all') }, ...reportedStatuses.map((value) => ({ value, label: t(value) }))],
      { title: t('bookings'), value: status ?? 'all' },
    );
    if (!picked) return;
    // The option 'all' is not one of the reported statuses, so find returns undefined for it,
    // which is how the filter stores "no status". Choosing 'all' again then compares undefined
    // with undefined and applies nothing.
    const chosen = reportedStatuses.find((each) => each === picked.value);
    // Copies the filter so that its other fields stay and only the status changes.
    if (chosen !== status) await behindLoader(report.apply({ ...report.filter, status: chosen }));
  };
  return (
    <div className="mt-3 flex items-center justify-between gap-3">
      <h2 className="text-large font-bold">{t('bookings')}</h2>
      <button
        type="button"
        aria-haspopup="dialog"
        onClick={() => void choose()}
        className="border-line bg-card hover:bg-hover flex min-h-11 items-center gap-1.5 rounded-full border ps-4 pe-3 font-medium"
      >
        {t(status ?? 'all')}
        <ChevronDown size={18} aria-hidden className="text-hint" />
      </button>
    </div>
  );
});

/**
 * Drops a missing or empty part before joining, so a customer with only a first name gets no
 * trailing space, and a booking without customerInfo gets an empty text.
 */
const nameOf = ({ customerInfo }: ReportedBooking) =>
  [customerInfo?.firstName, customerInfo?.lastName].filter(Boolean).join(' ');
const titleOf = ({ readableId = '' }: ReportedBooking) => t('booking_id', { id: digits(readableId) });
const isPaidText = ({ isPaid }: ReportedBooking) => t(isPaid ? 'paid' : 'unpaid');
const bookedAt = ({ createdAt }: ReportedBooking) => (
  <span lang="en">{showDayAndTime(readInstant(createdAt))}</span>
);

/**
 * A function and not a constant, so that the titles are translated at each render rather than once
 * at import.
 */
const columns = (): Column<ReportedBooking>[] => [
  { title: t('booking'), cell: titleOf, share: 1.5 },
  { title: t('booking_date'), cell: bookedAt, share: 1.7 },
  { title: t('customer_role'), cell: nameOf, share: 1.4 },
  { title: t('payment'), cell: isPaidText },
  {
    title: t('booking_amount'),
    cell: ({ totalBookingAmount }) => PriceConverter.exactly(totalBookingAmount),
    strong: true,
    isFigure: true,
  },
];

/**
 * Uses the same helpers as the columns, so a change to one of them reaches both the table and the
 * entries.
 */
const BookingReportListItem = observer(function BookingReportListItem({
  booking,
}: {
  booking: ReportedBooking;
}) {
  return (
    <Entry
      title={titleOf(booking)}
      sum={PriceConverter.exactly(booking.totalBookingAmount)}
      note={
        <>
          <span className="block">{nameOf(booking)}</span>
          {t('booking_date')} {bookedAt(booking)}
        </>
      }
      sumNote={isPaidText(booking)}
    />
  );
});

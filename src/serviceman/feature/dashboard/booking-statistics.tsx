/*
 * Shows three rows of figures, for this week, month and year, each with the change from the period
 * before. The widget takes the `Load` object from the dashboard controller and hands it to
 * `Loaded`, which calls the render function with the figures. It sends no request itself: the
 * controller's `load` does that along with the jobs. A period that is missing from the answer
 * still gets its row, with zeros.
 */
import { ArrowDown, ArrowUp } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Loaded } from '#/shared/api/loaded';
import { RowSkeletons } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { digits, t, type TextKey } from '#/ui/texts';

import type { BookingData } from './dashboard-models';
import { SmDashboardController } from './sm-dashboard-controller';

/** Numbers of jobs this week, month and year, compared with the periods before. */
export const BookingStatisticsWidget = observer(function BookingStatisticsWidget() {
  // The whole `Load` is passed on instead of its value, so that `Loaded` can also show the
  // placeholder while there are no figures.
  const { bookingStatistics } = find(SmDashboardController);
  return (
    <section>
      <h2 className="text-large mb-2.5 font-bold">{t('booking_statistics')}</h2>
      <Loaded load={bookingStatistics} placeholder={<RowSkeletons withNote />}>
        {({ thisWeek, thisMonth, thisYear }) => (
          <dl className="card px-4">
            <Period name="this_week" before="from_last_week" figures={thisWeek} />
            <Period name="this_month" before="from_last_month" figures={thisMonth} />
            <Period name="this_year" before="from_last_year" figures={thisYear} />
          </dl>
        )}
      </Loaded>
    </section>
  );
});

/**
 * `before` is limited to three keys because `Period` fills a `change` value into these texts.
 * `figures` may be undefined but can't be left out, so a caller has to pass on what was read.
 */
interface PeriodProps {
  name: TextKey;
  before: 'from_last_week' | 'from_last_month' | 'from_last_year';
  figures: BookingData | undefined;
}

/**
 * The sign is written separately from the number, so `Math.abs` keeps a minus from appearing
 * twice: a change of -12 gives the down arrow and "−12%". A change of 0 counts as no loss and
 * gives the up arrow with "+0%".
 */
const Period = observer(function Period({ name, before, figures = {} }: PeriodProps) {
  const { totalBookings = 0, change = 0 } = figures;
  const isLess = change < 0;
  const Arrow = isLess ? ArrowDown : ArrowUp;
  return (
    <div className="border-line flex min-h-16 items-center gap-3 py-2.5 not-last:border-b">
      <dt className="min-w-0 flex-1">
        <span className="block font-medium">{t(name)}</span>
        <span className="text-small text-hint flex items-center gap-1.5">
          <span
            className={`tinted grid size-4.5 shrink-0 place-items-center rounded-full ${isLess ? '[--tint:var(--danger)]' : '[--tint:var(--accent)]'}`}
          >
            <Arrow size={12} aria-hidden />
          </span>
          {t(before, { change: digits(`${isLess ? '−' : '+'}${Math.abs(change)}%`) })}
        </span>
      </dt>
      <dd className="text-extra-large font-bold">{digits(totalBookings)}</dd>
    </div>
  );
});

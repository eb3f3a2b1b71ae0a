import { type IObservableValue, observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { readTimeOfDay, readWallClock } from '#/shared/time/read';
import { showDay, showTime } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { Fact } from '#/ui/lists/fact';
import { navigator } from '#/ui/navigator';
import { t, translate } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { OccurrenceRow } from './occurrence-row';
import { methodName } from './payment-method';
import type { PageOfDate } from './series-dates';
import { groupDates } from './series-log';

interface SeriesProps {
  booking: BookingDetailsContent;
  pageOf: PageOfDate;
  showDates?: (() => void) | undefined;
}

type Latest = IObservableValue<SeriesProps>;

/** Card that tells how a booking is repeated, and how many of its visits are done. */
export const SeriesFacts = observer(function SeriesFacts(series: SeriesProps) {
  const { booking, showDates = () => openSchedule(latest) } = series;
  // The sheet with the list of all visits gets its props only once, when it opens. This observable passes it
  // later changes of the booking.
  const [latest] = useState(() => observable.box(series, { deep: false }));
  useEffect(() => latest.set(series));
  const { bookingType, totalCount, completedCount, canceledCount, weekNames = [], repeats = [] } = booking;
  // Get the first and last day of the repeated booking from its visits, as visits can be moved or cancelled.
  const days = repeats
    .filter(({ bookingStatus }) => bookingStatus !== 'canceled')
    .map(({ serviceSchedule }) => serviceSchedule ?? '')
    .toSorted();
  const [first, last] = [days[0] ?? booking.startDate, days.at(-1) ?? booking.endDate].map((day) =>
    showDay(readWallClock(day)),
  );
  const time = readTimeOfDay(booking.time);
  return (
    <section className="card p-4">
      <h2 className="text-large mb-3 font-bold">{t('series')}</h2>
      <dl className="flex flex-col gap-2">
        {bookingType && <Fact name={t('how_often')}>{t(bookingType)}</Fact>}
        {weekNames.length > 0 && (
          <Fact name={t('selected_days')}>{weekNames.map((day) => translate(day)).join(', ')}</Fact>
        )}
        {bookingType !== 'custom' && time && (
          <Fact name={t('time')}>
            <span lang="en" dir="ltr">
              {showTime(time)}
            </span>
          </Fact>
        )}
        <Fact name={t('from_to')}>
          <span lang="en" dir="ltr">
            {first === last ? first : `${first} – ${last}`}
          </span>
        </Fact>
        <Fact name={t('how_many_dates')}>
          {t('dates_done', { done: completedCount ?? 0, all: totalCount ?? 0 })}
          {(canceledCount ?? 0) > 0 && `, ${t('dates_canceled', { count: canceledCount ?? 0 })}`}
        </Fact>
        <Fact name={t('payment')}>{methodName(booking.paymentMethod)}</Fact>
      </dl>
      <Button wide look="outlined" className="mt-4" onClick={showDates}>
        {t('all_dates')}
      </Button>
    </section>
  );
});

const openSchedule = (latest: Latest) =>
  navigator.sheet(<Schedule latest={latest} />, { title: t('all_dates'), width: 600 });

/** List of all visits, each with a link to its page. */
const Schedule = observer(function Schedule({ latest }: { latest: Latest }) {
  const { booking, pageOf } = latest.get();
  const { repeats = [] } = booking;
  const { upcoming } = groupDates(repeats);
  return (
    <ol className="px-5 pb-5">
      {repeats.map((date) => (
        <OccurrenceRow key={date.id} occurrence={date} to={pageOf(date, upcoming.includes(date))} />
      ))}
    </ol>
  );
});

import { observer } from 'mobx-react-lite';

import { readTimeOfDay, readWallClock } from '#/shared/time/read';
import { showDay, showTime } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { Fact } from '#/ui/fact';
import { navigator } from '#/ui/navigator';
import { digits, t, translate } from '#/ui/texts';

import type { BookingDetailsContent } from './booking-model';
import { methodName } from './payment-method';

interface SeriesProps {
  booking: BookingDetailsContent;
}

/** How a booking is repeated, and how much of it is done. */
export const SeriesFacts = observer(function SeriesFacts({ booking }: SeriesProps) {
  const {
    bookingType,
    totalCount,
    completedCount,
    canceledCount,
    weekNames = [],
    startDate,
    endDate,
  } = booking;
  const [first, last] = [startDate, endDate].map((day) => showDay(readWallClock(day)));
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
            <span dir="ltr">{showTime(time)}</span>
          </Fact>
        )}
        <Fact name={t('from_to')}>
          <span dir="ltr">{first === last ? first : `${first} – ${last}`}</span>
        </Fact>
        <Fact name={t('how_many_dates')}>
          {t('dates_done', { done: digits(completedCount ?? 0), all: digits(totalCount ?? 0) })}
          {(canceledCount ?? 0) > 0 && `, ${t('dates_canceled', { count: digits(canceledCount ?? 0) })}`}
        </Fact>
        <Fact name={t('payment')}>{methodName(booking.paymentMethod)}</Fact>
      </dl>
      <Button wide look="outlined" className="mt-4" onClick={() => openSchedule(booking)}>
        {t('all_dates')}
      </Button>
    </section>
  );
});

/** All dates and times at once. */
const openSchedule = (booking: BookingDetailsContent) =>
  navigator.sheet(<CustomRepeatBookingScheduleBottomSheet booking={booking} />, {
    title: t('all_dates'),
    width: 600,
  });

const CustomRepeatBookingScheduleBottomSheet = observer(function CustomRepeatBookingScheduleBottomSheet({
  booking: { repeats = [] },
}: SeriesProps) {
  return (
    <ol className="flex flex-col gap-2 px-4 pb-5">
      {repeats.map(({ id, serviceSchedule }) => {
        const visit = readWallClock(serviceSchedule);
        return (
          <li key={id} dir="ltr" className="bg-soft flex justify-between gap-3 rounded-lg px-4 py-3">
            <span>{showDay(visit, 'EEE, d MMM, y')}</span>
            <span className="font-medium">{showTime(visit)}</span>
          </li>
        );
      })}
    </ol>
  );
});

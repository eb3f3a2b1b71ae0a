import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { pages } from '#/provider/pages';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { news } from '#/shared/realtime/news';
import { addDays, daysBetween } from '#/shared/time/calendar';
import { onCrmClock, readCrmTime } from '#/shared/time/read';
import { Calendar } from '#/ui/calendar';
import { PageLink } from '#/ui/page-link';
import { RowSkeletons } from '#/ui/rows';
import { Screen } from '#/ui/screen';
import { statusColor } from '#/ui/status-chip';
import { t, texts } from '#/ui/texts';

import { askForBookings, type PvCrmCalendarItem } from './calendar-item';
import { WorkList } from './work-list';

/** A month of bookings, with the days around it that its six weeks show. */
class BookingMonth {
  readonly bookings = new Load<readonly PvCrmCalendarItem[]>();
  private month = onCrmClock(new Date());

  show(month: Date) {
    this.month = month;
    // Another month's bookings would say that this one has none.
    this.bookings.set(undefined);
    return this.load();
  }

  load() {
    const [year, month] = [this.month.getFullYear(), this.month.getMonth()];
    const from = addDays(new Date(year, month), -7);
    const to = addDays(new Date(year, month + 1, 0), 7);
    return this.bookings.from(() => askForBookings(from, to));
  }
}

const on = (day: Date, bookings: readonly PvCrmCalendarItem[] = []) =>
  bookings.filter(({ scheduledAt }) => {
    const start = readCrmTime(scheduledAt);
    return start && daysBetween(start, day) === 0;
  });

/** On which days the provider has bookings, and those of the day that is chosen. */
export default observer(function BookingCalendarScreen() {
  const [shown] = useState(() => new BookingMonth());
  const [day, setDay] = useState(() => onCrmClock(new Date()));
  useEffect(() => {
    void shown.load();
    return news.on('booking', () => void shown.load());
  }, [shown]);
  const { bookings } = shown;
  const { value } = bookings;
  const name = new Intl.DateTimeFormat(texts.language, { weekday: 'long', day: 'numeric', month: 'long' });

  return (
    <Screen
      cards
      width={1200}
      title={t('booking_calendar')}
      actions={
        <PageLink to={pages.crmCalendar({})} className="button button-plain">
          {t('crm_calendar')}
        </PageLink>
      }
      onRefresh={() => shown.load()}
    >
      <div className="desktop:grid-cols-[420px_1fr] grid items-start gap-4">
        <div className="card p-3">
          <Calendar
            value={day}
            onChange={setDay}
            onMonth={(month) => void shown.show(month)}
            marks={(each) => on(each, value).map(({ status }) => statusColor(status))}
          />
        </div>
        <section className="card overflow-hidden">
          <h2 className="text-large px-4 pt-3 pb-2 font-bold">{name.format(day)}</h2>
          <Loaded load={bookings} placeholder={<RowSkeletons count={2} withNote />}>
            {(all) => <WorkList items={on(day, all)} nothing={t('no_work_that_day')} />}
          </Loaded>
        </section>
      </div>
    </Screen>
  );
});

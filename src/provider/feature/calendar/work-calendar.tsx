import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { clock } from '#/platform/clock';
import type { ReadFailure } from '#/shared/api/ask';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import type { CrmCalendarItem } from '#/shared/crm/crm-models';
import { useFresh } from '#/shared/news/use-fresh';
import { addDays, daysBetween } from '#/shared/time/calendar';
import { Calendar } from '#/ui/fields/calendar';
import { RowSkeletons } from '#/ui/lists/rows';
import { Screen } from '#/ui/screen';
import { Spinner } from '#/ui/status/spinner';
import { locales, t, texts } from '#/ui/texts';

import { WorkList } from './work-list';

type Items = readonly CrmCalendarItem[];
type AskForWork = (from: Date, to: Date) => Promise<Items | ReadFailure>;

/** The work of a month, and of the days before and after it that the calendar shows. */
class WorkMonth {
  readonly items = new Load<Items>();
  private first = firstOf(clock.now);

  constructor(private readonly ask: AskForWork) {}

  show(month: Date) {
    this.first = firstOf(month);
    // Clear the work of the old month, or the new month would look free until its own work is loaded.
    this.items.set(undefined);
    return this.load();
  }

  load() {
    const { first } = this;
    return this.items.from(() => this.ask(addDays(first, -7), addDays(first, 41)));
  }
}

const firstOf = (month: Date) => new Date(month.getFullYear(), month.getMonth());

const on = (day: Date, items: Items = []) =>
  items.filter(({ scheduledAt }) => scheduledAt && daysBetween(scheduledAt, day) === 0);

interface WorkCalendarProps {
  title: string;
  actions?: ReactNode;
  /** Loads the work between two days. Later changes of this prop are ignored. */
  ask: AskForWork;
  /** Returns the color of the dot for a booking or job. */
  colorOf: (item: CrmCalendarItem) => string;
  /** Explanation of the colors. If it is given, the rows of the list are colored, too. */
  legend?: ReactNode;
}

/** Calendar with a dot for each job, and the list of jobs on the selected day. */
export const WorkCalendar = observer(function WorkCalendar({
  title,
  actions,
  ask,
  colorOf,
  legend,
}: WorkCalendarProps) {
  const [month] = useState(() => new WorkMonth(ask));
  const { today } = clock;
  const [chosen, setDay] = useState<Date>();
  const day = chosen ?? today;
  useFresh(() => month.load(), ['crm', 'booking', 'team']);
  const { value, loading } = month.items;
  const name = new Intl.DateTimeFormat(locales[texts.language], {
    weekday: 'long',
    day: 'numeric',
    month: 'long',
  });

  const show = (first: Date) => {
    const isThisMonth = firstOf(first).getTime() === firstOf(today).getTime();
    setDay(isThisMonth ? undefined : firstOf(first));
    void month.show(first);
  };
  return (
    <Screen cards width={1200} title={title} actions={actions} onRefresh={() => month.load()}>
      <div className="desktop:grid-cols-[420px_1fr] grid items-start gap-4">
        <div className="card p-3">
          {legend && (
            <div className="text-small flex min-h-8 flex-wrap items-center gap-x-5 px-2">
              {legend}
              <span className="ms-auto">{loading && <Spinner size={16} />}</span>
            </div>
          )}
          <Calendar
            value={day}
            onChange={setDay}
            onMonth={show}
            marks={(each) => on(each, value).map(colorOf)}
          />
        </div>
        <section className="card overflow-hidden">
          <h2 className="text-large px-4 pt-3 pb-2 font-bold">{name.format(day)}</h2>
          <Loaded load={month.items} placeholder={<RowSkeletons count={2} withNote />}>
            {(all) => (
              <WorkList items={on(day, all)} nothing={t('no_work_that_day')} {...(legend && { colorOf })} />
            )}
          </Loaded>
        </section>
      </div>
    </Screen>
  );
});

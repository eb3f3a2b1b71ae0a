/*
 * Shows today's work from the dashboard controller in a card with a link to the calendar. A long
 * day is cut to its most urgent entries, and a second link then leads to the rest. The heading
 * counts all entries of the day, not just those shown.
 */
import { observer } from 'mobx-react-lite';

import { notStarted, WorkList } from '#/provider/feature/calendar/work-list';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import type { CrmCalendarItem } from '#/shared/crm/crm-models';
import { RowSkeletons } from '#/ui/lists/rows';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvDashboardController } from './pv-dashboard-controller';

/**
 * Lower ranks come first: 0 for work that hasn't started, 1 for work in between, such as ongoing,
 * and 2 for completed work. Sorting is stable, so entries of equal rank keep the order in which
 * they arrived.
 */
const rankOf = ({ status = '' }: CrmCalendarItem) =>
  notStarted.includes(status) ? 0 : status === 'completed' ? 2 : 1;

/** Returns all work of a day, or the 6 most urgent entries if there are more than 10. */
export const mostUrgent = (items: readonly CrmCalendarItem[]) =>
  items.length > 10 ? items.toSorted((one, other) => rankOf(one) - rankOf(other)).slice(0, 6) : items;

export const TodaysWork = observer(function TodaysWork() {
  const { today } = find(PvDashboardController);
  // Before the work has loaded the count is 0, which gives the same general heading as a day
  // without work.
  const count = today.value?.length ?? 0;
  return (
    <section className="card overflow-hidden">
      <div className="flex min-h-11 items-center justify-between gap-3 ps-4 pe-2 pt-1.5">
        <h2 className="text-large font-bold">{count > 0 ? t('work_today', { count }) : t('todays_work')}</h2>
        <PageLink to={pages.crmCalendar({})} className="link flex min-h-11 items-center px-2">
          {t('calendar')}
        </PageLink>
      </div>
      <Loaded load={today} placeholder={<RowSkeletons count={4} withNote />}>
        {(items) => {
          // A shorter result than the input means that entries were cut, and only then does the
          // button for all work appear. With 10 entries all are shown, with 11 only 6.
          const shown = mostUrgent(items);
          return (
            <>
              <WorkList items={shown} nothing={t('no_work_today')} warns />
              {shown.length < items.length && (
                <div className="border-line border-t p-4">
                  <PageLink to={pages.crmCalendar({})} className="button button-soft w-full">
                    {t('see_all')}
                  </PageLink>
                </div>
              )}
            </>
          );
        }}
      </Loaded>
    </section>
  );
});

import { observer } from 'mobx-react-lite';

import { clock } from '#/platform/clock';
import { calendarPage } from '#/provider/feature/calendar/calendar-item';
import { WorkList } from '#/provider/feature/calendar/work-list';
import { pages } from '#/provider/pages';
import { Loaded } from '#/shared/api/loaded';
import type { CrmCalendarItem } from '#/shared/crm/crm-models';
import { JobRows } from '#/shared/job/job-rows';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { RowSkeletons } from '#/ui/rows';
import { digits, t } from '#/ui/texts';

import { PvDashboardController } from './pv-dashboard-controller';

/** What is to be done today, in its order, and what earlier days have left. */
export const TodaysWork = observer(function TodaysWork() {
  const { work } = find(PvDashboardController);
  const isOfToday = ({ scheduledAt }: CrmCalendarItem) => Number(scheduledAt) >= Number(clock.today);
  const count = work.value?.filter(isOfToday).length ?? 0;
  const leftOver = work.value?.filter((item) => !isOfToday(item)) ?? [];
  return (
    <div className="flex flex-col gap-3">
      <section className="card overflow-hidden">
        <div className="flex min-h-11 items-center justify-between gap-3 ps-4 pe-2 pt-1.5">
          <h2 className="text-large font-bold">
            {count > 0 ? t('work_today', { count }) : t('todays_work')}
          </h2>
          <PageLink to={pages.crmCalendar({})} className="link flex min-h-11 items-center px-2">
            {t('calendar')}
          </PageLink>
        </div>
        <Loaded load={work} placeholder={<RowSkeletons count={4} withNote />}>
          {(items) => <WorkList items={items.filter(isOfToday)} nothing={t('no_work_today')} />}
        </Loaded>
      </section>
      <JobRows title={t('jobs_left_over')} jobs={leftOver.map(rowOf)} />
    </div>
  );
});

const rowOf = (item: CrmCalendarItem) => ({
  id: item.id,
  due: item.scheduledAt,
  what: digits([item.title, item.customerName].filter(Boolean).join(' • ')),
  to: calendarPage(item),
});

/*
 * Connects a `FilteredList`, which asks the repository for jobs, to the general list screen. What
 * is particular to jobs is supplied here: the statuses to filter by, the table columns, a tile for
 * each entry and the links to the calendar, a job and the form for a new one. Tile and columns
 * draw the same fields of a job, so a field that changes its meaning has to be changed in both.
 */
import { BriefcaseBusiness, CalendarDays, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/provider/pages';
import { ask } from '#/shared/api/ask';
import { pageOf } from '#/shared/api/paged-list';
import { showCrmDay, showCrmTime } from '#/shared/crm/crm-clock';
import { CrmJob, jobSteps } from '#/shared/crm/crm-models';
import { CrmStatus } from '#/shared/crm/crm-status';
import { PriceConverter } from '#/shared/money/price-converter';
import { showDay } from '#/shared/time/show';
import type { Column } from '#/ui/lists/table-list';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';
import { FilteredList } from './filtered-list';
import { FilteredListScreen } from './filtered-list-screen';

/** List of the jobs for the provider's own customers, outside the marketplace. */
export default observer(function PvCrmJobsScreen({ status }: { status?: string }) {
  // React keeps the list from the first render, so typing in the search or any other re-render
  // doesn't start a new one. It also means that `status` is passed on just once: another value
  // while the screen stays mounted doesn't build another list.
  const [list] = useState(
    () => new FilteredList((query) => ask(find(PvCrmRepo).getJobs(query), pageOf(CrmJob).read), status),
  );
  // 'canceled' is added by hand because it isn't a step that a job passes through, and `JobSteps`
  // treats it apart as well.
  return (
    <FilteredListScreen
      title={t('crm_jobs')}
      actions={
        <PageLink to={pages.crmCalendar({})} label={t('crm_calendar')} className="icon-button">
          <CalendarDays size={21} />
        </PageLink>
      }
      list={list}
      search={t('crm_search_jobs')}
      statuses={[...jobSteps, 'canceled']}
      columns={columns()}
      entry={(job) => <PvCrmJobTile job={job} />}
      to={({ id = '' }) => pages.crmJob({ id })}
      icon={BriefcaseBusiness}
      nothing={t('crm_no_jobs')}
      add={{ label: t('crm_new_job'), to: pages.crmJobForm({}) }}
    />
  );
});

/**
 * A missing job number or serviceman is left out together with its markup. A missing customer
 * becomes a dash instead, because that text shares its row with the total and takes up the free
 * space before it.
 */
const PvCrmJobTile = observer(function PvCrmJobTile({ job }: { job: CrmJob }) {
  const { jobNo, title, status, customer, total, scheduledAt, servicemanName } = job;
  return (
    <>
      <div className="flex items-baseline gap-2">
        {jobNo && <span className="text-hint text-small shrink-0">{jobNo}</span>}
        <span className="min-w-0 flex-1 truncate font-medium">{title}</span>
        <CrmStatus status={status} />
      </div>
      <div className="mt-1 flex items-baseline gap-3">
        <span className="text-hint text-small min-w-0 flex-1 truncate">{customer?.name || '–'}</span>
        <b dir="ltr">{PriceConverter.exactly(total)}</b>
      </div>
      <p className="text-hint text-small flex flex-wrap items-center gap-x-3">
        <span lang="en">{showCrmTime(scheduledAt)}</span>
        {servicemanName && (
          <span className="flex min-w-0 items-center gap-1 wrap-anywhere">
            <UserRound size={14} aria-hidden className="shrink-0" />
            {servicemanName}
          </span>
        )}
      </p>
    </>
  );
});

/**
 * This is a function so that `t` runs while the screen renders and not once when the module loads.
 */
const columns = (): Column<CrmJob>[] => [
  {
    title: t('crm_job_title'),
    share: 2.6,
    cell: ({ jobNo, title }) => (
      <>
        <span className="font-medium">{title}</span>
        <span className="text-hint text-small block">{jobNo}</span>
      </>
    ),
  },
  {
    title: t('crm_customer'),
    share: 2.2,
    // With `||` an empty name becomes a dash, too, which `??` would let through as a blank cell.
    cell: ({ customer }) => <span className="line-clamp-2">{customer?.name || '–'}</span>,
  },
  {
    title: t('crm_scheduled_at'),
    share: 1.6,
    // The pattern holds only hours, minutes and the half of the day, so the second line adds the
    // time to the day above it.
    cell: ({ scheduledAt }) => (
      <>
        <span lang="en">{showCrmDay(scheduledAt)}</span>
        <span lang="en" className="text-hint text-small block">
          {showDay(scheduledAt, 'h:mm a')}
        </span>
      </>
    ),
  },
  { title: t('crm_serviceman'), share: 2, cell: ({ servicemanName }) => servicemanName || '–' },
  { title: t('crm_status'), share: 1.8, cell: ({ status }) => <CrmStatus status={status} /> },
  {
    title: t('crm_total'),
    isFigure: true,
    share: 1.6,
    // The tile uses the same formatter, so that an amount reads alike in both layouts.
    cell: ({ total }) => PriceConverter.exactly(total),
    strong: true,
  },
];

/*
 * Lists the serviceman's CRM jobs, with chips to filter them by status and a card for each job
 * that links to its page. The controller holds both the filter and the paged list. A chip calls
 * its filter method, which sets the status, empties the list and loads it again, while a refresh
 * calls load alone and so keeps the chosen status.
 */
import { BriefcaseBusiness, CalendarClock, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/serviceman/pages';
import { showCrmTime } from '#/shared/crm/crm-clock';
import { type CrmJob, jobSteps } from '#/shared/crm/crm-models';
import { CrmStatus, crmStatusLabel } from '#/shared/crm/crm-status';
import { useFresh } from '#/shared/news/use-fresh';
import { FilterChips } from '#/ui/fields/filter-chips';
import { MoreList } from '#/ui/lists/more-list';
import { PageLink } from '#/ui/page-link';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeletons, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { addressOf, SmCrmJobController } from './crm-jobs';

/** List of the serviceman's jobs without a Morvane booking. */
export default observer(function SmCrmJobsScreen() {
  // This screen makes its own controller instead of taking one from the registry, so a filter
  // chosen here doesn't narrow the list of a controller that others share. It starts without a
  // status, which means all jobs. The chip for all jobs has the value '' and is turned back into
  // undefined on a change, so that the request has no status.
  const [jobs] = useState(() => new SmCrmJobController());
  useFresh(() => jobs.load(), ['crm']);
  return (
    <Screen cards title={t('crm_my_jobs')} onRefresh={() => jobs.load()}>
      <FilterChips
        label={t('crm_status')}
        options={[
          { value: '', label: t('all') },
          ...jobSteps.map((value) => ({ value, label: crmStatusLabel(value) })),
        ]}
        value={jobs.status ?? ''}
        onChange={(status) => void jobs.filter(status || undefined)}
      />
      <MoreList
        list={jobs.list}
        columns={layout.isPhone ? 1 : 2}
        keyOf={({ id = '' }) => id}
        row={(job) => <JobCard job={job} />}
        placeholder={
          <Skeletons count={6} className="tablet:grid-cols-2 grid gap-3">
            <div className="card p-4">
              <TextSkeleton className="text-large w-2/3" />
              <TextSkeleton className="text-small w-1/3" />
              <TextSkeleton className="mt-2 w-1/2" />
              <TextSkeleton className="mt-1 w-3/5" />
            </div>
          </Skeletons>
        }
        empty={<EmptyView picture={<BriefcaseBusiness />} title={t('crm_no_jobs')} />}
      />
    </Screen>
  );
});

/**
 * The line below the title joins number and customer and leaves out an empty number together with
 * its dot. Number "A7" without a customer's name gives "A7 • –", and without a number only the
 * dash remains.
 */
const JobCard = observer(function JobCard({ job }: { job: CrmJob }) {
  const { id = '', jobNo = '', title, status, customer, scheduledAt } = job;
  // Falls back to the customer's address. If that is missing too, the line with the pin is left
  // out.
  const address = addressOf(job);
  // The time is marked as English and left to right, so its parts keep their order on a page that
  // runs from right to left.
  return (
    <article className="card card-link h-full p-4">
      <div className="flex items-start gap-3">
        <div className="min-w-0 flex-1">
          <h2 className="text-large truncate font-medium">
            <PageLink to={pages.crmJob({ id })} className="card-cover">
              {title || t('crm_job')}
            </PageLink>
          </h2>
          <p className="text-hint text-small truncate">
            {[jobNo, customer?.name || '–'].filter(Boolean).join(' • ')}
          </p>
        </div>
        <CrmStatus status={status} />
      </div>
      <p className="mt-2 flex items-center gap-2">
        <CalendarClock size={17} aria-hidden className="text-accent shrink-0" />
        <span lang="en" dir="ltr">
          {showCrmTime(scheduledAt)}
        </span>
      </p>
      {address && (
        <p className="mt-1 flex items-center gap-2">
          <MapPin size={17} aria-hidden className="text-accent shrink-0" />
          <span className="truncate">{address}</span>
        </p>
      )}
    </article>
  );
});

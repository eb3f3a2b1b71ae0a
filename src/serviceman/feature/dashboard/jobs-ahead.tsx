import { CheckCheck, MapPin, Sparkles } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { type Job, jobPage } from '#/serviceman/feature/jobs/job';
import { openWork } from '#/serviceman/feature/jobs/open-jobs';
import { pages } from '#/serviceman/pages';
import { servicesOf } from '#/shared/booking/booking-card';
import { placeOf } from '#/shared/booking/service-place';
import type { CrmJob } from '#/shared/crm/crm-models';
import { ReachButtons } from '#/shared/job/reach-buttons';
import { WorkBooking } from '#/shared/job/work-booking';
import { workNow } from '#/shared/job/work-now';
import { useFresh } from '#/shared/news/use-fresh';
import { readWallClock } from '#/shared/time/read';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Skeleton, TextSkeleton } from '#/ui/skeleton';
import { FailedView } from '#/ui/status-views';
import { t } from '#/ui/texts';

import { AheadRows } from './ahead-rows';
import { SmDashboardController } from './sm-dashboard-controller';

/** Where the serviceman has to be next, and the way there. */
export const JobsAhead = observer(function JobsAhead() {
  const controller = find(SmDashboardController);
  const { jobsAhead } = controller;
  if (controller.hasFailed) {
    return (
      // On a card: the head reaches below it.
      <div className="card flex">
        <FailedView reason={controller.reason} retry={() => void controller.load()} />
      </div>
    );
  }
  if (!jobsAhead || !controller.isKnown) return <Placeholder />;
  const [next, ...later] = jobsAhead;
  const { ahead: crmJobs = [] } = controller.crmJobs;
  if (!next && crmJobs.length === 0) {
    return (
      <section className="card p-4">
        <h2 className="text-large flex items-center gap-2.5 font-bold">
          <CheckCheck size={22} aria-hidden className="text-accent shrink-0" />
          {t('no_jobs_ahead')}
        </h2>
        <p className="text-hint mt-1">{t('no_jobs_ahead_hint')}</p>
      </section>
    );
  }
  return (
    <div className="desktop:grid-cols-2 grid items-start gap-3">
      {next && <NextJob key={next.id} job={next} />}
      <div className="flex flex-col gap-3">
        {later.length > 0 && (
          <AheadRows
            title={t('after_that')}
            all={() => openWork('accepted')}
            jobs={later.map((job) => ({
              id: job.id,
              to: jobPage(job),
              at: readWallClock(job.booking.serviceSchedule),
              what: servicesOf(job.booking),
            }))}
          />
        )}
        {crmJobs.length > 0 && <CrmJobsAhead jobs={crmJobs} />}
      </div>
    </div>
  );
});

/** What a list knows of a job shows at once; whom to call comes with its details. */
const NextJob = observer(function NextJob({ job }: { job: Job }) {
  const [work] = useState(() => new WorkBooking(job.isDate ? 'occurrence' : 'regular', job.id));
  useFresh(() => work.load(), ['booking', 'line'], work.isAbout);
  const booking = work.booking ?? job.booking;
  const { title, text } = workNow(booking);
  const { address, door } = placeOf(booking);
  const isOnItsWay = work.details.value === undefined && !work.details.failed;
  return (
    <section className="card card-link p-4">
      <p className="text-hint">{t(booking.bookingStatus === 'ongoing' ? 'job_now' : 'next_job')}</p>
      <h2 className="text-extra-large font-bold text-balance">
        <PageLink
          to={jobPage(job)}
          label={[title, servicesOf(booking)].filter(Boolean).join(': ')}
          className="card-cover"
        >
          {title}
        </PageLink>
      </h2>
      {text && <p className="text-hint">{text}</p>}
      <ul className="my-4 flex flex-col gap-2">
        <li className="flex gap-3">
          <Sparkles size={19} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
          <span className="line-clamp-2">{servicesOf(booking)}</span>
        </li>
        {(address || isOnItsWay) && (
          <li className="flex gap-3">
            <MapPin size={19} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
            {address ? (
              <span className="min-w-0 wrap-anywhere">
                <span className="line-clamp-2">{address}</span>
                {door}
              </span>
            ) : (
              <span className="flex-1">
                <TextSkeleton className="w-3/5" />
                <TextSkeleton className="w-2/5" />
              </span>
            )}
          </li>
        )}
      </ul>
      <div className="relative z-1">
        {work.booking && <ReachButtons booking={booking} />}
        {isOnItsWay && <Skeleton className="h-13 w-full rounded-[10px]" />}
      </div>
    </section>
  );
});

/** What the provider itself has asked for, beside the bookings. */
const CrmJobsAhead = observer(function CrmJobsAhead({ jobs }: { jobs: readonly CrmJob[] }) {
  return (
    <AheadRows
      title={t('crm_my_jobs')}
      all={pages.crmJobs({})}
      jobs={jobs.map(({ id = '', scheduledAt, title, customer }) => ({
        id,
        to: pages.crmJob({ id }),
        at: scheduledAt,
        what: [title || t('crm_job'), customer?.name].filter(Boolean).join(' • '),
      }))}
    />
  );
});

const Placeholder = () => (
  <div aria-busy className="desktop:grid-cols-2 grid items-start gap-3">
    <div className="card p-4">
      <TextSkeleton className="w-1/4" />
      <TextSkeleton className="text-extra-large w-3/4" />
      <TextSkeleton className="mt-4 w-1/2" />
      <TextSkeleton className="mt-2 mb-4 w-3/5" />
      <Skeleton className="h-13 w-full rounded-[10px]" />
    </div>
    <div className="card px-4 pt-1.5">
      <TextSkeleton className="text-large min-h-11 w-1/3" />
      {[1, 2, 3].map((row) => (
        <TextSkeleton key={row} className="min-h-16" />
      ))}
    </div>
  </div>
);

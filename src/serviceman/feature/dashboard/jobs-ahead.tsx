import { CheckCheck, MapPin, Sparkles } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { type Job, jobPage } from '#/serviceman/feature/jobs/job';
import { openWork } from '#/serviceman/feature/jobs/open-jobs';
import { servicesOf } from '#/shared/booking/booking-card';
import { placeOf } from '#/shared/booking/service-place';
import { nameOfDay } from '#/shared/time/name-of-day';
import { readWallClock } from '#/shared/time/read';
import { showTime } from '#/shared/time/show';
import { ReachButtons } from '#/shared/work/reach-buttons';
import { WorkBooking } from '#/shared/work/work-booking';
import { workNow } from '#/shared/work/work-now';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Skeleton, TextSkeleton } from '#/ui/skeleton';
import { FailedView } from '#/ui/status-views';
import { t } from '#/ui/texts';

import { SmDashboardController } from './sm-dashboard-controller';

/** The others are one tap away. */
const most = 3;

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
  if (!jobsAhead) return <Placeholder />;
  const [next, ...later] = jobsAhead;
  if (!next) {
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
      <NextJob key={next.id} job={next} />
      {later.length > 0 && <LaterJobs jobs={later} />}
    </div>
  );
});

/** What a list knows of a job shows at once; whom to call comes with its details. */
const NextJob = observer(function NextJob({ job }: { job: Job }) {
  const [work] = useState(() => new WorkBooking(job.isDate ? 'occurrence' : 'regular', job.id));
  useEffect(() => work.follow(), [work]);
  const booking = work.booking ?? job.booking;
  const { title, text } = workNow(booking);
  const { address } = placeOf(booking);
  const isOnItsWay = !work.booking && !work.details.failed;
  return (
    <section className="card card-link p-4">
      <p className="text-hint">{t(booking.bookingStatus === 'ongoing' ? 'job_now' : 'next_job')}</p>
      <h2 className="text-extra-large font-bold text-balance">
        <PageLink to={jobPage(job)} className="card-cover">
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
            {address ? <span className="line-clamp-2">{address}</span> : <TextSkeleton className="w-3/5" />}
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

const LaterJobs = observer(function LaterJobs({ jobs }: { jobs: readonly Job[] }) {
  return (
    <section className="card overflow-hidden">
      <div className="flex min-h-11 items-center justify-between gap-3 ps-4 pe-2 pt-1.5">
        <h2 className="text-large font-bold">{t('after_that')}</h2>
        <button type="button" onClick={() => openWork('accepted')} className="link min-h-11 px-2">
          {t('see_all')}
        </button>
      </div>
      <ul>
        {jobs.slice(0, most).map((job) => {
          const visit = readWallClock(job.booking.serviceSchedule);
          return (
            <li key={job.id} className="border-line not-last:border-b">
              <PageLink
                to={jobPage(job)}
                className="hover:bg-hover flex min-h-16 items-center gap-3 px-4 py-2.5 outline-offset-[-2px]"
              >
                <span className="w-[5.2em] shrink-0 leading-snug">
                  <b className="block first-letter:uppercase">{visit && nameOfDay(visit)}</b>
                  <span dir="ltr" className="text-small text-hint">
                    {showTime(visit)}
                  </span>
                </span>
                <span className="line-clamp-2 min-w-0 flex-1 leading-snug">{servicesOf(job.booking)}</span>
              </PageLink>
            </li>
          );
        })}
      </ul>
    </section>
  );
});

const Placeholder = () => (
  <div aria-busy className="card p-4">
    <TextSkeleton className="w-1/4" />
    <TextSkeleton className="text-extra-large w-3/4" />
    <TextSkeleton className="mt-4 w-1/2" />
    <TextSkeleton className="mt-2 mb-4 w-3/5" />
    <Skeleton className="h-13 w-full rounded-[10px]" />
  </div>
);

/*
 * Shows the job to do now or next as a large card, and the remaining ones as rows beside it. The
 * order comes from the dashboard controller's `jobsAhead`: its first entry becomes the card, the
 * rest of `ahead` and the `leftOver` jobs become two lists. A booking goes through `NextBooking`,
 * which loads details such as the phone number, and a job without a booking through `NextCrmJob`,
 * which has its data already. Both end in `NextJob`, which draws the card.
 */
import { CheckCheck, MapPin, Sparkles } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { addressOf, openWay } from '#/serviceman/feature/crm/crm-jobs';
import type { Job } from '#/serviceman/feature/jobs/job';
import { servicesOf } from '#/shared/booking/booking-card';
import { placeOf } from '#/shared/booking/service-place';
import type { CrmJob } from '#/shared/crm/crm-models';
import { ReachButtons, ReachRow } from '#/shared/job/reach-buttons';
import { WorkBooking } from '#/shared/job/work-booking';
import { startInWords, workNow } from '#/shared/job/work-now';
import { useFresh } from '#/shared/news/use-fresh';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { FailedView } from '#/ui/status/status-views';
import { t } from '#/ui/texts';

import { AheadRows } from './ahead-rows';
import { type AnyJob, isBooking, isUnderWay, pageOf, whatOf } from './any-job';
import { SmDashboardController } from './sm-dashboard-controller';

/** The serviceman's next job with the way to the customer, and the jobs after it. */
export const JobsAhead = observer(function JobsAhead() {
  const controller = find(SmDashboardController);
  const { jobsAhead } = controller;
  // The failure has to be checked before the missing jobs. `jobsAhead` is undefined in both cases,
  // and in the other order the placeholder would hide the error and its retry button. While there
  // are jobs to show, `hasFailed` stays false even if a later request fails.
  if (controller.hasFailed) {
    return (
      // The error needs a card as its background, because the page's dark header reaches behind it.
      <div className="card flex">
        <FailedView reason={controller.reason} retry={() => void controller.load()} />
      </div>
    );
  }
  if (!jobsAhead) return <Placeholder />;
  const { ahead, leftOver } = jobsAhead;
  // With an empty `ahead`, `next` is undefined and `later` is empty.
  const [next, ...later] = ahead;
  // Left-over jobs alone are enough to skip this message. The large card is then absent and only
  // the lists are drawn.
  if (!next && leftOver.length === 0) {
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
  // The key gives each booking its own `NextBooking`. Without it, React would keep the component
  // when the next job changes, and with it the `WorkBooking` of the job before.
  return (
    <div className="desktop:grid-cols-2 grid items-start gap-3">
      {next && (isBooking(next) ? <NextBooking key={next.id} job={next} /> : <NextCrmJob job={next} />)}
      <div className="flex flex-col gap-3">
        <AheadRows title={t('after_that')} jobs={later} />
        <AheadRows title={t('jobs_left_over')} jobs={leftOver} />
      </div>
    </div>
  );
});

/**
 * Shows the next booking at once, with the data from the list. The customer's phone number appears when the
 * details have loaded.
 */
const NextBooking = observer(function NextBooking({ job }: { job: Job }) {
  // The function given to `useState` runs once for each mounted card, so redrawing keeps the same
  // `WorkBooking` and its loaded details. A visit of a repeated booking has its own kind, since
  // its id is that of the visit and not of the booking.
  const [work] = useState(() => new WorkBooking(job.isDate ? 'occurrence' : 'regular', job.id));
  useFresh(() => work.load(), ['booking', 'line'], work.isAbout);
  // The list's data stands in until the details arrive, and remains if they can't be loaded.
  const booking = work.booking ?? job.booking;
  // A failure ends the waiting too. The placeholders then disappear, and without a loaded booking
  // there are no buttons either, but title, services and the link to the job's page remain.
  const isOnItsWay = work.details.value === undefined && !work.details.failed;
  const { title, text } = workNow(booking);
  return (
    <NextJob
      job={job}
      title={title}
      // `text` depends on the payment, which is unknown until the booking's details have loaded.
      text={work.booking ? text : text && isOnItsWay && <TextSkeleton className="w-3/5" />}
      what={servicesOf(booking)}
      place={placeOf(booking)}
      isOnItsWay={isOnItsWay}
    >
      {work.booking && <ReachButtons booking={booking} />}
      {isOnItsWay && <Skeleton className="h-13 w-full rounded-[10px]" />}
    </NextJob>
  );
});

/**
 * Nothing is loaded here, so `isOnItsWay` keeps its default. A job with the status `on_the_way`
 * still gets its start time as the title, while the line above says that it is the current job,
 * because `isUnderWay` covers both states. Without an address there is no button for the way.
 */
const NextCrmJob = observer(function NextCrmJob({ job }: { job: CrmJob }) {
  const address = addressOf(job);
  return (
    <NextJob
      job={job}
      title={job.status === 'ongoing' ? t('now_working') : startInWords(job.scheduledAt)}
      what={whatOf(job)}
      place={{ address }}
    >
      <ReachRow phone={job.customer?.phone} openWay={address ? () => openWay(job) : undefined} />
    </NextJob>
  );
});

/**
 * What both kinds of job have in common for the card. `job` itself serves only for the link and
 * for telling a current job from a coming one; the texts are worked out by the caller.
 */
interface NextJobProps {
  job: AnyJob;
  title: string;
  text?: ReactNode;
  what: string;
  place: { address?: string | undefined; door?: string | undefined };
  /** Whether the details are still loading. */
  isOnItsWay?: boolean;
  /** Buttons to call the customer and to find the way. */
  children: ReactNode;
}

const NextJob = observer(function NextJob(props: NextJobProps) {
  const { job, title, text, what, place, isOnItsWay = false, children } = props;
  const { address, door } = place;
  // The heading's link covers the whole card, so the buttons are raised above it with `z-1` to
  // receive their own taps. The row for the place also appears without an address while details
  // are loading, and goes away if they bring none.
  return (
    <section className="card card-link p-4">
      <p className="text-hint">{t(isUnderWay(job) ? 'job_now' : 'next_job')}</p>
      <h2 className="text-extra-large font-bold text-balance">
        <PageLink to={pageOf(job)} label={`${title}: ${what}`} className="card-cover">
          {title}
        </PageLink>
      </h2>
      {text && <p className="text-hint">{text}</p>}
      <ul className="my-4 flex flex-col gap-2">
        <li className="flex gap-3">
          <Sparkles size={19} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
          <span className="line-clamp-2">{what}</span>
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
      <div className="relative z-1">{children}</div>
    </section>
  );
});

/**
 * Uses the same two columns as the loaded page: a large card, and a list with a title and three
 * rows.
 */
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

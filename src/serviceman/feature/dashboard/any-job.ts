import { clock } from '#/platform/clock';
import { type Job, jobPage } from '#/serviceman/feature/jobs/job';
import { pages } from '#/serviceman/pages';
import { servicesOf } from '#/shared/booking/booking-card';
import { startTimeOf, isLate } from '#/shared/booking/start-time';
import type { CrmJob } from '#/shared/crm/crm-models';
import { daysBetween } from '#/shared/time/calendar';
import { readInDhaka } from '#/shared/time/read';
import { t } from '#/ui/texts';

/** A booking through Morvane, or a job that a provider does for a customer outside Morvane. */
export type AnyJob = Job | CrmJob;

export const isBooking = (job: AnyJob): job is Job => 'booking' in job;

export const pageOf = (job: AnyJob) => (isBooking(job) ? jobPage(job) : pages.crmJob({ id: job.id ?? '' }));

export const whatOf = (job: AnyJob) =>
  isBooking(job)
    ? servicesOf(job.booking)
    : [job.title || t('crm_job'), job.customer?.name].filter(Boolean).join(' • ');

export const dueTime = (job: AnyJob) => (isBooking(job) ? startTimeOf(job.booking) : job.scheduledAt);

export const isUnderWay = (job: AnyJob) =>
  isBooking(job)
    ? job.booking.bookingStatus === 'ongoing'
    : job.status === 'ongoing' || job.status === 'on_the_way';

const lastChange = (job: AnyJob) =>
  Number((isBooking(job) ? readInDhaka(job.booking.updatedAt) : job.statusLogs?.at(-1)?.createdAt) ?? 0);

/** Time in ms after which a job no longer counts as the current one, if its status hasn't changed. */
const currentJobTimeout = 12 * 3_600_000;

const isAtWork = (job: AnyJob) => isUnderWay(job) && Number(clock.now) - lastChange(job) < currentJobTimeout;

function isOfEarlierDay(job: AnyJob) {
  const due = dueTime(job);
  return due !== undefined && daysBetween(clock.today, due) < 0 && isLate(due);
}

const byDue = (one: AnyJob, other: AnyJob) =>
  Number(dueTime(one) ?? Infinity) - Number(dueTime(other) ?? Infinity) || 0;

/**
 * Puts the current job first, then the coming ones by time. Jobs left over from earlier days are returned
 * separately.
 */
export function orderJobs(jobs: readonly AnyJob[]) {
  const inOrder = jobs.toSorted(byDue);
  // If two jobs are under way, the later one is current: the serviceman has forgotten to end the other.
  const current = inOrder.findLast(isAtWork);
  const others = inOrder.filter((job) => job !== current);
  const ahead = others.filter((job) => !isOfEarlierDay(job));
  return { ahead: current ? [current, ...ahead] : ahead, leftOver: others.filter(isOfEarlierDay) };
}

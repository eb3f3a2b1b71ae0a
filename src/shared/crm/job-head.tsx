/*
 * Renders a card with a job's title, status, time and length, followed by whatever the caller
 * passes as children. `JobFact` draws the row for the time and is exported, so that further facts
 * can line up with it.
 */
import { CalendarClock, type LucideIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { digits, t } from '#/ui/texts';

import { showCrmTime } from './crm-clock';
import type { CrmJob } from './crm-models';
import { CrmStatus } from './crm-status';

interface JobHeadProps {
  job: CrmJob;
  /** More `JobFact`s about the job. */
  children?: ReactNode;
}

export const JobHead = observer(function JobHead({ job, children }: JobHeadProps) {
  const { title, status, scheduledAt, durationMinutes } = job;
  // Only an undefined duration is left out; 0 is still shown. The text brings its own separator,
  // since it directly follows the time, or the dash that stands for a missing time.
  const length = durationMinutes === undefined ? '' : ` • ${digits(durationMinutes)} ${t('crm_minutes')}`;
  return (
    <section className="card p-4">
      <div className="mb-2 flex items-start justify-between gap-3">
        <h2 className="text-large min-w-0 font-bold wrap-anywhere">{title}</h2>
        <CrmStatus status={status} />
      </div>
      <JobFact icon={CalendarClock}>
        <span lang="en">{showCrmTime(scheduledAt)}</span>
        {length}
      </JobFact>
      {children}
    </section>
  );
});

/**
 * The icon is hidden from screen readers, so the children must make sense without it.
 */
export const JobFact = ({ icon: Icon, children }: { icon: LucideIcon; children: ReactNode }) => (
  <p className="mt-1.5 flex items-start gap-2.5">
    <Icon size={18} strokeWidth={1.7} aria-hidden className="text-accent mt-0.5 shrink-0" />
    <span className="min-w-0 wrap-anywhere">{children}</span>
  </p>
);

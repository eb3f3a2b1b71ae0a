/*
 * Draws a card with a title and a row for each job, at first three at most, with a button that
 * shows the rest. The rows keep the order in which the jobs are passed in. Link, time and text
 * come from the helpers for AnyJob, so the rows needn't tell kinds of jobs apart. A job under way
 * gets no late mark.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { LateMark } from '#/shared/booking/late-mark';
import { nameOfDay } from '#/shared/time/name-of-day';
import { showTime } from '#/shared/time/show';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { type AnyJob, dueTime, isUnderWay, pageOf, whatOf } from './any-job';

/** Number of jobs that are shown at first. */
const initialCount = 3;

interface AheadRowsProps {
  title: string;
  /**
   * The soonest should come first, since only the first three show until the card is opened. Ids
   * must differ, as they are the keys of the rows.
   */
  jobs: readonly AnyJob[];
}

/** Rows of jobs with day and time. Renders nothing if there are no jobs. */
export const AheadRows = observer(function AheadRows({ title, jobs }: AheadRowsProps) {
  const [isOpen, setOpen] = useState(false);
  // This has to stay below useState: React needs the same hooks on each render, and the list may
  // be empty on one and filled on the next.
  if (jobs.length === 0) return null;
  // Of five jobs, a closed card shows slice(0, 3) and an open one slice(0, undefined), which is
  // all five. With three or fewer there is no button. Its spoken label includes the title, so that
  // the buttons of two cards can be told apart.
  const sign = isOpen ? word('see_less') : t('see_all');
  return (
    <section className="card overflow-hidden">
      <div className="flex min-h-11 items-center justify-between gap-3 ps-4 pe-2 pt-1.5">
        <h2 className="text-large font-bold">{title}</h2>
        {jobs.length > initialCount && (
          <button
            type="button"
            aria-label={`${sign}: ${title}`}
            aria-expanded={isOpen}
            onClick={() => setOpen(!isOpen)}
            className="link min-h-11 px-2"
          >
            {sign}
          </button>
        )}
      </div>
      <ul>
        {jobs.slice(0, isOpen ? undefined : initialCount).map((job) => (
          <li key={job.id} className="border-line not-last:border-b">
            <PageLink
              to={pageOf(job)}
              className="hover:bg-hover flex min-h-16 items-center gap-3 px-4 py-2.5 outline-offset-[-2px]"
            >
              <When due={dueTime(job)} />
              <span className="min-w-0 flex-1">
                <span className="line-clamp-2 leading-snug">{whatOf(job)}</span>
                {!isUnderWay(job) && <LateMark due={dueTime(job)} />}
              </span>
            </PageLink>
          </li>
        ))}
      </ul>
    </section>
  );
});

/**
 * The width is fixed, so the texts beside it line up, and it is set in em to grow with the font.
 * Without a due time the day stays empty.
 */
const When = observer(function When({ due }: { due: Date | undefined }) {
  return (
    <span className="w-[5.8em] shrink-0 leading-snug">
      <b className="block first-letter:uppercase">{due && nameOfDay(due)}</b>
      <span lang="en" dir="ltr" className="text-small text-hint">
        {showTime(due)}
      </span>
    </span>
  );
});

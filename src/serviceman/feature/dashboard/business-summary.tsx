/*
 * Draws four buttons with the number of jobs in total, ongoing, completed and canceled. The
 * figures come from the dashboard's `topCards`, and a missing one is shown as 0. Ongoing jobs open
 * in the work list, the other three cards lead to the history.
 */
import { observer } from 'mobx-react-lite';

import { openHistory, openWork } from '#/serviceman/feature/jobs/open-jobs';
import { digits, t } from '#/ui/texts';

import type { TopCards } from './dashboard-models';

/** Numbers of jobs by status. Each one opens the list of these jobs. */
export const BusinessSummerySection = observer(function BusinessSummerySection({
  figures = {},
}: {
  figures: TopCards | undefined;
}) {
  const { totalBookings = 0, ongoingBookings = 0, completedBookings = 0, canceledBookings = 0 } = figures;
  // The small functions around `openHistory` and `openWork` keep the click event from arriving as
  // their status argument. `as const` keeps each entry a tuple, so that its label stays a known
  // text key.
  const cards = [
    ['total_assigned_booking', totalBookings, () => openHistory()],
    ['ongoing_booking', ongoingBookings, () => openWork('ongoing')],
    ['total_completed_booking', completedBookings, () => openHistory('completed')],
    ['total_canceled_booking', canceledBookings, () => openHistory('canceled')],
  ] as const;
  // The label comes first in the markup, and the reversed column puts the number above it.
  return (
    <ul className="tablet:grid-cols-4 grid grid-cols-2 gap-3">
      {cards.map(([label, count, open]) => (
        <li key={label} className="flex">
          <button
            type="button"
            onClick={open}
            className="card card-link flex flex-1 flex-col-reverse justify-end p-4 text-start"
          >
            <span className="text-hint text-small">{t(label)}</span>
            <b className="text-extra-large leading-snug">{digits(count)}</b>
          </button>
        </li>
      ))}
    </ul>
  );
});

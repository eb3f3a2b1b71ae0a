import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { t } from '#/ui/texts';

import type { BookingDetailsContent, RepeatBooking } from './booking-model';
import { OccurrenceRow } from './occurrence-row';
import { groupDates } from './series-log';

/**
 * Returns the URL of the page about one visit of a repeated booking, or undefined if the page can't be opened
 * yet.
 */
export type PageOfDate = (date: RepeatBooking, isUpcoming: boolean) => string | undefined;

interface SeriesDatesProps {
  booking: BookingDetailsContent;
  pageOf: PageOfDate;
  menuOf: (date: RepeatBooking) => ReactNode;
}

/** All visits of a repeated booking, each with its menu, in three groups: current, past and upcoming. */
export const SeriesDates = observer(function SeriesDates({ booking, pageOf, menuOf }: SeriesDatesProps) {
  const { now, upcoming, over } = groupDates(booking.repeats);
  const groups = [
    ['currently_ongoing', now],
    ['already_provided', over],
    ['upcoming', upcoming],
  ] as const;
  return (
    <div className="desktop:grid-cols-3 grid grid-cols-1 items-start gap-3">
      {groups.map(
        ([title, dates]) =>
          dates.length > 0 && (
            <section key={title} className="card px-4 pt-4 pb-1">
              <h2 className="text-large font-bold">{t(title)}</h2>
              <ul>
                {dates.map((date) => (
                  <OccurrenceRow key={date.id} occurrence={date} to={pageOf(date, dates === upcoming)}>
                    {booking.bookingStatus !== 'pending' && menuOf(date)}
                  </OccurrenceRow>
                ))}
              </ul>
            </section>
          ),
      )}
    </div>
  );
});

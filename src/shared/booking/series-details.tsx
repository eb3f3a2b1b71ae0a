import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { clock } from '#/platform/clock';
import { t } from '#/ui/texts';

import { BookingInfo, type BookingInfoProps } from './booking-head';
import type { BookingDetailsContent, RepeatBooking } from './booking-model';
import { BookingSummeryWidget } from './booking-summary';
import { OccurrenceRow } from './occurrence-row';
import { BookingPhotoEvidence } from './photo-evidence';
import { BookingHelper } from './repeat-figures';
import type { PageOfDate } from './series-dates';
import { SeriesFacts } from './series-facts';
import { BookingServiceLocation } from './service-location';
import { startTimeOf } from './start-time';

interface SeriesDetailsProps extends BookingInfoProps {
  pageOf: PageOfDate;
  /**
   * Shows all visits, each with a menu of actions. If this callback is missing, a sheet with a plain list
   * opens instead.
   */
  showDates?: () => void;
  /** Cards of the people involved, such as the customer. */
  people: ReactNode;
  /** Button that changes where the job is done. */
  placeButton?: ReactNode;
}

/** Returns whether the day of this visit is over. */
const isOver = (date: RepeatBooking) => (startTimeOf(date) ?? clock.today) < clock.today;

const firstToCome = ({ repeats }: BookingDetailsContent) =>
  repeats?.find((date) => date.bookingStatus === 'accepted' && !isOver(date));

/** Overview of a repeated booking, with its next visit first. */
export const SeriesDetails = observer(function SeriesDetails({
  pageOf,
  showDates,
  people,
  placeButton,
  ...head
}: SeriesDetailsProps) {
  const { booking } = head;
  const next = BookingHelper.getNextUpcomingRepeatBooking(booking);
  // `next` can be overdue: its day is over, but it was neither finished nor cancelled. Then the first visit
  // that is still to come is shown as well.
  const coming = next && isOver(next) && firstToCome(booking);
  return (
    <div className="desktop:grid-cols-2 grid grid-cols-1 items-start gap-3">
      <div className="col-span-full">
        <BookingInfo {...head} />
      </div>
      <div className="flex flex-col gap-3">
        {next && (
          <section className="card px-4 pt-4 pb-1">
            <h2 className="text-large font-bold">
              {t(next.bookingStatus === 'ongoing' ? 'currently_ongoing' : 'next_upcoming')}
            </h2>
            <ul>
              <OccurrenceRow occurrence={next} to={pageOf(next, false)} />
              {coming && <OccurrenceRow occurrence={coming} to={pageOf(coming, false)} />}
            </ul>
          </section>
        )}
        <SeriesFacts booking={booking} pageOf={pageOf} showDates={showDates} />
        <BookingServiceLocation booking={booking} change={placeButton} />
      </div>
      <div className="flex flex-col gap-3">
        <BookingSummeryWidget booking={booking} />
        {people}
        <BookingPhotoEvidence photos={booking.evidencePhotosFullPath} />
      </div>
    </div>
  );
});

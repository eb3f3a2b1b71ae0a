/*
 * Adds up to two notes to a booking: the number of visits if there is more than one, and a warning
 * if a request still waits after its start time.
 */
import { ClockAlert, Repeat } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { BookingHelper } from '#/shared/booking/repeat-figures';
import { startTimeOf, isLate } from '#/shared/booking/start-time';
import { t } from '#/ui/texts';

/** Notes below a booking's date, such as "4 visits". */
export const DateNotes = observer(function DateNotes({ booking }: { booking: BookingDetailsContent }) {
  const visits = BookingHelper.countVisits(booking);
  const next = BookingHelper.getRepeatBookingCurrentSchedule(booking);
  // Only a pending booking gets a due time, so an accepted or finished one isn't marked as late,
  // however old it is. The check of due below covers the undefined case.
  const due = booking.bookingStatus === 'pending' ? startTimeOf(booking, next) : undefined;
  return (
    <>
      {visits > 1 && (
        <p className="mt-1 flex items-center gap-2">
          <Repeat size={17} aria-hidden className="text-accent shrink-0" />
          {t('so_many_visits', { count: visits })}
        </p>
      )}
      {due && isLate(due) && (
        <p className="text-danger mt-1 flex items-center gap-2">
          <ClockAlert size={17} aria-hidden className="shrink-0" />
          {t('request_time_has_passed')}
        </p>
      )}
    </>
  );
});

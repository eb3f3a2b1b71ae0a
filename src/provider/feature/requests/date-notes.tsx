import { ClockAlert, Repeat } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { startTimeOf, isLate } from '#/shared/booking/start-time';
import { t } from '#/ui/texts';

/**
 * Notes below the date of a booking: the number of visits in a series, or that the requested time has passed.
 */
export const DateNotes = observer(function DateNotes({ booking }: { booking: BookingDetailsContent }) {
  const { bookingStatus, repeats = [] } = booking;
  const due = bookingStatus === 'pending' ? startTimeOf(booking) : undefined;
  return (
    <>
      {repeats.length > 1 && (
        <p className="mt-1 flex items-center gap-2">
          <Repeat size={17} aria-hidden className="text-accent shrink-0" />
          {t('so_many_visits', { count: repeats.length })}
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

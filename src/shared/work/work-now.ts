/*
 * Picks a title from the booking's status, and for work that is still ahead also from the day of
 * the visit.
 */
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { visitDay } from '#/shared/booking/visit-day';
import { t } from '#/ui/texts';

/** What happens now with a booking, to those who do the job. */
export function workNow(booking: BookingDetailsContent) {
  const { bookingStatus, isRepeated } = booking;
  switch (bookingStatus) {
    case 'pending':
      return { title: t('now_answer_request') };
    case 'accepted':
      return { title: due(booking) };
    case 'ongoing':
      // A repeated booking stays ongoing between visits, so it shows when a visit is due rather
      // than that work is under way.
      return { title: isRepeated ? due(booking) : t('now_working') };
    case 'completed':
      return { title: t('now_completed') };
    case 'canceled':
      return { title: t('now_canceled') };
    case undefined:
      return { title: t('booking_details') };
  }
}

function due(booking: BookingDetailsContent) {
  const day = visitDay(booking);
  // Without a visit day there is nothing to fill `when` with.
  if (!day) return t('accepted');
  return t(day.isOver ? 'now_overdue' : 'now_due', { when: day.name });
}

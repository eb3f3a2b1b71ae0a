import type { BookingDetailsContent } from './booking-model';
import { BookingHelper } from './repeat-figures';

/** The serviceman who was sent. Nobody waits for one who stopped working before the job began. */
export function currentServiceman(booking: BookingDetailsContent) {
  const { serviceman } = booking;
  // A series is as far as the date that comes next.
  const { bookingStatus } = BookingHelper.getNextUpcomingRepeatBooking(booking) ?? booking;
  return bookingStatus === 'accepted' && serviceman?.user?.isActive === false ? undefined : serviceman;
}

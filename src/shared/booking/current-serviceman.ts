import type { BookingDetailsContent } from './booking-model';
import { BookingHelper } from './repeat-figures';

/** Returns the assigned serviceman, or undefined if he has become inactive before the job began. */
export function currentServiceman(booking: BookingDetailsContent) {
  const { serviceman } = booking;
  // For a repeated booking, use the status of its next visit.
  const { bookingStatus } = BookingHelper.getNextUpcomingRepeatBooking(booking) ?? booking;
  return bookingStatus === 'accepted' && serviceman?.user?.isActive === false ? undefined : serviceman;
}

import { pages } from '#/provider/pages';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';

/** Where all of a booking from a list stands. */
export const bookingPage = ({ id = '', isRepeated }: BookingDetailsContent) =>
  isRepeated ? pages.repeatBookingDetails({ bookingId: id }) : pages.bookingDetails({ bookingId: id });

import { pages } from '#/provider/pages';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';

/** Returns the URL of a booking's details page. */
export const bookingPage = ({ id = '', isRepeated }: BookingDetailsContent) =>
  isRepeated ? pages.repeatBookingDetails({ bookingId: id }) : pages.bookingDetails({ bookingId: id });

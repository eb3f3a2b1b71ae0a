import { pages } from '#/customer/pages';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';

/** Returns the URL of a booking's page. */
export const bookingPage = ({ id, isRepeated }: BookingDetailsContent) =>
  isRepeated ? pages.repeatBooking({ bookingId: id }) : pages.bookingDetails({ bookingId: id });

/*
 * Picks the details page that fits a booking, as repeated bookings have their own.
 */
import { pages } from '#/provider/pages';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';

export const bookingPage = ({ id = '', isRepeated }: BookingDetailsContent) =>
  isRepeated ? pages.repeatBookingDetails({ bookingId: id }) : pages.bookingDetails({ bookingId: id });

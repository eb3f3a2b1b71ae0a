/*
 * Picks the page that opens a booking, since a series has its own.
 */
import { pages } from '#/customer/pages';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';

export const bookingPage = ({ id, isRepeated }: BookingDetailsContent) =>
  isRepeated ? pages.repeatBooking({ bookingId: id }) : pages.bookingDetails({ bookingId: id });

import { configuration } from '#/provider/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';

/** Only the place of an open job can still change, and only where businesses may have customers come to them. */
export const mayChangePlace = (booking: BookingDetailsContent | undefined) =>
  configuration().serviceAtProviderPlace === true &&
  ['accepted', 'ongoing'].includes(booking?.bookingStatus ?? '');

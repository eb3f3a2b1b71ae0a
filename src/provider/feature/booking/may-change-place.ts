import { configuration } from '#/provider/api/configuration';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';

/**
 * Whether the place of a job can be changed. The job has to be open, and Morvane has to allow work at the
 * provider's place.
 */
export const mayChangePlace = (booking: BookingDetailsContent | undefined) =>
  configuration().serviceAtProviderPlace === true &&
  ['accepted', 'ongoing'].includes(booking?.bookingStatus ?? '');

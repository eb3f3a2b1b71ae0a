import type { BookingDetailsContent } from './booking-model';

/** The serviceman who was sent. Nobody waits for one who stopped working before the job began. */
export const whoWasSent = ({ serviceman, bookingStatus }: BookingDetailsContent) =>
  bookingStatus === 'accepted' && serviceman?.user?.isActive === false ? undefined : serviceman;

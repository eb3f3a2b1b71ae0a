import { useState } from 'react';

import { workBookingFor } from '#/shared/job/work-booking';

import { ProvidersBooking } from './providers-booking';

interface BookingDetailsProps {
  bookingId?: string;
  /** Id of a single visit, if the booking is a series of visits. */
  subBookingId?: string;
  fromPage?: string;
}

export default function BookingDetailsScreen({ fromPage, ...ids }: BookingDetailsProps) {
  const [work] = useState(() => workBookingFor(ids));
  return <ProvidersBooking work={work} fromPage={fromPage} />;
}

/*
 * Shows a repeated booking by creating one `WorkBooking` of kind "series", which `useState` keeps
 * across renders, and handing it to `ProvidersBooking`.
 */
import { useState } from 'react';

import { WorkBooking } from '#/shared/job/work-booking';

import { ProvidersBooking } from './providers-booking';

interface RepeatBookingProps {
  bookingId: string;
  fromPage?: string;
}

export default function RepeatBookingDetailsScreen({ bookingId, fromPage }: RepeatBookingProps) {
  const [work] = useState(() => new WorkBooking('series', bookingId));
  return <ProvidersBooking work={work} fromPage={fromPage} />;
}

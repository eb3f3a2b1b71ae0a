/*
 * Opens a repeated booking as a whole series in the customer's booking page, with the tabs for a
 * series. Without a `bookingId`, the page gets no booking to show.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { getBooking } from '#/shared/booking/get-booking';
import { ShownBooking } from '#/shared/booking/shown-booking';
import { t } from '#/ui/texts';

import { CustomersBooking } from './customers-booking';
import { seriesTabs } from './series-tabs';

interface RepeatBookingProps {
  bookingId?: string;
  fromPage?: string;
}

export default observer(function RepeatBookingDetailsScreen({ bookingId, fromPage }: RepeatBookingProps) {
  // The function form creates the `ShownBooking` once and keeps it over later renders. A new
  // `bookingId` therefore needs a newly mounted screen.
  const [shown] = useState(
    () => bookingId && new ShownBooking('series', () => getBooking('series', bookingId)),
  );
  return (
    <CustomersBooking
      title={t('repeat_booking')}
      shown={shown || undefined}
      fromPage={fromPage}
      tabs={seriesTabs()}
    />
  );
});

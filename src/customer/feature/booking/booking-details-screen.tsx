import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/customer/pages';
import { HistoryStatus } from '#/shared/booking/history-status';
import { ShownBooking } from '#/shared/booking/shown-booking';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { BookingDetailsRepo } from './booking-details-repo';
import { BookingDetailsSection } from './booking-details-section';
import { CustomersBooking } from './customers-booking';
import { seriesTabs } from './series-tabs';

interface BookingDetailsProps {
  /** A booking's id, or its number where a phone stands beside it. */
  bookingId?: string;
  /** One date of a series. */
  subBookingId?: string;
  /** The phone number that it was made with: then anybody may see it. */
  phone?: string;
  fromPage?: string;
}

const isTracked = (fromPage: string | undefined) => fromPage === 'track-booking';

function shownBooking({ bookingId, subBookingId, phone, fromPage }: BookingDetailsProps) {
  const repo = find(BookingDetailsRepo);
  if (subBookingId) return new ShownBooking('occurrence', () => repo.getSubBookingDetails(subBookingId));
  if (!bookingId) return undefined;
  return phone && isTracked(fromPage)
    ? new ShownBooking('regular', () => repo.trackBookingDetails(bookingId, phone))
    : new ShownBooking('regular', () => repo.getBookingDetails(bookingId));
}

/** One booking, or one date of a booking that is repeated. */
export default observer(function BookingDetailsScreen(props: BookingDetailsProps) {
  const [shown] = useState(() => shownBooking(props));
  const { phone, fromPage } = props;
  if (shown?.kind === 'series') {
    // Who found the series by its number finds its dates in the same way.
    const tabs = isTracked(fromPage)
      ? seriesTabs(({ readableId }) => pages.bookingDetails({ bookingId: readableId, phone, fromPage }))
      : seriesTabs();
    return <CustomersBooking title={t('repeat_booking')} shown={shown} fromPage={fromPage} tabs={tabs} />;
  }
  return (
    <CustomersBooking
      title={t('booking_details')}
      shown={shown}
      fromPage={fromPage}
      tabs={[
        {
          label: t('details'),
          view: (booking) => shown && <BookingDetailsSection shown={shown} booking={booking} />,
        },
        {
          label: t('status'),
          view: (booking) => (
            <section className="card tablet:p-6 p-4">
              <HistoryStatus booking={booking} />
            </section>
          ),
        },
      ]}
    />
  );
});

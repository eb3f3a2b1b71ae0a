import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { pages } from '#/customer/pages';
import { Loaded } from '#/shared/api/loaded';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import { HistoryStatus } from '#/shared/booking/history-status';
import { ShownBooking } from '#/shared/booking/shown-booking';
import { NoDataScreen } from '#/shared/images/no-data-screen';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { BookingActions } from './booking-actions';
import { BookingDetailsRepo } from './booking-details-repo';
import { BookingDetailsSection, BookingScreenShimmer } from './booking-details-section';
import { bookingFooter } from './booking-footer';
import { useBackToHome } from './use-back-to-home';

interface BookingDetailsProps {
  /** A booking's id, or its number where a phone stands beside it. */
  bookingId?: string;
  /** One date of a series. */
  subBookingId?: string;
  /** The phone number that it was made with: then anybody may see it. */
  phone?: string;
  fromPage?: string;
}

function shownBooking({ bookingId = '', subBookingId, phone, fromPage }: BookingDetailsProps) {
  const repo = find(BookingDetailsRepo);
  if (fromPage === 'track-booking' && phone)
    return new ShownBooking('regular', () => repo.trackBookingDetails(bookingId, phone));
  return subBookingId
    ? new ShownBooking('occurrence', () => repo.getSubBookingDetails(subBookingId))
    : new ShownBooking('regular', () => repo.getBookingDetails(bookingId));
}

/** One booking, or one date of a booking that is repeated. */
export default observer(function BookingDetailsScreen(props: BookingDetailsProps) {
  const { bookingId, subBookingId, fromPage } = props;
  const [shown] = useState(() => shownBooking(props));
  const isNamed = Boolean(bookingId ?? subBookingId);
  useEffect(() => (isNamed ? shown.follow() : undefined), [shown, isNamed]);
  useBackToHome(fromPage);
  const { booking, kind } = shown;
  return (
    <Screen
      cards
      title={t('booking_details')}
      actions={booking && !layout.isDesktop && <BookingActions booking={booking} kind={kind} />}
      footer={bookingFooter(shown)}
      {...(isNamed && { onRefresh: () => shown.load() })}
    >
      {isNamed ? (
        <Loaded load={shown.details} placeholder={<BookingScreenShimmer />}>
          {(details) => (details ? <Details shown={shown} booking={details} /> : <NoBooking />)}
        </Loaded>
      ) : (
        <NoBooking />
      )}
    </Screen>
  );
});

const NoBooking = observer(function NoBooking() {
  return (
    <NoDataScreen type="bookings" text="no_data_found">
      <Button look="outlined" onClick={() => navigator.to(pages.bookings({ isFromMenu: true }))}>
        {t('my_bookings')}
      </Button>
    </NoDataScreen>
  );
});

interface DetailsProps {
  shown: ShownBooking;
  booking: BookingDetailsContent;
}

const Details = observer(function Details({ shown, booking }: DetailsProps) {
  const [tab, setTab] = useState<'details' | 'status'>('details');
  return (
    <>
      <div className="border-line bg-card tablet:rounded-xl tablet:mx-0 tablet:mt-0 -mx-4 -mt-4 mb-4 flex flex-wrap items-center justify-between gap-x-6 border-b px-2">
        <Tabs
          label={t('booking_details')}
          tabs={[
            { value: 'details', label: t('details') },
            { value: 'status', label: t('status') },
          ]}
          value={tab}
          onChange={setTab}
          wide={!layout.isDesktop}
          className="desktop:flex-none flex-1 !border-0"
        />
        {layout.isDesktop && <BookingActions booking={booking} kind={shown.kind} />}
      </div>
      {tab === 'details' ? (
        <BookingDetailsSection shown={shown} booking={booking} />
      ) : (
        <section className="card tablet:p-6 p-4">
          <HistoryStatus booking={booking} />
        </section>
      )}
    </>
  );
});

/*
 * Shows the provider's bookings for one status and one service type, both kept in the controller
 * and not in component state, so that openRequests can pick a tab before the screen opens. A
 * choice in the tabs or the menu calls choose, which empties the list. The changed key then mounts
 * Requests anew, and its hook receives the loader again. A manual refresh uses the same loader.
 */
import { CalendarDays } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { BookingListItemShimmer } from '#/shared/booking/booking-card';
import { FilterPopUpMenuWidget } from '#/shared/booking/service-type-filter';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { MoreList } from '#/ui/lists/more-list';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { ObstacleList } from './obstacle-list';
import { PvBookingRequestController, requestTabs } from './pv-booking-request-controller';
import { RequestCard } from './request-card';

/** The provider's bookings by status. At first, the tab with pending requests is open. */
export default observer(function BookingRequestScreen() {
  const bookings = find(PvBookingRequestController);
  // The menu passes the current tab along with the new type. The tabs pass only the tab, and
  // choose then keeps the current type.
  const { tab, serviceType } = bookings;

  return (
    <Screen
      cards
      title={t('booking_requests')}
      back={false}
      subject={`${tab} ${serviceType}`}
      actions={
        <>
          <PageLink to={pages.bookingCalendar({})} label={t('booking_calendar')} className="icon-button">
            <CalendarDays size={22} aria-hidden />
          </PageLink>
          <FilterPopUpMenuWidget value={serviceType} onChange={(type) => bookings.choose(tab, type)} />
        </>
      }
      onRefresh={() => bookings.getBookingRequestList()}
    >
      <Tabs
        look="pill"
        label={t('booking_status')}
        tabs={requestTabs.map((value) => ({ value, label: t(value), count: bookings.countOf(value) }))}
        value={tab}
        onChange={(chosen) => bookings.choose(chosen)}
        className="bg-ground tablet:-mx-6 tablet:px-6 desktop:top-0 sticky top-[calc(57px+var(--safe-top))] z-4 -mx-4 -mt-4 mb-2 px-4 !py-3"
      />
      <ObstacleList className="mb-3" />
      <Requests key={`${tab} ${serviceType}`} />
    </Screen>
  );
});

/**
 * The key joins tab and type, as in "pending all", so a change of either discards this component
 * and starts its hooks afresh. This matters because choose empties the list without loading it
 * again.
 */
const Requests = observer(function Requests() {
  const bookings = find(PvBookingRequestController);
  // The loader takes no arguments: it reads tab and type from the controller at the moment it is
  // called.
  useFresh(() => bookings.getBookingRequestList(), ['booking']);
  return (
    <MoreList
      list={bookings.requests}
      columns={layout.isPhone ? 1 : 2}
      keyOf={({ id = '' }) => id}
      row={(booking) => <RequestCard booking={booking} />}
      placeholder={<BookingListItemShimmer className="tablet:grid-cols-2 grid gap-3" />}
      empty={
        <NoDataScreen
          type="bookings"
          text={bookings.tab === 'pending' ? 'no_request_waits' : 'no_booking_request_available'}
        />
      }
    />
  );
});

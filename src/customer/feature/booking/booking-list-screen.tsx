/*
 * Shows the customer's bookings, filtered by status and service type. `ServiceBookingController`
 * holds the list and both filters; this screen reads them and reports each choice back, so it
 * keeps no state of its own. Opening the screen calls `begin` with the first tab, and news about
 * bookings or a pull to refresh asks for the list again. Each row gets its link from `bookingPage`
 * and its corner menu from `BookingMenu`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { pages } from '#/customer/pages';
import { BookingItemCard, BookingListItemShimmer } from '#/shared/booking/booking-card';
import { FilterPopUpMenuWidget } from '#/shared/booking/service-type-filter';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { MoreList } from '#/ui/lists/more-list';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs/tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { BookingMenu } from './booking-menu';
import { bookingPage } from './booking-page';
import { bookingStatusTabs, ServiceBookingController } from './service-booking-controller';

interface BookingListProps {
  /** Whether the list is a page of its own instead of a tab. */
  isFromMenu?: boolean;
  /**
   * Only `completed` has an effect. Any other value, such as `ongoing`, starts the list on `all`.
   */
  initialTab?: string;
}

export default observer(function BookingListScreen({ isFromMenu = false, initialTab }: BookingListProps) {
  const bookings = find(ServiceBookingController);
  // Read during render, so that MobX notices the use and renders the screen again when the
  // controller replaces the list or the tab.
  const { bookingList, tab } = bookings;
  // Runs again if `initialTab` changes while the screen stays open, which moves the list back to
  // that first tab.
  useEffect(() => bookings.begin(initialTab === 'completed' ? 'completed' : 'all'), [bookings, initialTab]);
  // Reloads through the same method as the refresh below, so the chosen tab and service type stay
  // as they are.
  useFresh(() => bookings.getAllBookingService(), ['booking']);

  // The subject joins the tab and the service type, so it changes as soon as either filter does.
  return (
    <Screen
      cards
      title={t('my_bookings')}
      back={isFromMenu}
      subject={`${tab} ${bookings.serviceType}`}
      actions={
        <FilterPopUpMenuWidget
          value={bookings.serviceType}
          onChange={(type) => bookings.updateSelectedServiceType(type)}
        />
      }
      onRefresh={() => bookings.getAllBookingService()}
    >
      <Tabs
        look="pill"
        label={t('booking_status')}
        tabs={bookingStatusTabs.map((value) => ({ value, label: t(value) }))}
        value={tab}
        onChange={(chosen) => bookings.updateBookingStatusTabs(chosen)}
        className="bg-ground tablet:-mx-6 tablet:px-6 desktop:top-[73px] sticky top-[calc(57px+var(--safe-top))] z-4 -mx-4 -mt-4 mb-2 px-4 !py-3"
      />
      <MoreList
        list={bookingList}
        columns={layout.isPhone ? 1 : 2}
        keyOf={({ id = '' }) => id}
        row={(booking) => (
          <BookingItemCard
            booking={booking}
            to={bookingPage(booking)}
            corner={<BookingMenu booking={booking} />}
          />
        )}
        placeholder={<BookingListItemShimmer className="tablet:grid-cols-2 grid gap-3" />}
        empty={
          <NoDataScreen type="bookings" text="no_booking_request_available">
            <Button onClick={() => navigator.to(pages.services({}))}>{t('all_service')}</Button>
          </NoDataScreen>
        }
      />
    </Screen>
  );
});

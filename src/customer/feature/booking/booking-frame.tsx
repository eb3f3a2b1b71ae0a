/*
 * Turns a `ShownBooking` into a page with a title, actions, a footer and tabs. The frame follows
 * the booking while it is mounted, and `Loaded` switches between the placeholder and the content.
 * Loaded details go to `TabbedBooking`, which hands them to the view of the chosen tab. If there
 * is no booking to ask for, or the load ends without details, the same empty screen appears. The
 * actions sit in the screen's header on narrow windows and beside the tabs on desktop, so they are
 * never shown twice.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';

import { pages } from '#/customer/pages';
import { Loaded } from '#/shared/api/loaded';
import type { BookingDetailsContent } from '#/shared/booking/booking-model';
import type { ShownBooking } from '#/shared/booking/shown-booking';
import { NoDataScreen } from '#/shared/images/no-data-screen';
import { Button } from '#/ui/button';
import { useBackPress } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { BookingActions } from './booking-actions';
import { BookingScreenShimmer } from './booking-details-section';
import { bookingFooter } from './booking-footer';

export interface BookingTab {
  label: string;
  /**
   * A function instead of a ready element, so that only the chosen tab's content is built, and
   * always from the newest details.
   */
  view: (booking: BookingDetailsContent) => ReactNode;
}

interface BookingFrameProps {
  title: string;
  /** Nothing when the address names no booking. */
  shown: ShownBooking | undefined;
  fromPage: string | undefined;
  tabs: readonly BookingTab[];
}

/** The page of a booking: it loads it, follows what becomes of it, and offers what can be done with it. */
export const BookingFrame = observer(function BookingFrame({
  title,
  shown,
  fromPage,
  tabs,
}: BookingFrameProps) {
  // The result of `follow` is the effect's cleanup, so following ends when the page closes or gets
  // another `shown`. Callers should keep the same object between renders, because a new one each
  // time would restart it.
  useEffect(() => shown?.follow(), [shown]);
  // What a notification has opened leads home, whatever was open before.
  useBackPress(() => {
    if (fromPage !== 'fromNotification') return false;
    navigator.replaceAll('/');
    return true;
  });
  // This return has to stay below the hooks above, because React needs the same hooks in the same
  // order on every render.
  if (!shown) {
    return (
      <Screen cards title={title}>
        <NoBooking />
      </Screen>
    );
  }
  // `booking` can still be missing here while the details load, which is why the header's actions
  // check for it.
  const { booking, kind } = shown;
  return (
    <Screen
      cards
      title={title}
      actions={booking && !layout.isDesktop && <BookingActions booking={booking} kind={kind} />}
      footer={bookingFooter(shown)}
      onRefresh={() => shown.load()}
    >
      <Loaded load={shown.details} placeholder={<BookingScreenShimmer />}>
        {(details) =>
          details ? <TabbedBooking shown={shown} booking={details} tabs={tabs} /> : <NoBooking />
        }
      </Loaded>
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

interface TabbedProps {
  shown: ShownBooking;
  booking: BookingDetailsContent;
  tabs: readonly BookingTab[];
}

const TabbedBooking = observer(function TabbedBooking({ shown, booking, tabs }: TabbedProps) {
  // Position in `tabs`, not an id. If the list becomes shorter than the chosen position, the
  // optional call below renders nothing. Views are called as plain functions, so a view must not
  // use hooks directly: they would count as hooks of this component and change with the tab.
  const [chosen, setChosen] = useState(0);
  return (
    <>
      <div className="border-line bg-card tablet:rounded-xl tablet:mx-0 tablet:mt-0 -mx-4 -mt-4 mb-4 flex flex-wrap items-center justify-between gap-x-6 border-b px-2">
        <Tabs
          label={t('booking_details')}
          tabs={tabs.map(({ label }, value) => ({ value, label }))}
          value={chosen}
          onChange={setChosen}
          wide={!layout.isDesktop}
          className="desktop:flex-none flex-1 !border-0"
        />
        {layout.isDesktop && <BookingActions booking={booking} kind={shown.kind} />}
      </div>
      {tabs[chosen]?.view(booking)}
    </>
  );
});

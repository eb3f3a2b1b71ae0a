/*
 * Builds the common page around a booking, into which the caller puts the tabs, buttons and texts
 * that differ. The `shown` object owns the loaded data and does the loading; this component only
 * holds which tab is chosen. A refresh by the user and the hook for news both end in
 * `shown.load()`, and the page is drawn from what `shown` then holds. A missing `shown` and a load
 * that yields no booking lead to the same message with a way on.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { isOwnChange } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { InOtherRole } from '#/shared/push/in-other-role';
import { morvanePush } from '#/shared/push/push-hub';
import { useBackToHome } from '#/shared/push/way-home';
import { Announcement } from '#/ui/announcement';
import { Button } from '#/ui/button';
import { Screen } from '#/ui/screen';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';
import { t, type TextKey, translate } from '#/ui/texts';
import { layout } from '#/ui/width';

import type { BookingDetailsContent } from './booking-model';
import { extrasInWords, extraStates } from './extra-line';
import { extrasOf } from './extra-model';
import type { ShownBooking } from './shown-booking';

export interface BookingTab {
  label: string;
  /**
   * Called as a plain function while rendering, not mounted as a component, so it must not use
   * hooks directly. `showTab` takes a position in `tabs`, counted from 0, and lets one tab lead to
   * another.
   */
  view: (booking: BookingDetailsContent, showTab: (index: number) => void) => ReactNode;
}

export interface BookingFrameProps {
  title: string;
  /** Undefined if the URL names no booking. */
  shown: ShownBooking | undefined;
  /**
   * Where the user came from. The value "fromNotification" also allows the hint that the booking
   * may belong to the other role.
   */
  fromPage: string | undefined;
  /**
   * The order matters: the chosen tab is stored as a position in this list, not by its label.
   */
  tabs: readonly BookingTab[];
  /** Buttons for the booking: in the page's header on phones, beside the tabs on wide windows. */
  actions?: ReactNode;
  /** Buttons for the next step, at the bottom of the page. */
  footer?: ReactNode;
  /** Message if the booking doesn't exist (any more). */
  gone?: TextKey | undefined;
  /** Button that leads to another page if there is no booking. */
  wayOn: { label: string; onClick: () => void };
}

/** Page of a booking: loads it, reloads it after changes, and shows its tabs and buttons. */
export const BookingFrame = observer(function BookingFrame({
  title,
  shown,
  fromPage,
  tabs,
  actions,
  footer,
  gone = 'booking_not_found',
  wayOn,
}: BookingFrameProps) {
  const [chosen, setChosen] = useState(0);
  // The hooks must stay above the early return for a missing `shown`, because React needs the same
  // hooks in the same order on each render. That is why `shown` is read with `?.` here.
  useFresh(() => shown?.load(), ['booking', 'line'], shown?.isAbout);
  useBackToHome(fromPage);
  // Needs both a notification as the origin and another role. The offer to switch role then comes
  // first, and the usual button is only outlined so that it doesn't compete with it.
  const isElsewhere = fromPage === 'fromNotification' && morvanePush.otherRole;
  // Prepared once because two cases use it: no booking in the URL, and a finished load without a
  // booking.
  const nothing = (
    <NoDataScreen type="bookings" text={gone}>
      <div className="flex flex-col items-center gap-3">
        {isElsewhere && <InOtherRole />}
        <Button look={isElsewhere ? 'outlined' : 'filled'} onClick={wayOn.onClick}>
          {wayOn.label}
        </Button>
      </div>
    </NoDataScreen>
  );
  if (!shown) {
    return (
      <Screen cards title={title}>
        {nothing}
      </Screen>
    );
  }
  // Before the first load there is no booking, so `id` and `bookingStatus` are undefined and the
  // announcements below have to cope with that.
  const { id, bookingStatus } = shown.booking ?? {};
  const extras = extrasOf(shown.booking);
  // `actions` appear in just one of two places, depending on the width. In the header they show
  // even while the booking loads, as does `footer`; beside the tabs they show only once it is
  // there. If `tabs` becomes shorter than the chosen position, the `?.` leaves the content empty
  // instead of failing.
  return (
    <Screen
      cards
      title={title}
      actions={!layout.isDesktop && actions}
      footer={footer}
      subject={chosen}
      onRefresh={() => shown.load()}
    >
      {/* Screen readers announce a new status, unless the user has just changed it. */}
      <Announcement of={bookingStatus}>
        {isOwnChange(id) ? '' : `${t('booking_status')}: ${translate(bookingStatus ?? '')}`}
      </Announcement>
      <Announcement of={shown.booking && extraStates(extras)}>
        {(before) => (isOwnChange(id) ? '' : extrasInWords(extras, before))}
      </Announcement>
      <Loaded load={shown.details} placeholder={<BookingScreenShimmer />}>
        {(booking) =>
          booking ? (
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
                {layout.isDesktop && actions}
              </div>
              {tabs[chosen]?.view(booking, setChosen)}
            </>
          ) : (
            nothing
          )
        }
      </Loaded>
    </Screen>
  );
});

/**
 * Used by `Loaded` as its placeholder, so it stands in for the tab bar as well: the padding of
 * 45px at the top leaves room for it.
 */
const BookingScreenShimmer = () => (
  <Skeletons count={3} className="flex flex-col gap-3 pt-[45px]">
    <div className="card p-4">
      <TextSkeleton className="w-1/3" />
      <TextSkeleton className="text-extra-large mt-2 w-2/3" />
      <Skeleton className="mt-4 h-16 w-full rounded-lg" />
      <TextSkeleton className="mt-4 w-1/2" />
      <TextSkeleton className="mt-2 w-3/4" />
    </div>
  </Skeletons>
);

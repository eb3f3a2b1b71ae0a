/*
 * Puts the first tab together and decides when its parts load and appear. `JobsAhead` stands on
 * top and handles its own loading and errors. The figures and recent jobs below it wait until the
 * controller is settled, and then go through the `Load` of the dashboard. The statistics have a
 * `Load` of their own but stand inside the dashboard's, so they are not drawn before it has a
 * value.
 */
import { observer } from 'mobx-react-lite';

import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { Loaded } from '#/shared/api/loaded';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { useFresh } from '#/shared/news/use-fresh';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { BookingStatisticsWidget } from './booking-statistics';
import { BusinessSummerySection } from './business-summary';
import { DashboardHead } from './dashboard-head';
import { JobsAhead } from './jobs-ahead';
import { RecentActivitySection } from './recent-activity';
import { SmDashboardController } from './sm-dashboard-controller';

/** The serviceman's first tab: the next jobs, and below them figures about the work so far. */
export default observer(function DashBoardScreen() {
  const controller = find(SmDashboardController);
  // Both topics are needed, because `load` asks for bookings and for the jobs without one.
  useFresh(() => controller.load(), ['booking', 'crm']);
  useFresh(() => find(SmUserController).getUserInfo(), ['profile']);
  // Pulling to refresh also updates the header's name and counters. `count()` of the notifications
  // is the request here; the number that the header shows is `unseen`.
  const refresh = () =>
    Promise.all([
      controller.load(),
      find(SmUserController).getUserInfo(),
      find(UnseenNotifications).count(),
      find(UnreadMessages).load(),
    ]);

  // The lower part appears in two cases once things are settled. If the jobs are there,
  // `hasFailed` is false and `Loaded` may still show its placeholder or an error. If the jobs have
  // failed, it appears only when the dashboard has a value, so that two errors never stand below
  // each other.
  return (
    <Screen name={t('dashboard')} cards back={false} head={<DashboardHead />} onRefresh={refresh}>
      <div className="flex flex-col gap-6">
        <JobsAhead />
        {/* If everything has failed to load, `JobsAhead` already shows the error. */}
        {controller.isSettled && (controller.dashboard.value ?? !controller.hasFailed) && (
          <Loaded load={controller.dashboard} placeholder={<Placeholder />}>
            {({ topCards, bookings }) => (
              <>
                <BusinessSummerySection figures={topCards} />
                <div className="desktop:grid-cols-2 grid items-start gap-x-4 gap-y-6 *:!mt-0">
                  <BookingStatisticsWidget />
                  <RecentActivitySection bookings={bookings} />
                </div>
              </>
            )}
          </Loaded>
        )}
      </div>
    </Screen>
  );
});

/**
 * Four cards in the same grid as `BusinessSummerySection`, so the page keeps its shape when the
 * numbers arrive.
 */
const Placeholder = () => (
  <div aria-busy className="tablet:grid-cols-4 grid grid-cols-2 gap-3">
    {[0, 1, 2, 3].map((each) => (
      <div key={each} className="card p-4">
        <Skeleton className="my-1 h-6 w-10" />
        <TextSkeleton className="text-small w-24" />
      </div>
    ))}
  </div>
);

/*
 * Shows the dashboard from the controller's load: the cards once there is a value, an error card
 * after a failure, and a placeholder before either. Pending requests and recent activity get the
 * loaded value as a prop, while the other cards take no data from here. Pulling to refresh and the
 * retry button share one function, which also reloads data outside the dashboard, such as the
 * profile and the unread counts.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { PvCrmController } from '#/provider/feature/crm/home/pv-crm-controller';
import { PvCrmQuickActions } from '#/provider/feature/crm/home/quick-actions';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { useFresh } from '#/shared/news/use-fresh';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton, TextSkeleton } from '#/ui/status/skeleton';
import { FailedView } from '#/ui/status/status-views';
import { t } from '#/ui/texts';

import { DashboardHead } from './dashboard-head';
import { EarningsChart } from './earnings-chart';
import { FigureCards } from './figure-cards';
import { PvDashboardController } from './pv-dashboard-controller';
import { RecentActivity } from './recent-activity';
import { TodaysWork } from './todays-work';
import { WaitingRequests } from './waiting-requests';

/** First tab of the app, with pending requests, today's work, earnings and recent activity. */
export default observer(function DashboardScreen() {
  const controller = find(PvDashboardController);
  const { value, failed, reason } = controller.dashboard;
  // Runs when the screen mounts and not on later renders, because the dependency list is empty.
  // Nothing waits for the result.
  useEffect(() => {
    void morvaneSession.refreshRoles();
  }, []);
  // The earnings need their own reload here: the controller's subscription to news calls
  // getDashboardData, which loads the sections and today's work but not the earnings.
  useFresh(() => controller.getEarnings(), ['booking']);

  // All requests start together, and the promise resolves once the last one has finished. Today's
  // work has no entry of its own because getDashboardData includes it.
  const refresh = () =>
    Promise.all([
      morvaneSession.refreshRoles(),
      controller.getDashboardData(),
      controller.getEarnings(),
      find(PvCrmController).getDashboard({ silent: true }),
      find(PvUserProfileController).getProviderInfo({ reload: true }),
      find(UnseenNotifications).count(),
      find(UnreadMessages).load(),
    ]);

  // The value is tested before the failure, so the error card appears only when there is no
  // dashboard to show.
  return (
    <Screen name={t('dashboard')} cards back={false} head={<DashboardHead />} onRefresh={refresh}>
      {value ? (
        <div className="flex flex-col gap-6">
          <div className="desktop:grid-cols-2 grid items-start gap-x-4 gap-y-6">
            <WaitingRequests dashboard={value} />
            <TodaysWork />
          </div>
          <FigureCards />
          <PvCrmQuickActions withHead />
          <EarningsChart />
          <RecentActivity dashboard={value} />
        </div>
      ) : failed ? (
        // Show the error on a card, or it would be unreadable on the dark header, which extends behind it.
        <div className="card flex">
          <FailedView reason={reason} retry={() => void refresh()} />
        </div>
      ) : (
        <Placeholder />
      )}
    </Screen>
  );
});

/**
 * Imitates two cards with a heading and a block each, in the same column layout and with the same
 * gaps as the real content.
 */
const Placeholder = () => (
  <div aria-busy className="flex flex-col gap-6">
    <div className="card p-4">
      <TextSkeleton className="text-large w-2/3" />
      <Skeleton className="mt-4 h-28 w-full" />
    </div>
    <div className="card p-4">
      <TextSkeleton className="text-large w-1/3" />
      <Skeleton className="mt-4 h-24 w-full" />
    </div>
  </div>
);

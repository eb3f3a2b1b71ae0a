import { BriefcaseBusiness, History, LayoutDashboard, Menu } from 'lucide-react';
import { useEffect } from 'react';

import { SmBookingRequestController } from '#/serviceman/feature/jobs/sm-booking-request-controller';
import { pages } from '#/serviceman/pages';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { type Tab, TabPage } from '#/shared/side/tab-page';
import { fetchWhenIdle } from '#/ui/fetched';
import { find } from '#/ui/registry';

import { places } from './places';

const tabs: readonly [Tab, ...Tab[]] = [
  {
    label: 'dashboard',
    icon: LayoutDashboard,
    screen: () => import('#/serviceman/feature/dashboard/dashboard-screen'),
  },
  {
    label: 'my_jobs',
    icon: BriefcaseBusiness,
    screen: () => import('#/serviceman/feature/jobs/booking-list-screen'),
  },
  {
    label: 'history',
    icon: History,
    screen: () => import('#/serviceman/feature/jobs/booking-history-screen'),
  },
  {
    label: 'more',
    icon: Menu,
    screen: () => import('#/serviceman/feature/bottom-nav/menu-screen'),
    count: () => find(UnreadMessages).count,
  },
];

function showAllHistory(next: number, shown: number) {
  if (next !== places.history) return;
  const jobs = find(SmBookingRequestController);
  jobs.historyTab = 'all';
  if (shown === next) void jobs.lists.all.load();
}

/** The serviceman's first page, with tabs for the next jobs, all jobs, the history and the menu. */
export default function BottomNavScreen() {
  // Loads these pages early, since there may be no network on the way to the next customer.
  useEffect(() => fetchWhenIdle([pages.bookingDetails.load, pages.crmJob.load]), []);
  return <TabPage root={pages.root} tabs={tabs} onOpen={showAllHistory} />;
}

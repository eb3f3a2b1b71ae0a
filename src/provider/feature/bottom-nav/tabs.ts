import { BriefcaseBusiness, Inbox, LayoutDashboard, type LucideIcon, Mail, User } from 'lucide-react';

import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import type { FetchView } from '#/ui/fetched';
import { find } from '#/ui/registry';
import type { TextKey } from '#/ui/texts';

export interface Tab {
  label: TextKey;
  icon: LucideIcon;
  screen: FetchView<object>;
  /** How many things wait there. */
  count?: () => number;
}

const crmTab = async () => ({
  default: (await import('#/provider/feature/crm/home/crm-home-screen')).CrmTab,
});

export const dashboardTab: Tab = {
  label: 'dashboard',
  icon: LayoutDashboard,
  screen: () => import('#/provider/feature/dashboard/dashboard-screen'),
};

/** The parts of the provider's app. An address names them by their place. */
export const tabs: readonly Tab[] = [
  dashboardTab,
  {
    label: 'inbox',
    icon: Mail,
    screen: () => import('#/shared/chat/inbox-tab'),
    count: () => find(UnreadMessages).count,
  },
  { label: 'crm', icon: BriefcaseBusiness, screen: crmTab },
  {
    label: 'requests',
    icon: Inbox,
    screen: () => import('#/provider/feature/requests/booking-request-screen'),
    count: () => find(PvDashboardController).pendingCount,
  },
  { label: 'account', icon: User, screen: () => import('#/provider/feature/account/account-screen') },
];

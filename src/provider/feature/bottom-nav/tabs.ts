/*
 * Describes the tabs of the provider's home page. Screens are given as functions with a dynamic
 * `import`, so a screen's module is requested when its function is called. Counts are functions
 * too, so each call reads the current number instead of one fixed at startup.
 */
import { BriefcaseBusiness, Inbox, LayoutDashboard, Mail, User } from 'lucide-react';

import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import type { Tab } from '#/shared/side/tab-page';
import { find } from '#/ui/registry';

/**
 * A screen function has to deliver its component as `default`, and `CrmTab` is a named export, so
 * it is wrapped here.
 */
const crmTab = async () => ({
  default: (await import('#/provider/feature/crm/home/crm-home-screen')).CrmTab,
});

/** Tabs of the home page. Their order has to match the numbers in `places`, which the page's URL uses. */
export const tabs: readonly [Tab, ...Tab[]] = [
  {
    label: 'dashboard',
    icon: LayoutDashboard,
    screen: () => import('#/provider/feature/dashboard/dashboard-screen'),
  },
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

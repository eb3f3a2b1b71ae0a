import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { Badge, HeardCount } from '#/ui/badge';
import { type Navigator, navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { tabs } from './tabs';
import { TrialBanner } from './trial-banner';

/**
 * Tabs to highlight if the app was opened by a link, such as to a chat. For URLs that aren't listed here,
 * "account" is highlighted.
 */
const tabOfLinkedPage = [
  [/^\/crm/, 'crm'],
  [/^\/chat/, 'inbox'],
  [/booking-(details|calendar)|edit-booking|service-place|customer-request|place-offer/, 'requests'],
] as const;

const rootsOf = (open: Navigator['pages']) =>
  open.flatMap(({ address = '' }) => pages.root.in(address) ?? []);

/** Returns the index of the menu tab to highlight. */
function sectionOf(open: Navigator['pages']) {
  const roots = rootsOf(open);
  if (roots.length > 0) return roots.at(-1)?.pageIndex ?? 0;
  const [, section = 'account'] =
    tabOfLinkedPage.find(([path]) => open.some(({ address = '' }) => path.test(address))) ?? [];
  return tabs.findIndex(({ label }) => label === section);
}

/** Menu with the tabs, which shows beside every page in wide windows. */
export const SideMenu = observer(function SideMenu() {
  const shown = sectionOf(navigator.pages);
  useEffect(() => {
    const { dashboard } = find(PvDashboardController);
    // The home page loads the numbers of unread messages and new requests for the tabs. If the app was opened
    // on another page, load them here.
    if (dashboard.value || dashboard.loading || rootsOf(navigator.pages).length > 0) return;
    void find(PvDashboardController).getDashboardData();
    void find(UnreadMessages).load();
  }, []);
  return (
    <nav className="bg-card border-line sticky top-0 flex h-dvh w-60 shrink-0 flex-col gap-1 border-e p-3 print:hidden">
      <img src={Images.logo} alt="Morvane" className="my-4 ms-3 h-6 self-start" />
      {tabs.map(({ label, icon: Icon, count }, place) => (
        <PageLink
          key={label}
          to={pages.root({ pageIndex: place })}
          className={`hover:bg-hover flex min-h-12 items-center gap-3.5 rounded-[10px] px-3 ${place === shown ? 'bg-accent/14 text-brand font-medium' : ''}`}
        >
          <Badge count={count?.() ?? 0}>
            <Icon size={22} strokeWidth={place === shown ? 2.2 : 1.7} aria-hidden />
          </Badge>
          {t(label)}
          <HeardCount count={count?.() ?? 0} />
        </PageLink>
      ))}
      <div className="mt-auto">
        <TrialBanner />
      </div>
    </nav>
  );
});

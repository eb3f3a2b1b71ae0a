import { BriefcaseBusiness, Inbox, LayoutDashboard, type LucideIcon, Mail, User } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { pages } from '#/provider/pages';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { BottomTabs } from '#/ui/bottom-tabs';
import { Fetched, fetchAhead, type FetchView } from '#/ui/fetched';
import { later } from '#/ui/later';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { usePressAgain } from '#/ui/press-again';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

interface Tab {
  label: TextKey;
  icon: LucideIcon;
  screen: FetchView<object>;
}

const first = { back: false };
const dashboard: Tab = { label: 'dashboard', icon: LayoutDashboard, screen: later('dashboard', first) };
/** An address names them by their place. */
const tabs: readonly Tab[] = [
  dashboard,
  { label: 'inbox', icon: Mail, screen: () => import('#/shared/chat/inbox-tab') },
  { label: 'crm', icon: BriefcaseBusiness, screen: later('crm', first) },
  { label: 'requests', icon: Inbox, screen: later('booking_requests', first) },
  { label: 'account', icon: User, screen: later('account', first) },
];

/** By then the first tab stands. */
const quietMoment = 2000;

/** The provider's first page. */
export default observer(function BottomNavScreen({ pageIndex = 0 }: { pageIndex?: number }) {
  const layer = useLayer();
  const [place, setPlace] = useState(tabs[pageIndex] ? pageIndex : 0);
  const { screen } = tabs[place] ?? dashboard;

  useEffect(() => void find(UnreadMessages).load(), [place]);

  useEffect(() => {
    const timer = setTimeout(() => tabs.forEach((tab) => void fetchAhead(tab.screen)), quietMoment);
    return () => clearTimeout(timer);
  }, []);

  const open = (next: number) => {
    setPlace(next);
    navigator.rename(layer, pages.root({ pageIndex: next }));
  };
  usePressAgain({
    before: () => {
      if (place === 0) return false;
      open(0);
      return true;
    },
  });

  const countOf = (label: TextKey) => (label === 'inbox' ? find(UnreadMessages).count : 0);
  return (
    <div className="absolute inset-0 flex flex-col">
      {/* Each tab has a scroll position of its own, and begins at its top. */}
      <div
        key={place}
        className="relative flex min-h-0 flex-1 flex-col overflow-x-hidden overflow-y-auto overscroll-contain"
      >
        <Fetched load={screen} values={{}} />
      </div>
      <BottomTabs
        value={String(place)}
        onOpen={(value) => open(Number(value))}
        tabs={tabs.map(({ label, icon }, each) => ({
          value: String(each),
          label: t(label),
          icon,
          count: countOf(label),
        }))}
      />
    </div>
  );
});

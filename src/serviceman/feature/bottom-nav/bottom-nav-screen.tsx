import { BriefcaseBusiness, History, LayoutDashboard, Menu } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { pages } from '#/serviceman/pages';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { BottomTabs } from '#/ui/bottom-tabs';
import { Fetched } from '#/ui/fetched';
import { later } from '#/ui/later';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { usePressAgain } from '#/ui/press-again';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

const first = { back: false };

/** An address names them by their place. */
const tabs = [
  { label: 'dashboard', icon: LayoutDashboard, screen: later('dashboard', first) },
  { label: 'my_jobs', icon: BriefcaseBusiness, screen: later('my_jobs', first) },
  { label: 'history', icon: History, screen: later('history', first) },
  { label: 'more', icon: Menu, screen: () => import('#/serviceman/feature/menu/menu-screen') },
] as const;

/** The serviceman's first page: today's work, all work, what is done, and the rest. */
export default observer(function BottomNavScreen({ pageIndex = 0 }: { pageIndex?: number }) {
  const layer = useLayer();
  const [place, setPlace] = useState(tabs[pageIndex] ? pageIndex : 0);
  useEffect(() => void find(UnreadMessages).load(), [place]);
  useEffect(() => void find(UnseenNotifications).count(), []);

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
  return (
    <div className="absolute inset-0 flex flex-col">
      {/* Each tab has a scroll position of its own, and begins at its top. */}
      <div
        key={place}
        className="relative flex min-h-0 flex-1 flex-col overflow-x-hidden overflow-y-auto overscroll-contain"
      >
        <Fetched load={(tabs[place] ?? tabs[0]).screen} values={{}} />
      </div>
      <BottomTabs
        value={String(place)}
        onOpen={(value) => open(Number(value))}
        tabs={tabs.map(({ label, icon }, each) => ({
          value: String(each),
          label: t(label),
          icon,
          count: label === 'more' ? find(UnreadMessages).count : 0,
        }))}
      />
    </div>
  );
});

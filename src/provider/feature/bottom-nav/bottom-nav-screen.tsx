import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import { pages } from '#/provider/pages';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { BottomTabs, TabContent } from '#/ui/bottom-tabs';
import { Fetched, fetchAhead } from '#/ui/fetched';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { usePressAgain } from '#/ui/press-again';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { PostButton } from './post-button';
import { dashboardTab, tabs } from './tabs';
import { TrialBanner } from './trial-banner';

/** By then the first tab stands. */
const quietMoment = 2000;

/** The provider's first page: five tabs. */
export default observer(function BottomNavScreen() {
  const layer = useLayer();
  // The address names the tab, and changes with it.
  const { address = '' } = navigator.layers.find((one) => one === layer) ?? layer;
  const wanted = pages.root.in(address)?.pageIndex ?? 0;
  const place = tabs[wanted] ? wanted : 0;
  const { screen } = tabs[place] ?? dashboardTab;
  const { isDesktop } = layout;

  useEffect(() => void find(UnreadMessages).load(), [place]);

  useEffect(() => {
    void find(UnseenNotifications).count();
    void find(PvDashboardController).getDashboardData();
  }, []);

  useEffect(() => {
    const timer = setTimeout(() => tabs.forEach((tab) => void fetchAhead(tab.screen)), quietMoment);
    return () => clearTimeout(timer);
  }, []);

  const open = (next: number) => navigator.rename(layer, pages.root({ pageIndex: next }));
  usePressAgain({
    before: () => {
      if (place === 0 || layout.isDesktop) return false;
      open(0);
      return true;
    },
  });

  return (
    <div className={isDesktop ? 'flex flex-1 flex-col' : 'absolute inset-0 flex flex-col'}>
      <TabContent key={place} scrolls={!isDesktop}>
        <Fetched load={screen} values={{}} />
      </TabContent>
      <PostButton />
      {!isDesktop && (
        <>
          <TrialBanner />
          <BottomTabs
            value={String(place)}
            onOpen={(value) => open(Number(value))}
            tabs={tabs.map(({ label, icon, count }, each) => ({
              value: String(each),
              label: t(label),
              icon,
              count: count?.() ?? 0,
            }))}
          />
        </>
      )}
    </div>
  );
});

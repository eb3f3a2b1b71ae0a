import { BriefcaseBusiness, History, LayoutDashboard, Menu } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { SmBookingRequestController } from '#/serviceman/feature/jobs/sm-booking-request-controller';
import { pages } from '#/serviceman/pages';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { BottomTabs, TabContent } from '#/ui/bottom-tabs';
import { Fetched, fetchAhead } from '#/ui/fetched';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { usePressAgain } from '#/ui/press-again';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { places } from './open-tab';

/** An address names them by their place. */
const tabs = [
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
  { label: 'more', icon: Menu, screen: () => import('#/serviceman/feature/bottom-nav/menu-screen') },
] as const;

/** By then the first tab stands. */
const quietMoment = 2000;

/** The serviceman's first page: today's work, all work, what is done, and the rest. */
export default observer(function BottomNavScreen() {
  const layer = useLayer();
  // The address names the tab, and changes with it.
  const { address = '' } = navigator.layers.find((one) => one === layer) ?? layer;
  const wanted = pages.root.in(address)?.pageIndex ?? 0;
  const place = tabs[wanted] ? wanted : 0;
  useEffect(() => void find(UnreadMessages).load(), [place]);
  useEffect(() => void find(UnseenNotifications).count(), []);
  // On the way to the next customer the network may be gone.
  useEffect(() => {
    const timer = setTimeout(() => {
      for (const { screen } of tabs) void fetchAhead(screen);
      for (const address of [pages.bookingDetails({}), pages.crmJob({ id: 'any' })])
        navigator.prepare(address);
    }, quietMoment);
    return () => clearTimeout(timer);
  }, []);

  const open = (next: number) => {
    if (next === places.history) {
      const jobs = find(SmBookingRequestController);
      jobs.historyTab = 'all';
      if (place === next) void jobs.lists.all.load();
    }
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
      <TabContent key={place}>
        <Fetched load={(tabs[place] ?? tabs[0]).screen} values={{}} />
      </TabContent>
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

import type { LucideIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';

import { UnreadMessages } from '#/shared/chat/unread-messages';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { Fetched, fetchWhenIdle, type FetchView } from '#/ui/fetched';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import type { PageOf } from '#/ui/page';
import { usePressAgain } from '#/ui/press-again';
import { find } from '#/ui/registry';
import { BottomTabs, TabContent } from '#/ui/tabs/bottom-tabs';
import { t, type TextKey } from '#/ui/texts';
import { layout } from '#/ui/width';

export interface Tab {
  label: TextKey;
  icon: LucideIcon;
  screen: FetchView<object>;
  /** Returns the number to show on the tab, such as the number of unread messages. */
  count?: () => number;
}

/** The home page of a role app. Its URL contains the index of the open tab. */
type Root = PageOf<{ readonly pageIndex?: number }>;

interface TabPageProps {
  root: Root;
  tabs: readonly [Tab, ...Tab[]];
  /** Whether wide windows show the tabs outside this page. */
  besideWide?: boolean;
  /** Called before the tab `next` opens. `shown` is the tab that is open, which can be the same. */
  onOpen?: (next: number, shown: number) => void;
  /** Content above the row of tabs. */
  children?: ReactNode;
}

/** The home page of the provider's and the serviceman's app, with its tabs. */
export const TabPage = observer(function TabPage({
  root,
  tabs,
  besideWide = false,
  onOpen,
  children,
}: TabPageProps) {
  const layer = useLayer();
  // Reading the observable `navigator.layers` re-renders this page when the tab changes.
  const { address = '' } = navigator.layers.find((one) => one === layer) ?? layer;
  const wanted = root.in(address)?.pageIndex ?? 0;
  const place = tabs[wanted] ? wanted : 0;
  const isBeside = besideWide && layout.isDesktop;

  useEffect(() => void find(UnreadMessages).load(), [place]);
  useEffect(() => void find(UnseenNotifications).count(), []);
  useEffect(() => fetchWhenIdle(tabs.map(({ screen }) => screen)), [tabs]);

  const open = (next: number) => {
    onOpen?.(next, place);
    navigator.setAddress(layer, root({ pageIndex: next }));
  };
  usePressAgain({
    before: () => {
      if (place === 0 || isBeside) return false;
      open(0);
      return true;
    },
  });

  return (
    <div className={isBeside ? 'flex flex-1 flex-col' : 'absolute inset-0 flex flex-col'}>
      <TabContent key={place} scrolls={!isBeside}>
        <Fetched load={(tabs[place] ?? tabs[0]).screen} values={{}} />
      </TabContent>
      {children}
      {!isBeside && (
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
      )}
    </div>
  );
});

/** Opens a tab of the home page: in place if the home page is on top, otherwise on a new page. */
export function openTab(root: Root, pageIndex: number) {
  const { topPage } = navigator;
  const address = root({ pageIndex });
  if (topPage && root.in(topPage.address ?? '')) navigator.setAddress(topPage, address);
  else navigator.to(address);
}

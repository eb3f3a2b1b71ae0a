/*
 * Holds the chosen tab in state and mirrors it in the address, so that a reload or a link opens
 * the same tab. Names from the address go through `itemOf` on the way in and `wordOf` on the way
 * out. Visitors who aren't logged in are kept from the tabs for customers, both at the start and
 * on a tap. The home screen is part of this module's code, while the other screens are imported
 * when needed. On desktop the tab bar is left out.
 */
import { House, type LucideIcon, Mail, ReceiptText, Search, User } from 'lucide-react';
import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { HomeScreen } from '#/customer/feature/home/home-screen';
import { pages } from '#/customer/pages';
import { modeController } from '#/mode/mode-controller';
import type { AddressModel } from '#/shared/address/address-model';
import { savedAddress } from '#/shared/address/saved-address';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { morvaneSession } from '#/shared/session/session';
import { Fetched, fetchWhenIdle, type FetchView } from '#/ui/fetched';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { usePressAgain } from '#/ui/press-again';
import { find } from '#/ui/registry';
import { BottomTabs, TabContent } from '#/ui/tabs/bottom-tabs';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

import { CartBubble } from './cart-bubble';

/**
 * The order is that of the tab bar, and `BnbItem` derives from it. A new item makes the compiler
 * ask for an icon and a screen too, but not for a word in `itemOf`.
 */
const items = ['home', 'inbox', 'search', 'bookings', 'account'] as const;
export type BnbItem = (typeof items)[number];

/** Tabs by their names in URLs. */
const itemOf: Record<string, BnbItem> = {
  inbox: 'inbox',
  search: 'search',
  booking: 'bookings',
  menu: 'account',
};
/**
 * Reverses `itemOf`: `bookings` gives `booking`, and `account` gives `menu`. `home` has no word,
 * so the result is undefined and the address carries no page.
 */
const wordOf = (item: BnbItem) => Object.keys(itemOf).find((word) => itemOf[word] === item);

const icons: Record<BnbItem, LucideIcon> = {
  home: House,
  inbox: Mail,
  search: Search,
  bookings: ReceiptText,
  account: User,
};

const screens: Record<Exclude<BnbItem, 'home'>, FetchView<object>> = {
  inbox: () => import('#/shared/chat/inbox-tab'),
  search: () => import('#/customer/feature/search/search-tab-screen'),
  bookings: () => import('#/customer/feature/booking/booking-list-screen'),
  account: () => import('#/customer/feature/menu/menu-screen'),
};

const isForCustomers = (item: BnbItem) => item === 'inbox' || item === 'bookings';
/**
 * Reads the session at each call, so the answer changes as soon as somebody logs in.
 */
const mayOpen = (item: BnbItem) => morvaneSession.isLoggedIn || !isForCustomers(item);

/**
 * A missing or unknown word leads to `home`, and so does a tab that the visitor may not open. With
 * `inbox` in the address, a visitor who isn't logged in starts on `home` rather than on a login
 * page.
 */
function firstItem(word = ''): BnbItem {
  const wanted = itemOf[word] ?? 'home';
  return mayOpen(wanted) ? wanted : 'home';
}

export interface BottomNavScreenProps {
  page?: string;
  /** The address to go back to if the newly chosen one has no services. */
  address?: AddressModel;
  /** Whether to open a dialog if the newly chosen address has no services. */
  showDialog?: boolean;
}

/** The customer's first page: five tabs, and a floating button to the cart. */
export default observer(function BottomNavScreen({
  page,
  address: previous,
  showDialog = true,
}: BottomNavScreenProps) {
  const layer = useLayer();
  const [item, setItem] = useState(() => firstItem(page));

  // Runs again on each change of tab, which refreshes the count of unread messages on the inbox
  // tab.
  useEffect(() => {
    if (morvaneSession.isLoggedIn) void find(UnreadMessages).load();
  }, [item]);

  // Fetches the account screen ahead of its first use. The effect returns what `fetchWhenIdle`
  // returns, so React can call it as a cleanup.
  useEffect(() => fetchWhenIdle([screens.account]), []);

  useEffect(() => {
    if (!previous) return;
    // Without this, a reload would open the "no services" dialog again.
    navigator.setAddress(layer, pages.home({}));
    if (showDialog && savedAddress.read()?.availableServiceCount === 0)
      void import('#/customer/feature/home/service-not-available-dialog').then(async (dialog) => {
        // The dialog's code loads asynchronously, and another layer may lie on top by then. The
        // dialog waits until this page is on top again.
        await when(() => layer.isOnTop);
        await dialog.openServiceNotAvailable(previous);
      });
  }, [layer, previous, showDialog]);

  // Switches without a check, so callers have to make sure that the visitor may open the tab.
  // `open` does so with `mayOpen`.
  const show = (next: BnbItem) => {
    setItem(next);
    navigator.setAddress(layer, pages.home({ page: wordOf(next) }));
  };
  const open = (next: BnbItem) => {
    // A tap on a closed tab leaves the current tab as it is and opens the page for visitors who
    // aren't logged in. `redirect` carries the address of the wanted tab, such as the one with
    // `booking`.
    if (mayOpen(next)) show(next);
    else navigator.to(pages.notLogged({ redirect: pages.home({ page: wordOf(next) }), title: next }));
  };
  // On a phone, going back from another tab first leads to `home`, and `true` reports the press as
  // handled. On `home`, or on desktop, `before` returns false and `leave` can take its turn.
  usePressAgain({
    before: () => {
      if (item === 'home' || layout.isDesktop) return false;
      show('home');
      return true;
    },
    leave: () => modeController.backToChooser(),
  });

  // `key={item}` gives each tab a fresh `TabContent`, so nothing that it holds, such as a scroll
  // position, carries over to the next tab.
  return (
    <div className={layout.isDesktop ? 'flex flex-1 flex-col' : 'absolute inset-0 flex flex-col'}>
      <TabContent key={item} scrolls={!layout.isDesktop}>
        {item === 'home' ? <HomeScreen /> : <Fetched load={screens[item]} values={{}} />}
      </TabContent>
      <CartBubble />
      {!layout.isDesktop && (
        <BottomTabs
          value={item}
          onOpen={open}
          tabs={items.map((each) => ({
            value: each,
            label: t(each),
            icon: icons[each],
            count: each === 'inbox' ? find(UnreadMessages).count : 0,
          }))}
        />
      )}
    </div>
  );
});

/*
 * Shows the side menu as a sheet whose entries depend on the session, the customer's subscription
 * and the business settings. MenuDrawer calls menuList on each render, and as an observer it
 * renders again when observable state read there changes. Each Menu then becomes an Entry, which
 * either links to a page or calls a function, and closes the sheet in both cases. Pages that the
 * business has defined are merged in by businessPages, with fixed icons and titles for the kinds
 * listed in known.
 */
import { FileText, type LucideIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';

import { configuration } from '#/customer/api/configuration';
import { askToSignOut } from '#/customer/feature/auth/ask-to-sign-out';
import { signInPage } from '#/customer/feature/auth/redirect';
import { menuIcons } from '#/customer/feature/menu/menu-icons';
import { UserController } from '#/customer/feature/profile/user-controller';
import { pages } from '#/customer/pages';
import { HtmlType } from '#/shared/html/html-type';
import { morvaneSession } from '#/shared/session/session';
import { useLayer } from '#/ui/layer';
import { LeadsAway } from '#/ui/leaving';
import { navigator } from '#/ui/navigator';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

/** Opens the side menu of wide windows. */
export const openMenuDrawer = () =>
  navigator.sheet(
    <LeadsAway value>
      <MenuDrawer />
    </LeadsAway>,
    { title: t('menu'), from: 'end', width: 340 },
  );

interface Menu {
  icon: LucideIcon;
  title: string;
  /** URL of a page, or a function to call. */
  opens: string | (() => unknown);
}

/**
 * The title serves as the React key, so two entries shouldn't share one. The entries slide in 25
 * ms apart, with the delay capped at 400 ms: index 4 waits 100 ms, and index 16 and all later ones
 * wait 400 ms.
 */
const MenuDrawer = observer(function MenuDrawer() {
  const layer = useLayer();
  const { isDesktop } = layout;
  // Close this menu when the window becomes narrow: there, the account tab replaces it.
  useEffect(() => {
    if (!isDesktop) layer.close();
  }, [isDesktop, layer]);

  return (
    <ul className="flex flex-col px-2 py-3">
      {menuList().map(({ icon: Icon, title, opens }, index) => (
        <li key={title} className="slide-in" style={{ animationDelay: `${Math.min(index * 25, 400)}ms` }}>
          <Entry opens={opens} close={() => layer.close()}>
            <Icon size={21} strokeWidth={1.7} aria-hidden className="text-accent shrink-0" />
            <span className="min-w-0">{title}</span>
          </Entry>
        </li>
      ))}
    </ul>
  );
});

interface EntryProps extends Pick<Menu, 'opens'> {
  close: () => void;
  children: ReactNode;
}

function Entry({ opens, close, children }: EntryProps) {
  const look =
    'hover:bg-hover flex min-h-13 w-full items-center gap-3.5 rounded-lg px-3 py-1.5 text-start outline-offset-[-2px]';
  if (typeof opens === 'string')
    return (
      <PageLink to={opens} onOpen={close} className={look}>
        {children}
      </PageLink>
    );
  // Closes the menu before calling the function, so that whatever the function opens, such as the
  // question before signing out, comes after the menu's own closing.
  const run = () => {
    close();
    opens();
  };
  return (
    <button type="button" onClick={run} className={look}>
      {children}
    </button>
  );
}

/**
 * The one text picks both the icon and the translated title. Its type allows only keys of
 * menuIcons, so a new entry needs an icon there before it compiles.
 */
const menu = (text: keyof typeof menuIcons, opens: Menu['opens']): Menu => ({
  icon: menuIcons[text],
  title: t(text),
  opens,
});

/** Returns the menu entries for this customer: first pages of the account, then pages about Morvane. */
function menuList(): Menu[] {
  const { isLoggedIn } = morvaneSession;
  const settings = configuration();
  // The user is looked up only after a sign-in; for guests this is false. A customer with a plan
  // keeps the subscription entry even if the feature is turned off, and it then leads to their own
  // subscription instead of the list of plans.
  const subscribed = isLoggedIn && find(UserController).userInfoModel?.subscribedPlan;
  // Guests who may check out without an account get 'track_booking' in place of 'bookings'.
  // Everyone else, including guests when guestCheckout is off, gets 'bookings'.
  const tracksBooking = !isLoggedIn && settings.guestCheckout;
  // Returns a list of one or none, to be spread into the menu. The entry is built before the
  // condition is tested, so building it must not have side effects. Wallet and loyalty points are
  // compared with false, so a missing setting leaves them on; a missing biddingStatus or
  // referralEarningStatus hides its entry.
  const when = (condition: unknown, entry: Menu) => (condition ? [entry] : []);
  return [
    menu('profile', pages.profile({})),
    menu('inbox', pages.chats({})),
    menu('language', pages.language({ fromPage: 'menuDrawer' })),
    menu('settings', pages.settings({})),
    ...when(
      isLoggedIn && (settings.isProMemberFeatureEnabled || subscribed),
      menu('subscription_plan', subscribed ? pages.mySubscription({}) : pages.subscriptions({})),
    ),
    tracksBooking
      ? menu('track_booking', pages.trackBooking({}))
      : menu('bookings', pages.bookings({ isFromMenu: true })),
    ...when(settings.biddingStatus, menu('my_posts', pages.myPosts({}))),
    menu('vouchers', pages.vouchers({ fromCheckout: 'menu' })),
    menu('my_favorite', pages.favorite({})),
    ...when(isLoggedIn && settings.walletStatus !== false, menu('my_wallet', pages.wallet({}))),
    ...when(isLoggedIn && settings.loyaltyPointStatus !== false, menu('loyalty_point', pages.points({}))),
    ...when(settings.referralEarningStatus, menu('refer_and_earn', pages.referAndEarn({}))),
    ...businessPages(),
    menu('help_&_support', pages.support({})),
    menu('service_area', pages.serviceArea({})),
    isLoggedIn ? menu('logout', askToSignOut) : menu('sign_in', signInPage(navigator.address)),
  ];
}

/**
 * Holds functions rather than finished entries, so that t() runs when the menu is drawn and the
 * titles follow the current language.
 */
const known: Readonly<Record<string, () => Menu>> = {
  [HtmlType.aboutUs]: () => menu('about_us', pages.aboutUs({})),
  [HtmlType.termsAndCondition]: () => menu('terms_and_conditions', pages.termsAndConditions({})),
  [HtmlType.privacyPolicy]: () => menu('privacy_policy', pages.privacyPolicy({})),
  [HtmlType.cancellationPolicy]: () => menu('cancellation_policy', pages.cancellationPolicy({})),
  [HtmlType.refundPolicy]: () => menu('refund_policy', pages.refundPolicy({})),
};

const businessPages = () =>
  (configuration().businessPages ?? []).flatMap(({ pageKey: key, title = '' }): Menu[] => {
    // An entry without a key has no page to open, so it is left out; flatMap drops the empty list.
    if (!key) return [];
    // A known key ignores the title from the settings and uses the translated one. Any other key
    // gets the general file icon, its own title and the common page for business texts, with the
    // key as its parameter.
    return [known[key]?.() ?? { icon: FileText, title, opens: pages.businessPages({ page: key }) }];
  });

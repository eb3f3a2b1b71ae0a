import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { configuration } from '#/customer/api/configuration';
import { askToSignOut } from '#/customer/feature/auth/ask-to-sign-out';
import { signInPage } from '#/customer/feature/auth/redirect';
import { UserController } from '#/customer/feature/profile/user-controller';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { HtmlType, titleOfPage } from '#/shared/html/html-type';
import { morvaneSession } from '#/shared/session/session';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

/** The side menu of a wide window. */
export const openMenuDrawer = () =>
  navigator.sheet(<MenuDrawer />, { title: t('menu'), from: 'end', width: 340 });

interface Menu {
  icon: string;
  title: string;
  /** A page's address, or what else a tap does. */
  opens: string | (() => unknown);
}

const MenuDrawer = observer(function MenuDrawer() {
  const layer = useLayer();
  const { isDesktop } = layout;
  // In a narrow window the account tab has all this.
  useEffect(() => {
    if (!isDesktop) layer.close();
  }, [isDesktop, layer]);

  const open = ({ opens }: Menu) => {
    layer.close();
    if (typeof opens === 'string') navigator.to(opens);
    else opens();
  };
  return (
    <ul className="flex flex-col p-3">
      {menuList().map((menu, index) => (
        <li
          key={menu.title}
          className="slide-in"
          style={{ animationDelay: `${Math.min(index * 25, 400)}ms` }}
        >
          <button
            type="button"
            onClick={() => open(menu)}
            className="hover:bg-hover flex min-h-14 w-full items-center gap-3.5 rounded-xl px-2 py-1.5 text-start outline-offset-[-2px]"
          >
            <span className="bg-accent/10 grid size-11 shrink-0 place-items-center rounded-xl">
              <img src={menu.icon} alt="" className="size-6" />
            </span>
            <span className="min-w-0 font-medium">{menu.title}</span>
          </button>
        </li>
      ))}
    </ul>
  );
});

/** What there is for this customer: the account's pages, then the business's. */
function menuList(): Menu[] {
  const { isLoggedIn } = morvaneSession;
  const settings = configuration();
  const subscribed = isLoggedIn && find(UserController).userInfoModel?.subscribedPlan;
  const tracksBooking = !isLoggedIn && settings.guestCheckout;
  const when = (condition: unknown, menu: Menu) => (condition ? [menu] : []);
  return [
    { title: t('profile'), icon: Images.profileIcon, opens: pages.profile({}) },
    { title: t('inbox'), icon: Images.chatImage, opens: pages.chats({}) },
    { title: t('language'), icon: Images.translate, opens: pages.language({ fromPage: 'menuDrawer' }) },
    { title: t('settings'), icon: Images.settings, opens: pages.settings({}) },
    ...when(isLoggedIn && (settings.isProMemberFeatureEnabled || subscribed), {
      title: t('subscription_plan'),
      icon: Images.subscriptionIcon,
      opens: subscribed ? pages.mySubscription({}) : pages.subscriptions({}),
    }),
    tracksBooking
      ? { title: t('track_booking'), icon: Images.bookingsIcon, opens: pages.trackBooking({}) }
      : { title: t('bookings'), icon: Images.bookingsIcon, opens: pages.bookings({ isFromMenu: true }) },
    ...when(settings.biddingStatus, {
      title: t('my_posts'),
      icon: Images.customPostIcon,
      opens: pages.myPosts({}),
    }),
    { title: t('vouchers'), icon: Images.voucherIcon, opens: pages.vouchers({ fromCheckout: 'menu' }) },
    { title: t('my_favorite'), icon: Images.myFavorite, opens: pages.favorite({}) },
    ...when(isLoggedIn && settings.walletStatus !== false, {
      title: t('my_wallet'),
      icon: Images.walletMenu,
      opens: pages.wallet({}),
    }),
    ...when(isLoggedIn && settings.loyaltyPointStatus !== false, {
      title: t('loyalty_point'),
      icon: Images.myPoint,
      opens: pages.points({}),
    }),
    ...when(settings.referralEarningStatus, {
      title: t('refer_and_earn'),
      icon: Images.shareIcon,
      opens: pages.referAndEarn({}),
    }),
    ...businessPages(),
    { title: t('help_&_support'), icon: Images.helpIcon, opens: pages.support({}) },
    { title: t('service_area'), icon: Images.areaMenuIcon, opens: pages.serviceArea({}) },
    isLoggedIn
      ? { title: t('logout'), icon: Images.logout, opens: askToSignOut }
      : {
          title: t('sign_in'),
          icon: Images.logout,
          opens: signInPage(navigator.address),
        },
  ];
}

const known: Readonly<Record<string, { icon: string; opens: string }>> = {
  [HtmlType.aboutUs]: { icon: Images.aboutUs, opens: pages.aboutUs({}) },
  [HtmlType.termsAndCondition]: { icon: Images.termsIcon, opens: pages.termsAndConditions({}) },
  [HtmlType.privacyPolicy]: { icon: Images.privacyPolicyIcon, opens: pages.privacyPolicy({}) },
  [HtmlType.cancellationPolicy]: { icon: Images.cancellationPolicy, opens: pages.cancellationPolicy({}) },
  [HtmlType.refundPolicy]: { icon: Images.refundPolicy, opens: pages.refundPolicy({}) },
};

const businessPages = () =>
  (configuration().businessPages ?? []).flatMap(({ pageKey: key = '', title = '' }): Menu[] => {
    const name = titleOfPage(key);
    const { icon = Images.othersPageIcon, opens = pages.businessPages({ page: key }) } = known[key] ?? {};
    return key ? [{ title: name ? t(name) : title, icon, opens }] : [];
  });

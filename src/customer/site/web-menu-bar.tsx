import { BadgePercent, Bell, ChevronDown, Menu, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type MouseEvent, type ReactNode, useState } from 'react';

import { openAddressSelectionDrawer } from '#/customer/feature/address/address-drawer';
import { signInPage } from '#/customer/feature/auth/redirect';
import { CartController } from '#/customer/feature/cart/cart-controller';
import { CartWidget } from '#/customer/feature/cart/cart-widget';
import { signInCalls } from '#/customer/feature/favorite/ask-to-sign-in';
import { AllSearchController, shownSearches } from '#/customer/feature/search/all-search-controller';
import { SearchWidget } from '#/customer/feature/search/search-widget';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { labelIcons, readLabel } from '#/shared/address/label-icons';
import { savedAddress } from '#/shared/address/saved-address';
import { morvaneSession } from '#/shared/session/session';
import { useLayer } from '#/ui/layer';
import { leaving } from '#/ui/leaving';
import { readAddress } from '#/ui/page';
import { PageLink } from '#/ui/page-link';
import { find } from '#/ui/registry';
import { digits, t } from '#/ui/texts';
import { theme } from '#/ui/theme';

import { openMenuDrawer } from './menu-drawer';

/** Menu bar of wide windows, the same on every page. */
export default observer(function WebMenuBar() {
  const [own] = useState(() => new AllSearchController());
  const layer = useLayer();
  const search = shownSearches.get(layer) ?? own;
  const { cartList } = find(CartController);
  return (
    <header className="bg-card border-line sticky top-0 z-6 border-b print:hidden">
      <button
        type="button"
        onClick={skipToContent}
        className="button button-filled absolute start-4 top-3 z-1 not-focus-visible:sr-only"
      >
        {t('skip_to_content')}
      </button>
      <div className="mx-auto flex h-18 max-w-[1200px] items-center gap-1">
        <PageLink
          to={pages.root({})}
          onOpen={() => !isAskingForPlace(layer.address)}
          className="me-2 flex min-h-11 shrink-0 items-center rounded-lg"
        >
          <img
            src={theme.dark ? Images.logoWhite : Images.webAppbarLogo}
            alt="Morvane"
            className="w-32"
            draggable={false}
          />
        </PageLink>
        <SavedPlace />
        <nav className="flex shrink-0">
          <MenuButtonWeb to={pages.home({})}>{t('home')}</MenuButtonWeb>
          <MenuButtonWeb to={pages.categories({})}>{t('categories')}</MenuButtonWeb>
          <MenuButtonWeb to={pages.services({ fromPage: 'all_service' })}>{t('services')}</MenuButtonWeb>
        </nav>
        {/* The suggestions need more width than the short field. */}
        <div className="mx-2 w-72 min-w-44 shrink [&_.search-panel]:-inset-x-15">
          <SearchWidget search={search} placeholder={t('search_services_near_you')} />
        </div>
        <MenuButtonWebIcon to={pages.notifications({})} label={t('notifications')}>
          <Bell size={21} />
        </MenuButtonWebIcon>
        <MenuButtonWebIcon to={pages.offers({})} label={t('offers')}>
          <BadgePercent size={21} />
        </MenuButtonWebIcon>
        <MenuButtonWebIcon to={pages.cart({})} label={`${t('cart')}: ${digits(cartList.length)}`}>
          <CartWidget size={21} />
        </MenuButtonWebIcon>
        <button
          type="button"
          aria-label={t('menu')}
          aria-haspopup="dialog"
          onClick={openMenuDrawer}
          className="icon-button text-ink/80 size-11"
        >
          <Menu size={22} />
        </button>
        <AccountButton />
      </div>
    </header>
  );
});

/** Whether `address` is the page that asks for the customer's location. "/" would only lead back to it. */
function isAskingForPlace(address = '') {
  const asked = savedAddress.read() ? undefined : pages.accessLocation.in(address);
  return asked !== undefined && asked.page !== 'home';
}

function skipToContent({ currentTarget }: MouseEvent) {
  currentTarget.closest('[data-page]')?.querySelector('main')?.focus();
}

/** The customer's address, with a button to change it. */
const SavedPlace = observer(function SavedPlace() {
  const saved = savedAddress.read();
  if (!saved) return <div className="flex-1" />;
  const { addressType, addressLabel } = saved;
  // Only addresses of the type "service" have a label that the customer has chosen. Places picked on the map
  // always have the label "home", so use their type instead.
  const label = readLabel(addressType === 'service' ? addressLabel : addressType);
  const Icon = labelIcons[label ?? 'others'];
  return (
    <div className="min-w-30 flex-1">
      <button
        type="button"
        aria-haspopup="dialog"
        title={saved.address}
        onClick={() => leaving.toGo(openAddressSelectionDrawer)}
        className="hover:bg-hover text-small flex min-h-11 max-w-full items-center gap-1.5 rounded-lg px-2"
      >
        <Icon size={18} className="text-accent shrink-0" aria-hidden />
        {/* One line even with large letters, since the bar has no room for two. */}
        <span className="overflow-hidden text-ellipsis whitespace-nowrap">{saved.address}</span>
        <ChevronDown size={16} className="text-hint shrink-0" aria-hidden />
      </button>
    </div>
  );
});

const pathOf = (address = '') => address.split('?')[0] ?? '';

/** Paths of pages without a link of their own in the menu bar, each with the link to highlight there. */
const sections = [
  [/^\/$/, pages.home({})],
  [/^\/(category\/|subcategory-screen|all-categories)/, pages.categories({})],
  [/^\/(service\/|feathered-service-screen)/, pages.services({})],
] as const;

interface LinkProps {
  to: string;
  children: ReactNode;
}

/** Link of the menu bar, marked on the pages that belong to it. */
const MenuButtonWeb = observer(function MenuButtonWeb({ to, children }: LinkProps) {
  const { address = '' } = useLayer();
  const path = pathOf(address);
  const [, here = path] = sections.find(([pattern]) => pattern.test(path)) ?? [];
  const isHere = here === pathOf(to) && !readAddress(address).searchParams.has('page');
  return (
    <PageLink
      to={to}
      className={`hover:bg-hover text-small relative flex min-h-11 items-center rounded-lg px-3 font-medium ${isHere ? 'after:bg-accent text-brand after:absolute after:inset-x-3 after:bottom-1 after:h-0.5 after:rounded-full' : ''}`}
    >
      {children}
    </PageLink>
  );
});

const MenuButtonWebIcon = ({ to, label, children }: LinkProps & { label: string }) => (
  <PageLink to={to} label={label} className="icon-button text-ink/80 size-11">
    {children}
  </PageLink>
);

/**
 * Button to the customer's bookings, or for guests to the sign-in. If a guest taps a heart, the button
 * shakes, because favourites need an account.
 */
const AccountButton = observer(function AccountButton() {
  const layer = useLayer();
  const [before] = useState(() => signInCalls.get());
  const calls = signInCalls.get() - before;
  const look = 'button button-filled button-small ms-1 shrink-0';
  if (morvaneSession.isLoggedIn) {
    return (
      <PageLink to={pages.bookings({ isFromMenu: true })} className={look}>
        {t('my_bookings')}
      </PageLink>
    );
  }
  const isHere = pathOf(layer.address) === pathOf(pages.signIn({}));
  const to = isHere ? (layer.address ?? '') : signInPage(layer.address);
  return (
    <span key={calls} className={calls > 0 ? 'shake' : ''}>
      <PageLink to={to} className={look}>
        <UserRound size={16} aria-hidden />
        {t('sign_in')}
      </PageLink>
    </span>
  );
});

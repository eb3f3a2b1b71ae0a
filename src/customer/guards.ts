import { tabMemory } from '#/platform/tab-memory';
import { savedAddress } from '#/shared/address/saved-address';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { type Guard, readAddress } from '#/ui/page';
import type { TextKey } from '#/ui/texts';
import { layout } from '#/ui/width';

import { configuration } from './api/configuration';

const redirect = (path: string, values: Record<string, string>) => `${path}?${new URLSearchParams(values)}`;

/** Sends guests to a page that asks them to sign in and then leads back here. */
export const forCustomers =
  (title: TextKey, { guestsMayCheckOut = false } = {}): Guard =>
  (address) => {
    if (morvaneSession.isLoggedIn || (guestsMayCheckOut && configuration().guestCheckout)) return undefined;
    return redirect('/not-logged-screen', { redirect_to: address, appbarTitle: title });
  };

/** If the URL opens a tab that needs an account, asks guests to sign in. */
export const forTab: Guard = (address) => {
  const titles: Readonly<Record<string, TextKey>> = { inbox: 'inbox', booking: 'bookings' };
  const title = titles[readAddress(address).searchParams.get('page') ?? ''];
  return title && forCustomers(title)(address);
};

/** Sends signed-in users to the home page, because this page is only for guests. */
export const forGuests: Guard = () => (morvaneSession.isLoggedIn ? '/home' : undefined);

/** Asks users without a saved address for one before they can open the page. */
export const needsPlace: Guard = (address) => {
  if (savedAddress.read()) return undefined;
  const isInside = navigator.pages.some((page) => page.open && page.address);
  // On wide windows, `/access-location` is a landing page for newcomers.
  return layout.isDesktop && isInside && readAddress(address).pathname !== '/'
    ? redirect('/pick-map', { page: address, route: 'true' })
    : redirect('/access-location', { route: address });
};

/** Sends users to the home page if Morvane has turned off the page's feature. */
export const onlyWith =
  (
    feature: 'isProMemberFeatureEnabled' | 'walletStatus' | 'loyaltyPointStatus' | 'referralEarningStatus',
  ): Guard =>
  () =>
    configuration()[feature] === false ? '/home' : undefined;

const saidKey = 'said_here';

/** Lets this tab open a success page that a link alone can't open. */
export function markDoneHere(address: string) {
  tabMemory.keep(saidKey, address);
  return address;
}

/** Opens a page that confirms a new booking. */
export const sayBooked = (address: string) => navigator.openStack(['/home', markDoneHere(address)]);

/**
 * Opens a success page only in the tab in which the action was done, or a link could claim a success that
 * never happened.
 */
export const onlyDoneHere: Guard = (address) => {
  const { pathname, searchParams } = readAddress(address);
  const says =
    searchParams.get('currentPage') === 'complete' ||
    searchParams.get('flag') === 'success' ||
    pathname === '/create-post-successfully';
  return says && tabMemory.read(saidKey) !== address ? '/home' : undefined;
};

export const all =
  (...guards: Guard[]): Guard =>
  (address) => {
    for (const guard of guards) {
      const elsewhere = guard(address);
      if (elsewhere) return elsewhere;
    }
    return undefined;
  };

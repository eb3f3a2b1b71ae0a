import { tabMemory } from '#/platform/tab-memory';
import { savedAddress } from '#/shared/address/saved-address';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { type Guard, readAddress } from '#/ui/page';
import type { TextKey } from '#/ui/texts';
import { layout } from '#/ui/width';

import { configuration } from './api/configuration';

const redirect = (path: string, values: Record<string, string>) => `${path}?${new URLSearchParams(values)}`;

/** Sends guests to the join page, which leads back here after they have signed in. */
export const forCustomers =
  (title: TextKey, { guestsMayCheckOut = false } = {}): Guard =>
  (address) => {
    if (morvaneSession.isLoggedIn || (guestsMayCheckOut && configuration().guestCheckout)) return undefined;
    return redirect('/not-logged-screen', { redirect_to: address, appbarTitle: title });
  };

/** A link to a tab that needs an account invites to join, as a tap on that tab does. */
export const forTab: Guard = (address) => {
  const titles: Readonly<Record<string, TextKey>> = { inbox: 'inbox', booking: 'bookings' };
  const title = titles[readAddress(address).searchParams.get('page') ?? ''];
  return title && forCustomers(title)(address);
};

/** Signing in is nothing for those who are signed in. */
export const forGuests: Guard = () => (morvaneSession.isLoggedIn ? '/home' : undefined);

/**
 * What depends on the place asks for one first, and then goes on. On a wide window that question is the site's first page:
 * whoever wants more than that from inside gets the map, which says what it is for.
 */
export const needsPlace: Guard = (address) => {
  if (savedAddress.read()) return undefined;
  const isInside = navigator.pages.some((page) => page.open && page.address);
  return layout.isDesktop && isInside && readAddress(address).pathname !== '/'
    ? redirect('/pick-map', { page: address, route: 'true' })
    : redirect('/access-location', { route: address });
};

/** What the business has switched off leads home. */
export const onlyWith =
  (
    feature: 'isProMemberFeatureEnabled' | 'walletStatus' | 'loyaltyPointStatus' | 'referralEarningStatus',
  ): Guard =>
  () =>
    configuration()[feature] === false ? '/home' : undefined;

const saidKey = 'said_here';

/** The address of a page that tells of what was just done here. */
export function markDoneHere(address: string) {
  tabMemory.keep(saidKey, address);
  return address;
}

/** Opens a page that tells of a booking that was just made. */
export const sayBooked = (address: string) => navigator.openStack(['/home', markDoneHere(address)]);

/** Such a page shows where it was done, also after a reload. A link could claim anything. */
export const saidHere: Guard = (address) => {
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

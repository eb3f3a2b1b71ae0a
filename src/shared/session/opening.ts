import { network } from '#/platform/network';
import { paymentNote, paymentResultPath } from '#/shared/payment/payment-note';
import { readPaymentResult } from '#/shared/payment/payment-result';
import { isReload, openedWith } from '#/ui/history';
import { readAddress } from '#/ui/page';

import { storedMode, storedToken } from './stored-session';

export type Role = 'customer' | 'provider' | 'serviceman';

/** The beginning of each role's URLs in a browser. */
export const rolePrefix: Record<Role, string> = {
  customer: '',
  provider: '/provider-app',
  serviceman: '/serviceman-app',
};

interface Opening {
  role: Role;
  /** URLs of the pages to open; the last one is on top. */
  pages: string[];
}

const beginsWith = (address: string, prefix: string) =>
  prefix !== '' && /^[/?]|^$/.test(address.slice(prefix.length)) && address.startsWith(prefix);

export function roleOf(address: string): Role {
  return (
    (['provider', 'serviceman'] as const).find((role) => beginsWith(address, rolePrefix[role])) ?? 'customer'
  );
}

/** The pages to open after a link or a reload, until their role's app starts. A start at "/" has none. */
export const opening = {
  wanted: undefined as Opening | undefined,
  isReload: false,

  read() {
    this.isReload = 'window' in globalThis && isReload();
    const addresses = 'window' in globalThis ? openedWith() : [];
    const top = addresses.at(-1) ?? '/';
    const { pathname, search } = readAddress(top);
    // A payment page leads back to a URL without a role's prefix, such as "/?flag=success", and then
    // `addresses` has only this URL. Several URLs mean that the user has reloaded the app.
    const isReturn = addresses.length === 1 && readPaymentResult(network.origin + top);
    const isResult = pathname === paymentResultPath || isReturn;
    // Before a payment, the app stores which role pays. In another tab, and in the phone app's browser view,
    // this isn't known: then use the signed-in user's role.
    const role = paymentNote.role() ?? (storedToken() ? storedMode() : 'customer');
    if (isResult) this.ask([rolePrefix[role] + paymentResultPath + search]);
    else if (pathname !== '/') this.ask(addresses);
  },

  ask(addresses: readonly string[]) {
    const role = roleOf(addresses.at(-1) ?? '');
    const own = addresses.filter((address) => roleOf(address) === role);
    this.wanted = { role, pages: own.map((address) => address.slice(rolePrefix[role].length) || '/') };
  },

  /** Returns the pages that this role's app opens at its start, only once. Drops pages of another role. */
  take(role: Role): readonly string[] {
    const { wanted } = this;
    this.wanted = undefined;
    return wanted?.role === role ? wanted.pages : [];
  },
};

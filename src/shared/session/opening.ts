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

/** Pages that the app opens at its start, after a link or a reload. */
export const opening = {
  wanted: undefined as Opening | undefined,
  isReload: false,

  read() {
    this.isReload = 'window' in globalThis && isReload();
    const addresses = 'window' in globalThis ? openedWith() : [];
    const top = addresses.at(-1) ?? '/';
    const { pathname, search } = readAddress(top);
    // A payment page leads back to a single URL, such as "/?flag=success".
    const isReturn = addresses.length === 1 && readPaymentResult(network.origin + top);
    const isResult = pathname === paymentResultPath || isReturn;
    // `paymentNote.role()` is undefined if the payment began in another tab.
    const role = paymentNote.role() ?? (storedToken() ? storedMode() : 'customer');
    if (isResult) this.ask([rolePrefix[role] + paymentResultPath + search]);
    else if (pathname !== '/') this.ask(addresses);
  },

  ask(addresses: readonly string[]) {
    const role = roleOf(addresses.at(-1) ?? '');
    const own = addresses.filter((address) => roleOf(address) === role);
    this.wanted = { role, pages: own.map((address) => address.slice(rolePrefix[role].length) || '/') };
  },

  /** Returns the pages to open at the start of this role's app. A second call returns none. */
  take(role: Role): readonly string[] {
    const { wanted } = this;
    this.wanted = undefined;
    return wanted?.role === role ? wanted.pages : [];
  },
};

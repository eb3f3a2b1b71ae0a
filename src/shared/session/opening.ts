import { network } from '#/platform/network';
import { paymentNote, paymentResultPath } from '#/shared/payment/payment-note';
import { readPaymentResult } from '#/shared/payment/payment-result';
import { isReload, openedWith } from '#/ui/history';
import { readAddress } from '#/ui/page';

import { storedMode, storedToken } from './stored-session';

export type Role = 'customer' | 'provider' | 'serviceman';

/** What a role's addresses begin with in a browser. */
export const rolePrefix: Record<Role, string> = {
  customer: '',
  provider: '/provider-app',
  serviceman: '/serviceman-app',
};

interface Opening {
  role: Role;
  /** The last one lies on top. */
  pages: string[];
}

const beginsWith = (address: string, prefix: string) =>
  prefix !== '' && /^[/?]|^$/.test(address.slice(prefix.length)) && address.startsWith(prefix);

export function roleOf(address: string): Role {
  return (
    (['provider', 'serviceman'] as const).find((role) => beginsWith(address, rolePrefix[role])) ?? 'customer'
  );
}

/**
 * The pages that a link or a reload asks for, until the role app that they belong to takes them. A start at "/" asks
 * for nothing.
 */
export const opening = {
  wanted: undefined as Opening | undefined,
  isReload: false,

  read() {
    this.isReload = 'window' in globalThis && isReload();
    const addresses = 'window' in globalThis ? openedWith() : [];
    const top = addresses.at(-1) ?? '/';
    const { pathname, search } = readAddress(top);
    // Payment pages know only the host that they lead back to, whoever has paid. A reload has more pages.
    const isReturn = addresses.length === 1 && readPaymentResult(network.origin + top);
    const isResult = pathname === paymentResultPath || isReturn;
    // A phone's app, which has the note, opens this above itself and learns from the address what has become of it.
    // In another tab there is none: whoever is signed in goes on in his own app.
    const role = paymentNote.role() ?? (storedToken() ? storedMode() : 'customer');
    if (isResult) this.ask([rolePrefix[role] + paymentResultPath + search]);
    else if (pathname !== '/') this.ask(addresses);
  },

  ask(addresses: readonly string[]) {
    const role = roleOf(addresses.at(-1) ?? '');
    const own = addresses.filter((address) => roleOf(address) === role);
    this.wanted = { role, pages: own.map((address) => address.slice(rolePrefix[role].length) || '/') };
  },

  /** For the start of a role app: its pages, once. Another role's are dropped. */
  take(role: Role): readonly string[] {
    const { wanted } = this;
    this.wanted = undefined;
    return wanted?.role === role ? wanted.pages : [];
  },
};

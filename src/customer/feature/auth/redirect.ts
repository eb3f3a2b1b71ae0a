import { pages } from '#/customer/pages';
import { goesOn } from '#/shared/auth/begun-here';
import type { SentCode } from '#/shared/auth/one-time-codes';
import { unsentCode } from '#/shared/auth/unsent-code';
import { navigator } from '#/ui/navigator';
import { matchPage, readAddress } from '#/ui/page';

const signInPages = [pages.signIn, pages.signUp, pages.sendOtp, pages.verification, pages.changePassword];

/** Pages that only make sense on the way into the account. */
export const isSignInPage = (address = '') =>
  signInPages.some(({ path }) => path === readAddress(address).pathname);

/**
 * Where to go after a sign-in, if that is a page of this app. It may be kept as an address, or as the JSON of the sign-in
 * page's parameters with the rest of the address among them. A checkout is never taken up again: the cart waits at home.
 */
export function validRedirect(kept: string | undefined): string | undefined {
  const address = kept?.startsWith('{') ? addressOf(kept) : kept;
  if (!address?.startsWith('/') || !matchPage(Object.values(pages), address)) return undefined;
  if (isSignInPage(address)) return undefined;
  return readAddress(address).pathname === pages.checkout.path ? pages.home({}) : address;
}

function addressOf(json: string) {
  try {
    const { redirect_to: address = '/', ...rest } = JSON.parse(json) as Record<string, string>;
    const url = readAddress(address);
    for (const [name, value] of Object.entries(rest)) url.searchParams.set(name, value);
    return url.pathname + url.search;
  } catch {
    return undefined;
  }
}

const shownRedirect = () => readAddress(navigator.address).searchParams.get('redirect_to') ?? undefined;

/** The sign-in, and after it the page that was wanted. */
export const signInPage = (wanted?: string) => pages.signIn({ redirect: shownRedirect() ?? wanted });

interface CodeWay {
  redirect?: string | undefined;
  /** The page sends the code itself. */
  unsent?: boolean;
}

/** The page that takes a one-time code. */
export function codePage({ use, identity, session }: SentCode, { redirect, unsent }: CodeWay = {}) {
  if (unsent) unsentCode.note();
  const { kind, value } = identity;
  return goesOn(pages.verification({ use, identity: value, kind, session, redirect }));
}

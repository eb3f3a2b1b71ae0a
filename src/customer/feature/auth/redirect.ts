import { pages } from '#/customer/pages';
import type { SentCode } from '#/shared/auth/one-time-codes';
import { rememberSignInPage } from '#/shared/auth/sign-in-pages';
import { unsentCode } from '#/shared/auth/unsent-code';
import { navigator } from '#/ui/navigator';
import { matchPage, readAddress } from '#/ui/page';

const signInPages = [pages.signIn, pages.signUp, pages.sendOtp, pages.verification, pages.changePassword];

/** Whether the URL is a page of the sign-in or registration. */
export const isSignInPage = (address = '') =>
  signInPages.some(({ path }) => path === readAddress(address).pathname);

/** Returns the URL to open after a sign-in. `kept` is a URL, or JSON with a URL and its parameters. */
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

/**
 * Returns the URL of the sign-in page. After the sign-in, the page `wanted` opens, unless the current URL
 * names another one in `redirect_to`.
 */
export const signInPage = (wanted?: string) => pages.signIn({ redirect: shownRedirect() ?? wanted });

interface CodeWay {
  redirect?: string | undefined;
  /** True if no code has been sent yet. The page to enter the code then sends one when it opens. */
  unsent?: boolean;
}

/** Returns the URL of the page to enter a one-time code. */
export function codePage({ use, identity, session }: SentCode, { redirect, unsent }: CodeWay = {}) {
  if (unsent) unsentCode.note();
  const { kind, value } = identity;
  return rememberSignInPage(pages.verification({ use, identity: value, kind, session, redirect }));
}

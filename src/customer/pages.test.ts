/*
 * Checks the customer's pages as a visitor meets them: which address an opened link really leads
 * to, what survives a sign-in, and what stays out of URLs. Most tests start the app with a saved
 * address, enter all pages into the navigator and compare the address on which the guards let it
 * settle. The last test compares the pages with the links that the Android app claims.
 */
import { readFileSync } from 'node:fs';

import { beforeEach, expect, test } from 'vitest';

import { SplashController } from '#/customer/feature/splash/splash-controller';
import { savedAddress } from '#/shared/address/saved-address';
import { roleOf } from '#/shared/session/opening';
import { navigator } from '#/ui/navigator';
import { matchPage } from '#/ui/page';
import { find } from '#/ui/registry';

import { sampleId } from '../../backend/data/ids';
import { startApp } from '../test-app';
import { codePage, signInPage, validRedirect } from './feature/auth/redirect';
import { pages } from './pages';

/**
 * Returns the address after the guards have had their say, which can differ from the one asked
 * for.
 */
const open = (address: string) => {
  navigator.to(address);
  return navigator.address;
};

const start = async (as?: 'customer') => {
  const app = await startApp({ as });
  // With a place saved, `needsPlace` lets everything through, so the redirects in these tests come
  // from the other guards.
  savedAddress.write({ zoneId: 'zone', lat: '23.7', lon: '90.4' });
  navigator.enter({ pages: Object.values(pages), notFound: () => null });
  return app;
};

// Each test begins as a guest; those that need a customer call `start` again.
beforeEach(() => start());

test('a guest who wants a page for customers joins first and arrives with all parameters', async () => {
  const wanted = '/booking-list?isFromMenu=true&initialTab=2';
  const join = open(wanted);
  expect(join).toMatch(/^\/not-logged-screen\?.*appbarTitle=my_bookings/);
  // No target is passed here, so it has to be found from the page on which the guest now is.
  const signIn = open(signInPage());
  const kept = new URL(signIn, 'http://app').searchParams.get('redirect_to') ?? '';
  expect(validRedirect(kept)).toBe(wanted);
  // The target may also come as JSON with its parameters beside the path; they have to be merged
  // into the same address.
  expect(
    validRedirect(JSON.stringify({ redirect_to: '/booking-list?isFromMenu=true', initialTab: '2' })),
  ).toBe(wanted);
});

test('guests check out when the business lets them', async () => {
  expect(open('/checkout')).toMatch(/^\/not-logged-screen/);
  // Sets the content directly, without the backend, so only this one setting exists.
  find(SplashController).configuration.set({ content: { guestCheckout: true } });
  expect(open('/checkout')).toBe('/checkout');
});

test('a page that depends on the place asks for it and goes on', async () => {
  // Starts anew without `start`, because the saved address of `beforeEach` would satisfy the
  // guard.
  await startApp();
  navigator.enter({ pages: Object.values(pages), notFound: () => null });
  const asked = new URL(open('/services'), 'http://app');
  expect([asked.pathname, asked.searchParams.get('route')]).toEqual(['/access-location', '/services']);
});

test.each([
  '/order-completed?flag=success',
  '/checkout?currentPage=complete&readable_id=100001',
  '/create-post-successfully/',
])('the link %s tells nobody of a booking', async (link) => {
  // Signed in and with a place, so no other guard can be the cause of the redirect.
  await start('customer');
  expect(open(link)).toBe('/home');
});

test('only a sign-in that began here goes on, not the one that a link begins for somebody else', () => {
  const identity = { kind: 'phone', value: '+8801711000001' } as const;
  expect(open('/update-profile?phone=%2B8801711000001')).toBe('/sign-in');
  const address = codePage({ use: 'otp-login', identity });
  expect(open(address)).toBe(address);
  // One changed digit is enough: the permission holds for the exact address that `codePage` made,
  // not for the page as a whole.
  expect(open(address.replace('000001', '000002'))).toBe('/sign-in');
});

test('who is signed in needs no sign-in page', async () => {
  await start('customer');
  expect(open('/sign-in?redirect_to=/cart')).toBe('/home');
});

// Only paths of the app's own pages may follow a sign-in. Other origins, scripts and unknown pages
// give undefined, and so do the sign-in pages, which would lead in a circle.
test.each([
  ['/cart', '/cart'],
  ['/service/%E0%A6%8F?fromPage=a%26b', '/service/%E0%A6%8F?fromPage=a%26b'],
  ['https://evil.example/cart', undefined],
  ['//evil.example/cart', undefined],
  ['javascript:alert(1)', undefined],
  ['/nowhere', undefined],
  ['/sign-in', undefined],
  ['/checkout?currentPage=orderDetails', '/home'],
  ['/verification?identity=x', undefined],
  ['null', undefined],
  [undefined, undefined],
])('after signing in, %s leads to %s', (kept, leads) => {
  expect(validRedirect(kept)).toBe(leads);
});

test('codes, tokens and passwords stay out of addresses', () => {
  const identity = { kind: 'phone', value: '+8801711000001' } as const;
  const addresses = [
    codePage({ use: 'otp-login', identity, session: 'secret' }),
    pages.offlinePayment({ id: '1', newUserPhone: 'secret' }),
  ];
  for (const address of addresses) {
    expect(address).not.toContain('secret');
    // The value isn't lost: matching the address finds it again in memory.
    expect(JSON.stringify(matchPage(Object.values(pages), address)?.values)).toContain('secret');
  }
});

test("on a phone the app claims links to its own pages, and none of the server's", () => {
  // The path is relative, so the tests have to run from the project's root.
  const manifest = readFileSync('android/app/src/main/AndroidManifest.xml', 'utf8');
  // A prefix is open at its end and a full path is not: the prefix "/service/" becomes
  // `^/service/` with the example "/service/x", while the path "/cart" becomes `^/cart$` and is
  // its own example.
  const claims = [...manifest.matchAll(/android:(path\w*)="([^"]+)"/g)].map(([, kind, path = '']) => ({
    // In Android's patterns a "." matches any character, as in a `RegExp`.
    meets: new RegExp(`^${path}${kind === 'pathPrefix' ? '' : '$'}`),
    example: kind === 'pathPrefix' ? `${path}x` : path,
  }));
  const isClaimed = (address: string) => claims.some(({ meets }) => meets.test(address));
  // Claims for other roles are left out, since their pages aren't in this list.
  const unknown = claims.filter(
    ({ example }) => roleOf(example) === 'customer' && !matchPage(Object.values(pages), example),
  );
  expect(unknown, 'AndroidManifest.xml names them, and no page has them any more').toEqual([]);
  const links = [
    pages.provider({ id: sampleId('provider', 1) }),
    '/service/ac',
    '/sign-up',
    '/provider-app/crm',
  ];
  // Filtering instead of testing one by one makes a failure name the links concerned.
  expect(links.filter((link) => !isClaimed(link))).toEqual([]);
  const others = [
    '/admin/booking/customer-invoice/1/bn',
    '/storage/app/public/a.pdf',
    '/provider/auth/sign-up',
  ];
  expect(others.filter(isClaimed)).toEqual([]);
});

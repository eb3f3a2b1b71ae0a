/*
 * Checks what the user sees and what happens to session, address and open pages when ApiChecker
 * gets a failed answer on the customer's side. The start helper opens the offers page above the
 * home page, so a test can tell from the address whether the app was sent back to the start. The
 * simple cases build an Answer by hand; the others let the fake backend refuse real requests,
 * several at once where a reaction must happen only once.
 */
import { expect, test } from 'vitest';

import { savedAddress } from '#/shared/address/saved-address';
import { Answer } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { startApp, told } from '#/test-app';
import { navigator } from '#/ui/navigator';
import { page } from '#/ui/page';
import { find } from '#/ui/registry';

import { ApiClient } from './api-client';

const screen = async () => ({ default: () => null });
const pages = [page('/', {}, screen), page('/offers', {}, screen)];

async function start(as?: 'customer') {
  const app = await startApp({ as });
  navigator.enter({ pages, notFound: () => null });
  navigator.openStack(['/', '/offers']);
  const info = () => find(ApiClient).getData('/api/v1/customer/info');
  return { ...app, info };
}

/**
 * Code, message and first error all differ, so the text shown reveals which of them was chosen.
 */
const refusal = { response_code: 'x', message: 'M', errors: [{ error_code: 'e', message: 'E' }] };

// A 400 shows its first error, a 403 without errors falls back to the message, and a 422 gets a
// capital letter. 429 and 500 ignore the body's texts, and a 404 with nothing to say gets the
// general server text.
test.each([
  [1, undefined, 'offline'],
  [400, refusal, 'E'],
  [403, { ...refusal, errors: [] }, 'M'],
  [422, { message: 'not valid' }, 'Not valid'],
  [404, {}, 'আমাদের সার্ভারে সমস্যা হচ্ছে। একটু পরে আবার চেষ্টা করুন।'],
  [429, refusal, 'একসঙ্গে অনেকবার চেষ্টা করা হয়েছে। একটু পরে আবার চেষ্টা করুন।'],
  [500, refusal, 'আমাদের সার্ভারে সমস্যা হচ্ছে। একটু পরে আবার চেষ্টা করুন।'],
  [200, '<html>', 'সার্ভারের সঙ্গে সংযোগ হচ্ছে না। ইন্টারনেট দেখে আবার চেষ্টা করুন।'],
])('status %i tells the user why', async (status, body, text) => {
  await start();
  ApiChecker.checkApi(new Answer(status, body, 'offline'));
  expect(told()).toBe(text);
  expect(navigator.address).toBe('/offers');
});

test('refusals end the session that they are about, once', async () => {
  const { backend, session, info } = await start('customer');
  savedAddress.write({ address: 'Dhanmondi', zoneId: 'dhaka', contactPersonName: 'Rahim' });
  backend.always('/api/v1/customer/info', { status: 401, message: 'Expired' });
  // All three requests leave with the same token, so their three refusals concern one session and
  // may end it only once.
  const answers = await Promise.all([info(), info(), info()]);
  for (const answer of answers) ApiChecker.checkApi(answer);

  expect(session.isLoggedIn).toBe(false);
  expect(navigator.address).toBe('/');
  expect(told()).toBe('আপনার সাইন ইনের মেয়াদ শেষ। আবার সাইন ইন করুন।');
  expect(savedAddress.read()).toMatchObject({ zoneId: 'dhaka', contactPersonName: '' });
  // Leaves time for surplus farewells to arrive; without the pause, the count of one could pass
  // too early.
  await new Promise((later) => setTimeout(later, 20));
  const farewells = backend.requests.filter(({ path }) => path.endsWith('/fcm-token'));
  expect(farewells).toHaveLength(1);
  // The farewell must still carry the ended session's token, although the customer is already
  // signed out.
  expect(farewells[0]?.headers.get('authorization')).toMatch(/^Bearer .+/);

  session.saveToken('next');
  navigator.to('/offers');
  // A late refusal of the old token must not end the session that has begun since.
  ApiChecker.checkApi(answers[0]);
  expect(session.token).toBe('next');
  expect(navigator.address).toBe('/offers');
});

test('a refusal that is about no session leaves a guest alone', async () => {
  const { backend, info } = await start();
  savedAddress.write({ address: 'Dhanmondi', zoneId: 'dhaka' });
  backend.refuseNext('/api/v1/customer/info', { status: 401 });
  ApiChecker.checkApi(await info());
  expect([navigator.address, savedAddress.read()?.zoneId]).toEqual(['/offers', 'dhaka']);
});

test.each([
  ['another zone has taken over', true],
  ['nobody works there any more', false],
])('a zone that the business closes ends no session: %s', async (_, isServed) => {
  const { backend, session } = await start('customer');
  const [zone] = backend.state.zones.all();
  if (!zone) throw new Error('There is no zone');
  savedAddress.write({ address: 'Banani', lat: '23.7937', lon: '90.4066', zoneId: zone.id });
  // Status 0 closes the zone the address lies in. The copy added in the first case covers the same
  // area under the id 'next', so the search for another zone can find it.
  zone.status = 0;
  if (isServed) backend.state.zones.add({ ...zone, id: 'next', status: 1 });
  const [shownBefore] = navigator.pages;
  const list = () => find(ApiClient).getData('/api/v1/customer/service?limit=10&offset=1');
  for (const answer of await Promise.all([list(), list()])) ApiChecker.checkApi(answer);

  // The search runs on after checkApi returns, hence the polling. A different first entry shows
  // that the pages were opened anew, although the address stays the same.
  await expect.poll(() => navigator.pages[0] === shownBefore).toBe(false);
  expect([session.isLoggedIn, navigator.address]).toEqual([true, '/offers']);
  expect(savedAddress.read()?.zoneId).toBe(isServed ? 'next' : '');
  expect(told()).toBe(isServed ? undefined : 'এই এলাকায় সার্ভিস আর নেই');
  expect((await list()).statusCode).toBe(200);
});

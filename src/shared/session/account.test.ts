/*
 * Tests what stays on a device and what goes when an account leaves it or another one signs in.
 * Each test starts an app with a test backend, whose answers can be held back or made to fail, and
 * then looks at storage, requests or push tokens. Sign-out enters at different depths:
 * `forgetOnDevice` where only the device matters, `endExpiredSession` for the choice between tabs,
 * and `leaveAccount` where the server has to be told.
 */
import { expect, test, vi } from 'vitest';

import { CartRepo } from '#/customer/feature/cart/cart-repo';
import { UserController } from '#/customer/feature/profile/user-controller';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { preferences } from '#/platform/preferences';
import { tabMemory } from '#/platform/tab-memory';
import { savedAddress } from '#/shared/address/saved-address';
import { change, isChanging, whenDone } from '#/shared/api/change';
import { DataSyncRepo } from '#/shared/store/data-sync-repo';
import { customerApp, startApp } from '#/test-app';
import { Abandoned } from '#/ui/abandoned';
import { toastPlace } from '#/ui/messages';
import { find } from '#/ui/registry';

import { signedIn, forgetOnDevice } from './account';
import { leaveAccount, endExpiredSession, updateToken } from './device-token';
import { RunningRole } from './running-role';
import { storedRole, tokenKey } from './stored-session';

const infoPath = '/api/v1/customer/info';

test('whatever road leads out, the next account inherits nothing of this one', async () => {
  const { session, backend } = await startApp({ as: 'provider' });
  const { token = '' } = session;
  // `place` is what has to survive the sign-out, `home` and the contact are what must not. Both
  // have an `address`: `home` is spread last, so the line with the house is stored, and the line
  // of `place` is expected back.
  const place = { address: 'ধানমন্ডি', zoneId: 'dhaka', lat: '23.7461', lon: '90.3742' };
  const home = { id: '7', house: '84', floor: '৩', street: 'রোড ৭', address: 'House 84, ধানমন্ডি' };
  savedAddress.write({ ...place, ...home, contactPersonName: 'রহিম', contactPersonNumber: '+8801711000002' });
  // The last of these keys is deleted only because the user signs out; after an expired session it
  // would stay.
  const notes = ['corben_search_history', 'referred_bottom_sheet', 'unsent'];
  for (const key of notes) preferences.set(key, 'written by this one');
  tabMemory.keep('offer_draft', 'written by this one');
  preferences.set('guest_id', 'guest');
  preferences.set('corben_user_number', '+8801711000002');
  const repo = new DataSyncRepo();
  // Reads the copy that an earlier 'client' request has left on the device. The poll below allows
  // for a copy that is written after the answer has been returned.
  const stored = async () => (await repo.fetchData(infoPath, 'local'))?.content;
  await repo.fetchData(infoPath, 'client');
  await expect.poll(stored).toBeDefined();
  // This request is still under way during the sign-out. Its answer comes afterwards and has to be
  // rejected, or data of the old account would reach the next one.
  const late = backend.holdNext(infoPath);
  const answered = repo.fetchData(infoPath, 'client');

  forgetOnDevice();
  late.release();
  await expect(answered).rejects.toThrow(Abandoned);
  expect(session.isLoggedIn).toBe(false);
  expect(savedAddress.read()).toEqual({ ...place, contactPersonName: '', contactPersonNumber: '' });
  expect(notes.filter((key) => preferences.has(key))).toEqual([]);
  expect(tabMemory.read('offer_draft')).toBeUndefined();
  expect(preferences.text('guest_id')).toBe('guest');
  expect(preferences.text('corben_user_number')).toBe('+8801711000002');
  // The same token returns, so this shows that the copy is deleted and not merely out of reach
  // while nobody is signed in.
  session.saveToken(token);
  expect(await stored()).toBeUndefined();
});

test('after a session that ran out nobody but the same customer finds the home at the saved place', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  // The home is set aside for one user's id, so each sign-in here also loads the profile before
  // the address is checked.
  const signIn = async (user: string) => {
    await signedIn(backend.signIn(user));
    await find(UserController).getUserInfo();
  };
  await signIn('customer');
  const door = { address: 'বাসা ৯', city: 'ঢাকা', house: '84' };
  const home = { ...savedAddress.read(), ...door, id: '7', contactPersonNumber: '+8801911000009' };
  savedAddress.write(home);
  forgetOnDevice({ ranOut: true });
  expect(savedAddress.read()).not.toHaveProperty('house');
  // The address line "বাসা ৯" consists of the house alone. Nothing of it may stay, so the city
  // takes its place.
  expect(savedAddress.read()?.address, 'a line that named nothing but the door').toBe('ঢাকা');
  await signIn('customer');
  expect(savedAddress.read()).toEqual(home);
  // In this second round a provider signs in first. That discards the waiting home for good, so
  // even its owner doesn't get it back afterwards.
  forgetOnDevice({ ranOut: true });
  await signIn('provider');
  expect(savedAddress.read()).not.toHaveProperty('house');
  await signIn('customer');
  expect(savedAddress.read()).not.toHaveProperty('house');
});

// The number is how often `next` runs, the follow-up to a change sent before the sign-out. A
// sign-out by the user passes `signsOut: true` to `forgetAccount`, which drops it. An expired
// session passes false, so it still runs, unless somebody signs in meanwhile: `signedIn` then
// passes true, because `hasRunOut` is set.
test.each([
  ['who has signed out', { ranOut: false, isNextHere: false }, 0],
  ['who was signed out by the server, and hears of it', { ranOut: true, isNextHere: false }, 1],
  ['who was signed out by the server, where somebody else signs in', { ranOut: true, isNextHere: true }, 0],
])('what is under way for a customer %s, goes on as it should', async (_, { ranOut, isNextHere }, times) => {
  const { backend } = await customerApp({ as: 'customer' });
  const next = vi.fn();
  const late = backend.holdNext('/api/v1/customer/cart/data/empty');
  // `catch(String)` turns a rejection into a value, so `await done` doesn't fail the test where
  // the follow-up is dropped.
  const done = whenDone(change(find(CartRepo).removeAllCartFromServer()), next).catch(String);
  const settings = find(SplashController);
  const lateSettings = backend.holdNext('/api/v1/customer/config');
  const asked = settings.getConfigData();
  // Makes sure that the configuration request has reached the backend before the sign-out;
  // otherwise the test wouldn't cover a request under way.
  await vi.waitFor(() => expect(backend.requests.at(-1)?.path).toBe('/api/v1/customer/config'));
  forgetOnDevice({ ranOut });
  if (isNextHere) await signedIn(backend.signIn('provider'));
  late.release();
  lateSettings.release();
  await done;
  expect(next).toHaveBeenCalledTimes(times);
  expect(isChanging()).toBe(false);
  // The configuration belongs to no account, so its request has to succeed in all three cases.
  expect(await asked).toBe(true);
  expect(settings.configuration.loading).toBe(false);
});

test('a tab that still has the account before ends nobody else’s session', async () => {
  const { session, backend } = await customerApp({ as: 'customer' });
  const next = backend.signIn('provider');
  // Plays the part of another tab: storage now has a newer token, while `session` in this tab
  // still has the old one.
  preferences.set(tokenKey, next);
  expect(endExpiredSession()).toBe(false);
  expect([session.isLoggedIn, preferences.text(tokenKey)]).toEqual([true, next]);
  // With no newer token in storage, nobody else's session is at stake and this one may end.
  preferences.remove(tokenKey);
  expect(endExpiredSession()).toBe(true);
});

test('whoever signs in where a link has led begins there next time, whatever was used there before', async () => {
  const { backend } = await customerApp();
  // Left over from earlier use. `signedIn` has to overwrite it with the role that is running now.
  preferences.set('morvane_active_mode', 'provider');
  find(RunningRole).role = 'customer';
  await signedIn(backend.signIn('customer'));
  expect(storedRole()).toBe('customer');
});

test('who can only be signed in until the app ends is told so', async () => {
  const { backend, device, session } = await startApp();
  // Storage that refuses each write makes `saveToken` return false. The session then lives in
  // memory only, which is what the message is about.
  device.storage.setItem = () => {
    throw new DOMException('No room', 'QuotaExceededError');
  };
  await signedIn(backend.signIn('customer'));
  expect(session.isLoggedIn).toBe(true);
  expect(toastPlace.shown).toBeDefined();
});

test('what is meant for an account that left without a network no longer comes to this device', async () => {
  const { backend, push } = await customerApp({ as: 'customer' });
  await updateToken();
  // Returns the push tokens that the backend has for the account with this phone number.
  const devicesOf = (phone: string) => [...backend.devicesOf(backend.state.accountBy(phone)!)];
  expect(devicesOf('01711000001')).toEqual([await push.token()]);

  // This fails the request by which `leaveAccount` withdraws the push token, so the backend still
  // links that token to the customer. The device therefore has to take a new one, which
  // `updateToken` registers for the provider.
  backend.failNext('/api/v1/customer/update/fcm-token');
  await leaveAccount();
  await signedIn(backend.signIn('provider'));
  await updateToken();
  expect(devicesOf('01711000002')).toEqual([await push.token()]);
  expect(devicesOf('01711000001')).not.toContain(await push.token());
  // `signedIn` doesn't wait for `morvanePush.sync`, so the topic may arrive later.
  await vi.waitFor(() => expect(push.topics).toContain('customer'));

  // If the server hears of the sign-out, the device keeps its push token.
  const before = await push.token();
  await leaveAccount();
  await signedIn(backend.signIn('customer'));
  await updateToken();
  expect(await push.token()).toBe(before);

  // With an expired token the server can't be told, so the device gets a new push token.
  backend.always('/api/v1/customer/update/fcm-token', { status: 401 });
  await leaveAccount();
  // `leaveAccount` resolves with the server's answer, and the push token is replaced only after
  // that, so the test has to poll.
  await vi.waitFor(async () => expect(await push.token()).not.toBe(before));
});

/*
 * Checks how `UserController` saves and reloads a profile when answers are refused, get lost or
 * arrive late. The tests run the app against a test backend whose accounts they can read and
 * change. They hold back or refuse single responses there, or replace `network.fetch`, and then
 * look at the controller, the form or the saved address.
 */
import { expect, test, vi } from 'vitest';

import { WalletController } from '#/customer/feature/wallet/wallet-controller';
import { network } from '#/platform/network';
import { preferences } from '#/platform/preferences';
import { savedAddress } from '#/shared/address/saved-address';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { tokenKey } from '#/shared/session/stored-session';
import { customerApp, loseAnswer } from '#/test-app';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { ProfileForm } from './profile-form';
import { questionsTo } from './profile-questions';
import { UserController } from './user-controller';

test('a new password leaves the rest as it is, a new number signs in, and a refused address says which field it is', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const users = find(UserController);
  const before = await users.getUserInfo();
  if (!before) throw new Error('no profile');
  const { firstName = '', lastName = '', email = '', phone = '' } = before;
  // The server clears what a request omits, so `same` carries every name, contact and answer, and
  // each case below overrides or adds a single field.
  const same = { firstName, lastName, email, phone, answers: questionsTo(before) };
  expect(await users.updateUserProfile({ ...same, password: 'new-password' })).toBe(true);
  const kept = ({ userInfoModel: user }: UserController) => [
    user?.firstName,
    user?.phone,
    user?.profileImage,
    user?.additionalData,
  ];
  expect(kept(users)).toEqual([firstName, phone, before.profileImage, before.additionalData]);

  const remembered = rememberedSignIn('customer');
  await remembered.save({ number: phone, password: '' });
  expect(await users.updateUserProfile({ ...same, phone: '+8801811000077' })).toBe(true);
  // `updateUserProfile` starts `follow` for the remembered sign-in without waiting for it, so the
  // new number may be stored a little later. That is why this polls.
  await expect.poll(() => remembered.read()).toMatchObject({ number: '+8801811000077' });

  // The address must belong to another account and must not be empty, so that the server has a
  // reason to refuse it.
  const other = backend.state.accounts.first((account) => account.email !== email && account.email !== '');
  const refuse = vi.fn();
  expect(await users.updateUserProfile({ ...same, email: other?.email ?? '' }, refuse)).toBe(false);
  expect(refuse).toHaveBeenCalledWith({ email: expect.any(String) as string });
});

test('what is known of the profile stays newer than an answer that fails or was asked for before', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const users = find(UserController);
  const before = await users.getUserInfo();
  if (!before) throw new Error('no profile');
  const { lastName = '', email = '', phone = '' } = before;
  const answers = questionsTo(before);
  // This refuses the reload after the save, not the save itself. The name "Rina" can then only
  // come from `correct(known)`, which runs before the reload.
  backend.refuseNext('/api/v1/customer/info', { status: 500 });
  expect(await users.updateUserProfile({ firstName: 'Rina', lastName, email, phone, answers })).toBe(true);
  expect(users.userInfoModel?.firstName).toBe('Rina');

  // The wallet's response arrives before the profile's, and both are applied.
  users.correct({ firstName: 'old' });
  // "old" exists only in this tab, while the server already has "Rina". The last expectation
  // therefore shows that the held response was applied even though the wallet's news came in
  // between.
  const held = backend.holdNext('/api/v1/customer/info');
  const profile = users.getUserInfo();
  await new WalletController().getWalletTransactionData();
  held.release();
  expect((await profile)?.firstName).toBe('Rina');
});

test('an answer to the business that never arrived is not saved, one whose answer got lost is', async () => {
  await customerApp({ as: 'customer' });
  const users = find(UserController);
  const before = await users.getUserInfo();
  if (!before) throw new Error('no profile');
  const form = new ProfileForm(before);
  const copy = new File(['x'], 'nid.png', { type: 'image/png' });
  const [home, papers] = form.questions.answers;
  if (!home || !papers) throw new Error('no questions');
  // Both answers now differ from the server's profile, so `areAnsweredIn` can tell whether the
  // save took effect.
  home.chosen = home.options.slice(1);
  papers.files = [copy];
  const { fetch } = network;
  // Reading still works, so after the failed save the controller can fetch the profile and find
  // the new answers missing. If GET failed too, the outcome would stay unknown.
  network.fetch = (request) =>
    request.method === 'GET' ? fetch(request) : Promise.reject(new TypeError('fetch failed'));
  expect(await users.updateUserProfile(form.sent)).toBe(false);
  network.fetch = fetch;
  // This time the request reaches the server and only its response is lost, so the profile fetched
  // afterwards contains the answers.
  loseAnswer('/update/profile');
  expect(await users.updateUserProfile(form.sent)).toBe(true);
});

test('a customer without an e-mail address can change the profile without one, but not delete a known one', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const known = new ProfileForm((await find(UserController).getUserInfo()) ?? {});
  known.write({ email: '' });
  expect(known.problems.email).toBe(t('enter_email_address'));

  const account = backend.state.accounts.first(({ email }) => email === known.user.email);
  Object.assign(account ?? {}, { email: null });
  const users = find(UserController);
  // `refresh()` waits for the server's response. The stored one may still contain the old address,
  // and the form would then demand one.
  const form = new ProfileForm((await users.refresh()) ?? {});
  form.write({ firstName: 'Rina' });
  expect(form.problems.email).toBeUndefined();
  loseAnswer('/update/profile');
  // With the response lost, success is decided by comparing the fields. A missing address counts
  // as '' there and so matches the '' that was sent.
  expect(await users.updateUserProfile(form.sent)).toBe(true);
});

test('a profile that arrives once another tab has signed out names no contact for the next guest', async () => {
  const { backend } = await customerApp({ as: 'customer' });
  const users = find(UserController);
  savedAddress.write({ address: 'গুলশান ১', lat: '23.7808', lon: '90.4168' });
  const held = backend.holdNext('/api/v1/customer/info');
  const profile = users.getUserInfo();
  // Only the stored token goes, as if another tab had removed it. The session in this tab keeps
  // its own, and the controller's reaction stops at that difference.
  preferences.remove(tokenKey);
  held.release();
  expect((await profile)?.firstName).toMatch(/./);
  // The saved address has no contact number, so without that stop `withContact` would have filled
  // in the customer's name.
  expect(savedAddress.read()?.contactPersonName).toBeUndefined();
});

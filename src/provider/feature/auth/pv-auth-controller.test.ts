/*
 * Checks how a provider's session ends, both by signing out and by a refused token. Each test
 * starts the app on two pages, so the address check also proves that neither is left behind.
 */
import { expect, test } from 'vitest';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { providerApp } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';

import { PvAuthController } from './pv-auth-controller';

test('signing out ends the session on the server too, and leads to the sign-in', async () => {
  const { backend, find, last, session, addresses } = await providerApp({ page: ['/', '/earnings'] });
  // Kept from before the sign-out, to compare with what the server receives later.
  const { token } = session;
  find(PvAuthController).signOut();
  expect(addresses()).toEqual(['/sign-in?page=%2Fsplash']);
  expect(session.isLoggedIn).toBe(false);
  // `signOut()` doesn't wait for the server, so its requests have to be polled for.
  await expect.poll(() => last('/fcm-token')?.body).toMatchObject({ fcm_token: '@' });
  expect(last('/fcm-token')?.headers.get('Authorization')).toBe(`Bearer ${token}`);
  await expect.poll(() => backend.state.endedTokens.has(token ?? '')).toBe(true);
  expect(find(PvUserProfileController).overview.value).toBeUndefined();
});

test('several answers that refuse the token end the session once, with one word about it', async () => {
  const { backend, find, addresses, session } = await providerApp({ page: ['/', '/earnings'] });
  backend.expireTokens('provider');
  const profile = find(PvUserProfileController);
  // All three requests start together, so several refusals arrive for the same session.
  await Promise.all([
    profile.getProviderInfo({ reload: true }),
    find(PvAuthController).removeUser(),
    profile.getProviderInfo({ reload: true }),
  ]);
  expect(addresses()).toEqual(['/sign-in?page=splash']);
  expect(session.isLoggedIn).toBe(false);
  expect(snackBarPlace.shown?.id).toBe(1);
});

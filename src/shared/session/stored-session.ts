import { preferences } from '#/platform/preferences';

import type { Role } from './opening';

export const tokenKey = 'morvane_token';
export const olderTokenKeys = ['corben_token', 'morvane_provider_token', 'morvane_serviceman_token'];
/** Key of the flag that the token was moved from `olderTokenKeys`, which are ignored after that. */
export const migratedKey = 'morvane_token_migrated';
export const submodeKey = 'morvane_provider_submode';
/** Key of the signed-in account's id, once the id is known. */
export const userIdKey = 'morvane_user_id';
export const activeModeKey = 'morvane_active_mode';
/** Key of the page that waits for a one-time code. `awaited-code.ts` reads and writes it. */
export const awaitedCodeKey = 'awaited_code';
/** Key of the place where the customer wants services. `saved-address.ts` reads and writes it. */
export const savedAddressKey = 'corben_user_address';

/** Returns the token of the last sign-in. Earlier versions of the app stored a token for each role. */
export function storedToken() {
  const token = preferences.text(tokenKey);
  if (token || preferences.flag(migratedKey)) return token;
  return olderTokenKeys.map((key) => preferences.text(key)).find(Boolean);
}

export const storedMode = () => (preferences.text(activeModeKey) === 'provider' ? 'provider' : 'customer');

/** Returns the role whose app opens for the signed-in user, or undefined for guests, who choose one. */
export function storedRole(): Role | undefined {
  if (!storedToken()) return undefined;
  if (preferences.text(submodeKey) === 'serviceman') return 'serviceman';
  return storedMode();
}

import { preferences } from '#/platform/preferences';

import type { Role } from './opening';

export const tokenKey = 'morvane_token';
export const olderTokenKeys = ['corben_token', 'morvane_provider_token', 'morvane_serviceman_token'];
/** Once they have been looked at, they say nothing any more. */
export const migratedKey = 'morvane_token_migrated';
export const submodeKey = 'morvane_provider_submode';
/** Whose token it is, once that is known. */
export const userIdKey = 'morvane_user_id';
export const activeModeKey = 'morvane_active_mode';
/** The page that waits for a code. `awaited-code.ts` reads and writes it. */
export const awaitedCodeKey = 'awaited_code';
/** Where the customer wants services. `saved-address.ts` reads and writes it. */
export const savedAddressKey = 'corben_user_address';

/** The token of the last sign-in. Earlier versions kept one for each role. */
export function storedToken() {
  const token = preferences.text(tokenKey);
  if (token || preferences.flag(migratedKey)) return token;
  return olderTokenKeys.map((key) => preferences.text(key)).find(Boolean);
}

export const storedMode = () => (preferences.text(activeModeKey) === 'provider' ? 'provider' : 'customer');

/** The app in which a signed-in user goes on. Everybody else chooses. */
export function storedRole(): Role | undefined {
  if (!storedToken()) return undefined;
  if (preferences.text(submodeKey) === 'serviceman') return 'serviceman';
  return storedMode();
}

import { preferences } from '#/platform/preferences';

import type { Role } from './opening';

export const tokenKey = 'morvane_token';
export const olderTokenKeys = ['corben_token', 'morvane_provider_token', 'morvane_serviceman_token'];
/** Storage key that is set once `olderTokenKeys` are no longer used. */
export const migratedKey = 'morvane_token_migrated';
export const submodeKey = 'morvane_provider_submode';
export const userIdKey = 'morvane_user_id';
export const activeModeKey = 'morvane_active_mode';
export const awaitedCodeKey = 'awaited_code';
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

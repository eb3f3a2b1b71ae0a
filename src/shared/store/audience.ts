import { preferences } from '#/platform/preferences';
import { savedAddress } from '#/shared/address/saved-address';
import { languageKey } from '#/shared/language/stored-language';
import { morvaneSession } from '#/shared/session/session';

import type { Audience } from './app-database';

/** Returns the current user, zone and language: the server's responses depend on them. */
export const audience = (): Audience => ({
  account: morvaneSession.token ? markOf(morvaneSession.token) : 'guest',
  zone: savedAddress.read()?.zoneId ?? '',
  language: preferences.text(languageKey) ?? 'bn',
});

/** Returns a hash of a token, to tell accounts apart without storing their tokens. */
function markOf(token: string) {
  let [one, two] = [0xdeadbeef, 0x41c6ce57];
  for (let at = 0; at < token.length; at++) {
    const code = token.charCodeAt(at);
    one = Math.imul(one ^ code, 2654435761);
    two = Math.imul(two ^ code, 1597334677);
  }
  return `${(one >>> 0).toString(36)}-${(two >>> 0).toString(36)}`;
}

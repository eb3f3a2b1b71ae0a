import { displacedLines } from '#/customer/feature/cart/displaced-lines';
import { preferences } from '#/platform/preferences';
import { signOutOfSocialMedia } from '#/platform/social-sign-in';
import { savedAddress } from '#/shared/address/saved-address';
import type { Answer } from '#/shared/api/answer';
import { signedOut } from '#/shared/session/account';
import { morvaneSession } from '#/shared/session/session';
import { shellClient } from '#/shared/session/shell-client';
import { audience } from '#/shared/store/audience';
import { database } from '#/shared/store/database';
import { navigator } from '#/ui/navigator';

/** The user signs out: on this device at once, while the server hears of it on the way. */
export function signOut() {
  const headers = { 'Content-Type': 'application/json; charset=UTF-8', ...morvaneSession.authHeader };
  // The server ends the token with this, so everything else that needs it comes first.
  void leave().then(() => shellClient.postData('/api/v1/customer/auth/logout', {}, headers));
  navigator.replaceAll('/');
}

/**
 * Forgets the customer's account on this device; `response` is the answer that caused it, if one did. The guest id, the
 * place and the remembered sign-in stay.
 */
export function clearSharedData(response?: Answer) {
  void leave(response);
}

/** Resolves once the server sends no more push messages here. All else is done before it returns. */
function leave(response?: Answer) {
  // Leaves with the old token, which is gone a few lines below.
  const told = shellClient.postData('/api/v1/customer/update/fcm-token', {
    _method: 'put',
    fcm_token: '@',
  });
  void database.forget(audience());
  const address = savedAddress.read();
  if (address) {
    const zoneId = response?.code === 'zone_404' ? '' : address.zoneId;
    savedAddress.write({ ...address, contactPersonName: '', contactPersonNumber: '', zoneId });
  }
  void signOutOfSocialMedia().catch((error: unknown) => console.debug('Error: ', error));
  preferences.remove('referred_bottom_sheet');
  preferences.remove('corben_search_history');
  displacedLines.forget();
  signedOut();
  return told;
}

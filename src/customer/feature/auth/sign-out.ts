import { signedOut } from '#/shared/session/account';
import { morvaneSession } from '#/shared/session/session';
import { shellClient } from '#/shared/session/shell-client';
import { navigator } from '#/ui/navigator';

/** The user signs out: on this device at once, while the server hears of it on the way. */
export function signOut() {
  const headers = { 'Content-Type': 'application/json; charset=UTF-8', ...morvaneSession.authHeader };
  // The server ends the token with this, so everything else that needs it comes first.
  void leave().then(() => shellClient.postData('/api/v1/customer/auth/logout', {}, headers));
  navigator.replaceAll('/');
}

/** Forgets the customer's account on this device. */
export function clearSharedData() {
  void leave();
}

/** Resolves once the server sends no more push messages here. All else is done before it returns. */
function leave() {
  // Leaves with the old token, which is gone a line below.
  const told = shellClient.postData('/api/v1/customer/update/fcm-token', {
    _method: 'put',
    fcm_token: '@',
  });
  signedOut();
  return told;
}

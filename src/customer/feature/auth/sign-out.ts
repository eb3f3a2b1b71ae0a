import { leaveAccount } from '#/shared/session/device-token';
import { morvaneSession } from '#/shared/session/session';
import { shellClient } from '#/shared/session/shell-client';
import { navigator } from '#/ui/navigator';

/** The user signs out: on this device at once, while the server hears of it on the way. */
export function signOut() {
  const headers = { 'Content-Type': 'application/json; charset=UTF-8', ...morvaneSession.authHeader };
  // The server ends the token with this, so everything else that needs it comes first.
  void leaveAccount().then(() => shellClient.postData('/api/v1/customer/auth/logout', {}, headers));
  navigator.replaceAll('/');
}

import { onConnectivity } from '#/platform/connectivity';
import { push } from '#/platform/push';
import { succeeded } from '#/shared/api/answer';
import { morvanePush } from '#/shared/push/push-hub';
import { side } from '#/shared/side/side';

import { type End, signedOut } from './account';
import { morvaneSession } from './session';
import { shellClient } from './shell-client';

/** "@" stands for none. */
const tell = (token: string) =>
  shellClient.postData(`${side().api}/update/fcm-token`, { _method: 'put', fcm_token: token });

/** Tells the server where the push messages of who is signed in go. */
export async function updateToken() {
  const { token } = morvaneSession;
  await morvanePush.leaveBehind();
  const device = await push()
    .then((road) => road.token())
    .catch(() => undefined);
  if (token && morvaneSession.token === token) await tell(device ?? '@');
}

/** By then the first page stands, and what can wait no longer gets in its way. */
const quietMoment = 3000;

/** Called at each start of a role's app. */
export function updateTokenSoon() {
  const own = side();
  setTimeout(() => {
    if (!morvaneSession.isLoggedIn) void morvanePush.leaveBehind();
    else if (side() === own) updateToken().catch((error: unknown) => console.debug(error));
  }, quietMoment);
}

/** A customer or a provider signs out, or is asked to: on this device at once, while the server hears of it on the way. */
export function endSession(how?: End) {
  const headers = { 'Content-Type': 'application/json; charset=UTF-8', ...morvaneSession.authHeader };
  // The server ends the token with this, so everything else that needs it comes first.
  void leaveAccount(how).then(() => shellClient.postData('/api/v1/customer/auth/logout', {}, headers));
}

/** Forgets the account on this device. */
export function clearSharedData() {
  void leaveAccount();
}

/** The server no longer knows the token. Who signs in again finds what was being written. */
export function sessionRanOut() {
  if (!morvaneSession.isLoggedIn || morvaneSession.isReplaced) return false;
  void leaveAccount({ ranOut: true });
  return true;
}

/** Resolves once the server sends no more push messages here. All else is done before it returns. */
export function leaveAccount({ ranOut = false }: End = {}) {
  // Leaves with the old token, which is gone a line below.
  morvanePush.leaving();
  const told = tell('@');
  signedOut({ ranOut });
  // Without a network the server goes on sending here until there is one, and after a token that has ended for good.
  void told.then((answer) => {
    if (succeeded(answer)) return morvanePush.toldToLeave();
    if (!answer.isOutage) return void morvanePush.leaveBehind();
    const stop = onConnectivity((online) => {
      if (!online) return;
      stop();
      void morvanePush.leaveBehind();
    });
  });
  return told;
}

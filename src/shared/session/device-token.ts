import { onConnectivity } from '#/platform/connectivity';
import { push } from '#/platform/push';
import { succeeded } from '#/shared/api/answer';
import { morvanePush } from '#/shared/push/push-hub';
import { side } from '#/shared/side/side';

import { type End, forgetOnDevice } from './account';
import { morvaneSession } from './session';
import { shellClient } from './shell-client';

/** Tells the server this device's push token, or "@" for none. */
const tell = (token: string) =>
  shellClient.postData(`${side().api}/update/fcm-token`, { _method: 'put', fcm_token: token });

/** Tells the server to send the signed-in user's push messages to this device. */
export async function updateToken() {
  const { token } = morvaneSession;
  await morvanePush.leaveBehind();
  const device = await push()
    .then((road) => road.token())
    .catch(() => undefined);
  if (token && morvaneSession.token === token) await tell(device ?? '@');
}

/** Delay for work that can wait until the first page is shown, in ms. */
const quietMoment = 3000;

export function updateTokenSoon() {
  const own = side();
  setTimeout(() => {
    if (!morvaneSession.isLoggedIn) void morvanePush.leaveBehind();
    else if (side() === own) updateToken().catch((error: unknown) => console.debug(error));
  }, quietMoment);
}

/** Signs a customer or provider out: on this device at once, on the server in the background. */
export function endSession(how?: End) {
  const headers = { 'Content-Type': 'application/json; charset=UTF-8', ...morvaneSession.authHeader };
  // The logout request makes the token invalid, so the requests of `leaveAccount` go first.
  void leaveAccount(how).then(() => shellClient.postData('/api/v1/customer/auth/logout', {}, headers));
}

/** Signs out on this device, and deletes the account's data here. */
export function clearSharedData() {
  void leaveAccount();
}

/**
 * Signs out on this device because the server no longer accepts the token. Unsent forms stay for the next
 * sign-in. Returns false if nobody was signed in, or if another tab has a newer sign-in.
 */
export function endExpiredSession() {
  if (!morvaneSession.isLoggedIn || morvaneSession.isReplaced) return false;
  void leaveAccount({ ranOut: true });
  return true;
}

/** Signs out on this device at once. Resolves after the request that stops the server's push messages. */
export function leaveAccount({ ranOut = false }: End = {}) {
  // The next two lines need the old token, which `forgetOnDevice` deletes.
  morvanePush.leaving();
  const told = tell('@');
  forgetOnDevice({ ranOut });
  // If the server couldn't be told of the sign-out, it goes on sending push messages to this device. A new
  // push token stops that.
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

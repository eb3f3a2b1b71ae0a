import { morvanePush } from '#/shared/push/push-hub';
import { forgetAccount } from '#/ui/registry';

import { morvaneSession, type ProviderSubmode } from './session';

/** Every sign-in ends here, whatever road led to it. */
export async function signedIn(token: string, submode: ProviderSubmode = 'owner') {
  morvaneSession.saveToken(token, submode);
  if (submode === 'owner') await morvaneSession.refreshRoles();
  void morvanePush.sync();
}

/** Every sign-out ends here; what needs the old token has been sent before. */
export function signedOut() {
  morvaneSession.clear();
  void morvanePush.clearAll();
  forgetAccount();
}

import { opening, roleOf, rolePrefix } from '#/shared/session/opening';
import { RunningRole } from '#/shared/session/running-role';
import { morvaneSession } from '#/shared/session/session';
import { leaving } from '#/ui/leaving';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { modeController } from './mode-controller';

/** Opens a link that was tapped outside the app, in the app of its role. */
export function openLink(address: string) {
  const role = roleOf(address);
  if (!morvaneSession.mayOpen(role)) return;
  // While a role's app is still starting, its page has no URL. The app then starts again with the link.
  if (find(RunningRole).role === role && navigator.address) {
    navigator.to(address.slice(rolePrefix[role].length) || '/');
    return;
  }
  leaving.toGo(() => {
    opening.ask([address]);
    modeController.enterRole(role);
  });
}

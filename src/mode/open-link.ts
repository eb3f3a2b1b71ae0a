import { opening, roleOf, rolePrefix } from '#/shared/session/opening';
import { RunningRole } from '#/shared/session/running-role';
import { morvaneSession } from '#/shared/session/session';
import { leaving } from '#/ui/leaving';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { modeController } from './mode-controller';

/** Opens a link that the user has tapped outside Morvane, in the app of the link's role. */
export function openLink(address: string) {
  const role = roleOf(address);
  if (!morvaneSession.mayOpen(role)) return;
  // `navigator.address` is empty while the role's app is still starting.
  if (find(RunningRole).role === role && navigator.address) {
    navigator.to(address.slice(rolePrefix[role].length) || '/');
    return;
  }
  leaving.toGo(() => {
    opening.ask([address]);
    modeController.enterRole(role);
  });
}

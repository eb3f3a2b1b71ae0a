import { opening, roleOf, rolePrefix } from '#/shared/session/opening';
import { RunningRole } from '#/shared/session/running-role';
import { morvaneSession } from '#/shared/session/session';
import { leaving } from '#/ui/leaving';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';

import { modeController } from './mode-controller';

/** Opens the page of a link that was tapped outside the app, in the app of the role that it belongs to. */
export function openLink(address: string) {
  const role = roleOf(address);
  if (!morvaneSession.mayOpen(role)) return;
  // While a role app starts, its page has no address yet: it takes the link along.
  if (find(RunningRole).role === role && navigator.address) {
    navigator.to(address.slice(rolePrefix[role].length) || '/');
    return;
  }
  leaving.toGo(() => {
    opening.ask([address]);
    modeController.enterRole(role);
  });
}

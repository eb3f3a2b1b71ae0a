import { reaction } from 'mobx';
import { useEffect } from 'react';

import { modeController } from '#/mode/mode-controller';
import { fetchFirstPage, RoleApp } from '#/mode/role-app';
import { startProviderApp } from '#/provider/feature/splash/start';
import { follow } from '#/shared/news/follow';
import { morvaneSession } from '#/shared/session/session';
import { NotFoundView } from '#/ui/status/not-found-view';

import { pages } from './pages';
import { ProviderFrame } from './provider-frame';
import { providerSide } from './side';

const routes = {
  title: 'Morvane Provider',
  pages: Object.values(pages),
  notFound: NotFoundView,
  around: ProviderFrame,
  home: pages.root({}),
};
void fetchFirstPage(routes);

/**
 * Leaves the app when the business loses its access, such as by a suspension. The page that opens then says
 * why.
 */
function leaveWithoutAccess() {
  const ends = [
    follow(
      // Check for the business's approval here, because its push message may get lost.
      ['notification'],
      () => morvaneSession.refreshRoles(),
      () => morvaneSession.providerStatus === 'pending',
    ),
    reaction(
      () => morvaneSession.rolesLoaded && !morvaneSession.canUseProviderMode,
      (isOut) => isOut && modeController.enterMode('provider'),
    ),
  ];
  return () => ends.forEach((end) => end());
}

export default function ProviderApp() {
  useEffect(leaveWithoutAccess, []);
  return <RoleApp role="provider" side={providerSide} routes={routes} begin={startProviderApp} />;
}

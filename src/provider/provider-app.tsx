import { reaction } from 'mobx';
import { useEffect } from 'react';

import { modeController } from '#/mode/mode-controller';
import { fetchFirstPage, RoleApp } from '#/mode/role-app';
import { startProviderApp } from '#/provider/feature/splash/start';
import { morvaneSession } from '#/shared/session/session';
import { NotFoundView } from '#/ui/not-found-view';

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

/** A business that is suspended while its app is open has a page of its own, which the entrance shows. */
const leaveWhenSuspended = () =>
  reaction(
    () => morvaneSession.providerStatus === 'suspended',
    (suspended) => suspended && modeController.enterMode('provider'),
  );

export default function ProviderApp() {
  useEffect(leaveWhenSuspended, []);
  return <RoleApp role="provider" side={providerSide} routes={routes} begin={startProviderApp} />;
}

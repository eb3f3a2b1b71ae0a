import { RoleApp } from '#/mode/role-app';
import { startProviderApp } from '#/provider/feature/splash/start';
import { NotFoundView } from '#/ui/not-found-view';

import { pages } from './pages';
import { ProviderFrame } from './provider-frame';
import { providerSide } from './side';

const routes = {
  pages: Object.values(pages),
  notFound: NotFoundView,
  around: ProviderFrame,
  home: pages.root({}),
};

export default function ProviderApp() {
  return <RoleApp role="provider" side={providerSide} routes={routes} begin={startProviderApp} />;
}

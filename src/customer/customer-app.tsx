import { startCustomerApp } from '#/customer/feature/splash/start';
import { RoleApp } from '#/mode/role-app';

import { NotFoundScreen } from './feature/splash/not-found-screen';
import { pages } from './pages';

const routes = { pages: Object.values(pages), notFound: NotFoundScreen, home: pages.root({}) };

export default function CustomerApp() {
  return <RoleApp role="customer" title="Morvane" routes={routes} begin={startCustomerApp} />;
}

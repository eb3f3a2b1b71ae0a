import { startCustomerApp } from '#/customer/feature/splash/start';
import { fetchFirstPage, RoleApp } from '#/mode/role-app';

import { NotFoundScreen } from './feature/splash/not-found-screen';
import { pages } from './pages';
import { customerSide } from './side';
import { SiteFrame } from './site/site-frame';

const routes = {
  pages: Object.values(pages),
  notFound: NotFoundScreen,
  around: SiteFrame,
  home: pages.root({}),
};
void fetchFirstPage(routes);

export default function CustomerApp() {
  return <RoleApp role="customer" side={customerSide} routes={routes} begin={startCustomerApp} />;
}

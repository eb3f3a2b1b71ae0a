/*
 * Joins the customer's pages, fallback screen, site frame and home address into one set of routes
 * and hands it to RoleApp.
 */
import { startCustomerApp } from '#/customer/feature/splash/start';
import { fetchFirstPage, RoleApp } from '#/mode/role-app';
import { Fetched } from '#/ui/fetched';

import { pages } from './pages';
import { customerSide } from './side';
import { SiteFrame } from './site/site-frame';

const notFoundScreen = () => import('./feature/splash/not-found-screen');
const routes = {
  pages: Object.values(pages),
  notFound: () => <Fetched load={notFoundScreen} values={{}} />,
  around: SiteFrame,
  home: pages.root({}),
};
// Runs while the module loads, so fetching starts before the component first renders.
void fetchFirstPage(routes);

export default function CustomerApp() {
  return <RoleApp role="customer" side={customerSide} routes={routes} begin={startCustomerApp} />;
}

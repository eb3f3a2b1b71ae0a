/*
 * Joins the serviceman's pages, side and start function in the shared role app.
 */
import { fetchFirstPage, RoleApp } from '#/mode/role-app';
import { startServicemanApp } from '#/serviceman/feature/splash/start';
import { NotFoundView } from '#/ui/status/not-found-view';

import { pages } from './pages';
import { servicemanSide } from './side';

const routes = {
  title: 'Morvane Serviceman',
  pages: Object.values(pages),
  notFound: NotFoundView,
  home: pages.root({}),
};
// Runs on import, before the component renders, and nothing waits for it.
void fetchFirstPage(routes);

export default function ServicemanApp() {
  return <RoleApp role="serviceman" side={servicemanSide} routes={routes} begin={startServicemanApp} />;
}

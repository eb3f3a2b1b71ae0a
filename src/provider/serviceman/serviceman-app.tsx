/*
 * Gives RoleApp a table with one page, /home, whose screen loads on demand, and a begin function
 * that returns its URL.
 */
import { RoleApp } from '#/mode/role-app';
import { NotFoundView } from '#/ui/not-found-view';
import { page } from '#/ui/page';

const home = page('/home', {}, () => import('#/provider/serviceman/serviceman-home-screen'));
const routes = { pages: [home], notFound: NotFoundView };
const begin = () => home({});

export default function ServicemanApp() {
  return <RoleApp role="serviceman" title="Morvane Serviceman" routes={routes} begin={begin} />;
}

import { RoleApp } from '#/mode/role-app';
import { NotFoundView } from '#/ui/not-found-view';
import { page } from '#/ui/page';

const home = page('/home', {}, () => import('./serviceman-home-screen'));
const routes = { pages: [home], notFound: NotFoundView };
const begin = () => home({});

export default function ServicemanApp() {
  return <RoleApp role="serviceman" routes={routes} begin={begin} />;
}

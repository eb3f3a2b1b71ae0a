import { RoleApp } from '#/mode/role-app';
import { NotFoundView } from '#/ui/not-found-view';
import { page } from '#/ui/page';

const home = page('/home', {}, () => import('#/provider/provider-home-screen'));
const routes = { pages: [home], notFound: NotFoundView };
const begin = () => home({});

export default function ProviderApp() {
  return <RoleApp role="provider" routes={routes} begin={begin} />;
}

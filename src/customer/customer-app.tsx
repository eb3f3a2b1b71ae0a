import { RoleApp } from '#/mode/role-app';
import { NotFoundView } from '#/ui/not-found-view';
import { page } from '#/ui/page';

const home = page('/home', {}, () => import('#/customer/customer-home-screen'));
const routes = { pages: [home], notFound: NotFoundView };

export default function CustomerApp({ initialRoute }: { initialRoute?: string | undefined }) {
  return <RoleApp role="customer" title="Morvane" routes={routes} home={initialRoute ?? home({})} />;
}

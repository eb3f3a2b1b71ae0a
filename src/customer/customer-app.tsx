import { NotificationHelper } from '#/customer/helper/notification-helper';
import { RoleApp } from '#/mode/role-app';
import { NotFoundView } from '#/ui/not-found-view';

import { pages } from './pages';

const routes = { pages: Object.values(pages), notFound: NotFoundView };
const home = pages.home({});

export default function CustomerApp({ initialRoute }: { initialRoute?: string | undefined }) {
  return (
    <RoleApp
      role="customer"
      title="Morvane"
      routes={routes}
      home={initialRoute ?? home}
      begin={NotificationHelper.initialize}
    />
  );
}

import { observer } from 'mobx-react-lite';

import { PvNotificationController } from '#/provider/feature/notification/pv-notification-controller';
import { pages } from '#/provider/pages';
import { NotificationBell } from '#/shared/notification/notification-bell';
import { find } from '#/ui/registry';

/** The provider's notifications, and how many of them are new. */
export const ProviderBell = observer(function ProviderBell() {
  return <NotificationBell count={find(PvNotificationController).unseen} to={pages.notifications({})} />;
});

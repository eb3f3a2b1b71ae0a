/*
 * Connects the shared notification bell to the provider's notifications page; as an observer, it
 * follows the unseen count without its parent rendering again.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { NotificationBell } from '#/shared/notification/notification-bell';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { find } from '#/ui/registry';

export const ProviderBell = observer(function ProviderBell() {
  return <NotificationBell count={find(UnseenNotifications).unseen} to={pages.notifications({})} />;
});

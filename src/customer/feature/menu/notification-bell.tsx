import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { CuRealtime } from '#/customer/push/cu-realtime';
import { NotificationBell as Bell } from '#/shared/notification/notification-bell';
import { find } from '#/ui/registry';

/** Notification bell for phones and tablets; wide windows have one in their menu bar. */
export const NotificationBell = observer(function NotificationBell() {
  return (
    <Bell
      count={find(CuRealtime).unreadNotifications}
      to={pages.notifications({})}
      className="desktop:hidden"
    />
  );
});

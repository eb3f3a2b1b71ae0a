import { Bell } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { CuRealtime } from '#/customer/push/cu-realtime';
import { Badge } from '#/ui/badge';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Leads to the notifications, from the dark head of a tab. A wide window has one in its menu bar. */
export const NotificationBell = observer(function NotificationBell() {
  return (
    <button
      type="button"
      aria-label={t('notifications')}
      onClick={() => navigator.to(pages.notifications({}))}
      className="desktop:hidden grid size-11 shrink-0 place-items-center rounded-full outline-white"
    >
      <Badge count={find(CuRealtime).unreadNotifications}>
        <Bell size={24} strokeWidth={1.8} />
      </Badge>
    </button>
  );
});

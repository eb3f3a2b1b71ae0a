import { Bell } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Badge } from '#/ui/badge';
import { PageLink } from '#/ui/page-link';
import { digits, t } from '#/ui/texts';

interface NotificationBellProps {
  /** How many the user hasn't seen. */
  count: number;
  to: string;
  className?: string;
}

/** Leads to the notifications, from the dark head of a tab. */
export const NotificationBell = observer(function NotificationBell({
  count,
  to,
  className = '',
}: NotificationBellProps) {
  return (
    <PageLink
      to={to}
      label={count > 0 ? `${t('notifications')}: ${digits(count)}` : t('notifications')}
      className={`grid size-11 shrink-0 place-items-center rounded-full outline-white ${className}`}
    >
      <Badge count={count}>
        <Bell size={24} strokeWidth={1.8} />
      </Badge>
    </PageLink>
  );
});

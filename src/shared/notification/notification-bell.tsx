import { Bell } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { BadgeLink } from '#/ui/badge-link';
import { t } from '#/ui/texts';

interface NotificationBellProps {
  /** Number of notifications that the user hasn't seen. */
  count: number;
  to: string;
  className?: string;
}

/** Bell that opens the notifications, for the dark header of a tab. */
export const NotificationBell = observer(function NotificationBell(props: NotificationBellProps) {
  return <BadgeLink icon={Bell} label={t('notifications')} {...props} />;
});

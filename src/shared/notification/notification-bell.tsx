import { Bell } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { BadgeLink } from '#/ui/badge-link';
import { t } from '#/ui/texts';

interface NotificationBellProps {
  /** How many the user hasn't seen. */
  count: number;
  to: string;
  className?: string;
}

/** Leads to the notifications, from the dark head of a tab. */
export const NotificationBell = observer(function NotificationBell(props: NotificationBellProps) {
  return <BadgeLink icon={Bell} label={t('notifications')} {...props} />;
});

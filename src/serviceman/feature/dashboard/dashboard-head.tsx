/*
 * Fills the dashboard's header from the user controller and the two counters of unread messages
 * and unseen notifications. It only reads these and starts no request: `DashBoardScreen` has the
 * user's data loaded. Until then the header is marked as loading.
 */
import { Mail } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { pages } from '#/serviceman/pages';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { NotificationBell } from '#/shared/notification/notification-bell';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { AccountHead } from '#/ui/account-head';
import { BadgeLink } from '#/ui/badge-link';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Header with the serviceman's name and business, and links to new messages and notifications. */
export const DashboardHead = observer(function DashboardHead() {
  // Loading ends when there is a user or the profile has failed, so a failure leaves the plain
  // title "profile" instead of an endless placeholder.
  const { user, profile } = find(SmUserController);
  // Missing parts are dropped before joining, so a first name alone has no trailing space. With
  // neither part the name is empty and the title falls back to a text.
  const name = [user?.firstName, user?.lastName].filter(Boolean).join(' ');
  return (
    <AccountHead
      title={t('dashboard')}
      name={name || t('profile')}
      initials={name}
      contact={profile.value?.provider?.companyName}
      picture={user?.profileImageFullPath}
      loading={!user && !profile.failed}
      to={pages.profile({})}
    >
      <BadgeLink icon={Mail} label={t('inbox')} count={find(UnreadMessages).count} to={pages.chats({})} />
      <NotificationBell count={find(UnseenNotifications).unseen} to={pages.notifications({})} />
    </AccountHead>
  );
});

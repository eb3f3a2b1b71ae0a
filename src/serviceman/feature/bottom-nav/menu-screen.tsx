/*
 * Draws the menu tab: the account at the top, then links to the profile, the chats and the CRM
 * jobs, then preferences, policies and signing out. It keeps no state of its own. User, unread
 * messages and unseen notifications come from objects in the registry, and as an observer it
 * renders again when something observable that it has read changes. As one of the tabs, it has no
 * back button.
 */
import { BriefcaseBusiness, FileText, LogOut, MessageCircle, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { SmAuthController } from '#/serviceman/feature/auth/sm-auth-controller';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { pages } from '#/serviceman/pages';
import { UnreadMessages } from '#/shared/chat/unread-messages';
import { appVersion } from '#/shared/configuration/version';
import { OwnPageRows } from '#/shared/html/own-page-rows';
import { LookRows } from '#/shared/language/look-rows';
import { NotificationBell } from '#/shared/notification/notification-bell';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import { phoneText } from '#/shared/phone/phone-text';
import { AccountHead } from '#/ui/account-head';
import { Row, Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { digits, t } from '#/ui/texts';

/** Menu with the serviceman's account, and links to all pages without a tab. */
export default observer(function MenuScreen() {
  // The user may be missing at first. The head then counts as loading, but no longer once the
  // profile has failed to load, or it would seem to load forever.
  const { user, profile } = find(SmUserController);
  // A count of 0 becomes undefined in the inbox row, so no number is passed to it.
  const unread = find(UnreadMessages).count;
  // Leaves out missing parts, so a last name alone has no space before it. With neither part the
  // name is empty, and the head shows the word for the profile instead.
  const name = [user?.firstName, user?.lastName].filter(Boolean).join(' ');
  return (
    <Screen
      cards
      width={720}
      back={false}
      title={t('more')}
      head={
        <AccountHead
          title={t('more')}
          name={name || t('profile')}
          initials={name}
          contact={phoneText(user?.phone ?? '') || user?.email}
          picture={user?.profileImageFullPath}
          loading={!user && !profile.failed}
          to={pages.profile({})}
        >
          <NotificationBell count={find(UnseenNotifications).unseen} to={pages.notifications({})} />
        </AccountHead>
      }
    >
      <Rows>
        <Row icon={UserRound} title={t('profile')} to={pages.profile({})} />
        <Row
          icon={MessageCircle}
          title={t('inbox')}
          value={unread > 0 ? digits(unread) : undefined}
          to={pages.chats({})}
        />
        <Row icon={BriefcaseBusiness} title={t('crm_my_jobs')} to={pages.crmJobs({})} />
      </Rows>
      <Rows title={t('preferences')}>
        <LookRows />
      </Rows>
      <Rows title={t('others')}>
        <Row
          icon={FileText}
          title={t('rules_and_policies')}
          to={pages.businessPages({ page: 'terms-and-conditions' })}
        />
        <OwnPageRows pageOf={(page) => pages.businessPages({ page })} />
        <Row
          icon={LogOut}
          title={t('logout')}
          danger
          onClick={() => void find(SmAuthController).askToSignOut()}
        />
      </Rows>
      <p className="text-hint text-small py-8 text-center">
        {t('app_version')} {digits(appVersion)}
      </p>
    </Screen>
  );
});

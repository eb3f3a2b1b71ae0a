/*
 * Fills the shared account header from the session and the user info, with a fallback for each
 * part that is still unknown.
 */
import { observer } from 'mobx-react-lite';

import { signInPage } from '#/customer/feature/auth/redirect';
import { UserController } from '#/customer/feature/profile/user-controller';
import { fullName } from '#/customer/feature/profile/user-info-model';
import { pages } from '#/customer/pages';
import { phoneText } from '#/shared/phone/phone-text';
import { morvaneSession } from '#/shared/session/session';
import { AccountHead } from '#/ui/account-head';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { NotificationBell } from './notification-bell';

/** Header with the customer's name, which opens the profile; for guests it opens the sign-in. */
export const AccountHeader = observer(function AccountHeader() {
  // The session decides who is a guest, not the user info. A customer whose data is still loading
  // is therefore titled "profile" and never "guest", and a failed load ends the loading state.
  const { isLoggedIn } = morvaneSession;
  const { value: user, failed } = find(UserController).userInfo;
  // Stays empty without a user or a name; the title then falls back to a text, while the initials
  // get the empty string.
  const name = (user && fullName(user)) || '';
  return (
    <AccountHead
      title={t('account')}
      name={name || t(isLoggedIn ? 'profile' : 'guest')}
      initials={name}
      contact={isLoggedIn ? phoneText(user?.phone ?? '') || user?.email : t('sign_in_to_continue')}
      picture={user?.profileImageFullPath}
      loading={isLoggedIn && !user && !failed}
      to={isLoggedIn ? pages.profile({}) : signInPage()}
    >
      <NotificationBell />
    </AccountHead>
  );
});

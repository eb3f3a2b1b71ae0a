/*
 * Fills the shared account header from the profile controller and places the notification bell
 * inside it.
 */
import { observer } from 'mobx-react-lite';

import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { pages } from '#/provider/pages';
import { phoneText } from '#/shared/phone/phone-text';
import { AccountHead } from '#/ui/account-head';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { ProviderBell } from './provider-bell';

/** Header with the name of the business, and a link to its profile. */
export const ProviderHead = observer(function ProviderHead() {
  const { overview, providerInfo } = find(PvUserProfileController);
  const { companyName, companyPhone, companyEmail, logoFullPath } = providerInfo ?? {};
  // `||` also replaces empty strings, so a blank name becomes the word for "profile" and a blank
  // phone text gives way to the email. A failed overview ends the loading state even without
  // provider info.
  return (
    <AccountHead
      title={t('account')}
      name={companyName || t('profile')}
      initials={companyName}
      contact={phoneText(companyPhone ?? '') || companyEmail}
      picture={logoFullPath}
      loading={!providerInfo && !overview.failed}
      to={pages.profile({})}
    >
      <ProviderBell />
    </AccountHead>
  );
});

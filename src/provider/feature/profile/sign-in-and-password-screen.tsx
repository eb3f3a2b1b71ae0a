/*
 * Shows the contact details under which the account is registered and lets the provider set a new
 * password. The details come from the owner inside the overview, not from the business's own phone
 * and e-mail fields. The form sits inside Loaded because updatePassword later checks the new
 * password against that same owner.
 */
import { observer } from 'mobx-react-lite';

import { Loaded } from '#/shared/api/loaded';
import { ChangePasswordForm } from '#/shared/form/change-password-form';
import { useFresh } from '#/shared/news/use-fresh';
import { phoneText } from '#/shared/phone/phone-text';
import { Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { FactRow } from './fact-row';
import { PvUserProfileController } from './pv-user-profile-controller';

/** The e-mail address and phone number for signing in, and a form for a new password. */
export default observer(function ProfileInformationScreen() {
  const profile = find(PvUserProfileController);
  useFresh(() => profile.getProviderInfo({ reload: true }), ['profile']);
  // A dash appears only when the e-mail or phone is null or undefined; an empty string is passed
  // on unchanged.
  return (
    <Screen title={t('sign_in_and_password')} width={480}>
      <Loaded load={profile.overview}>
        {({ providerInfo }) => (
          <>
            <div className="mb-6">
              <Rows>
                <FactRow name={t('email_address')} value={providerInfo?.owner?.email ?? '–'} />
                <FactRow name={t('phone_number')} value={phoneText(providerInfo?.owner?.phone ?? '–')} />
              </Rows>
            </div>
            <ChangePasswordForm save={(password) => profile.updatePassword(password)} />
          </>
        )}
      </Loaded>
    </Screen>
  );
});

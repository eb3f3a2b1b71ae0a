/*
 * Lists the account's pages and actions, depending on whether somebody is signed in. Guests get
 * the profile, the addresses and the sign-in; customers also get suggestions, the corporate
 * account, deletion and sign-out. Deleting goes through a confirmation that runs the removal
 * itself.
 */
import { Building2, Lightbulb, LogIn, LogOut, MapPin, Trash2, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { askToSignOut } from '#/customer/feature/auth/ask-to-sign-out';
import { signInPage } from '#/customer/feature/auth/redirect';
import { UserController } from '#/customer/feature/profile/user-controller';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { savedAddress } from '#/shared/address/saved-address';
import { PriceConverter } from '#/shared/money/price-converter';
import { morvaneSession } from '#/shared/session/session';
import { Row, Rows } from '#/ui/lists/rows';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

/**
 * Builds the question at the moment of the click, so it mentions the wallet balance known by then.
 * With a balance of 0 the second sentence becomes `false`, is filtered out, and the description is
 * the first sentence alone.
 */
const deleteAccount = () => {
  // A user that is not loaded counts as having no balance, so the warning about the wallet is then
  // left out.
  const { walletBalance = 0 } = find(UserController).userInfoModel ?? {};
  return confirm({
    title: t('are_you_sure_to_delete_account'),
    description: [
      t('it_will_remove_your_all_information'),
      walletBalance > 0 && t('wallet_is_given_up', { amount: PriceConverter.exactly(walletBalance) }),
    ]
      .filter(Boolean)
      .join(' '),
    picture: Images.deleteProfile,
    yes: t('delete_account'),
    danger: true,
    // Awaits the removal, so the promise given to the dialog settles only when the removal has
    // ended, and rejects if it throws.
    run: async () => {
      await find(UserController).removeUser();
    },
  });
};

export default observer(function CustomerAccountSettingsScreen() {
  const { isLoggedIn } = morvaneSession;
  // Used in two ways: as the direct target when an address is saved, and otherwise as the `page`
  // handed to the map, where an address has to be picked first.
  const suggest = pages.suggestService({});
  return (
    <Screen title={t('account')} cards width={720}>
      <Rows>
        <Row icon={UserRound} title={t('profile')} to={pages.profile({})} />
        <Row
          icon={MapPin}
          title={t('my_address')}
          to={pages.address({ fromProfileScreen: 'fromProfileScreen' })}
        />
        {isLoggedIn && (
          <>
            <Row
              icon={Lightbulb}
              title={t('suggest_new_service')}
              to={savedAddress.read() ? suggest : pages.pickMap({ page: suggest, route: true })}
            />
            <Row icon={Building2} title={t('crm_corporate_account')} to={pages.corporateAccount({})} />
            <Row icon={Trash2} title={t('delete_account')} danger onClick={deleteAccount} />
          </>
        )}
        {isLoggedIn ? (
          <Row icon={LogOut} title={t('logout')} danger onClick={askToSignOut} />
        ) : (
          <Row icon={LogIn} title={t('sign_in')} to={signInPage()} />
        )}
      </Rows>
    </Screen>
  );
});

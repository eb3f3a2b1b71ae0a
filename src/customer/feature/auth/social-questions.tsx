/*
 * Asks the customer what a social sign-in needs to know, and returns the answers as promises.
 * whichAccount runs the platform's sign-in and gives it `choose` as a callback for picking among
 * accounts. whetherTheirs opens a sheet with ExistingAccountBottomSheet, whose buttons supply the
 * result.
 */
import { observer } from 'mobx-react-lite';

import { fullName, type UserInfoModel } from '#/customer/feature/profile/user-info-model';
import { Images } from '#/customer/images';
import { signInWithSocialMedium, type SocialAccount, type SocialMedium } from '#/platform/social-sign-in';
import { StringParser } from '#/shared/form/string-parser';
import { Button } from '#/ui/button';
import { pickOption } from '#/ui/fields/select-field';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { richText } from '#/ui/rich-text';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

/** Questions during a sign-in with Google or Facebook. Each returns undefined when the customer closes it. */
export const socialQuestions = {
  async whichAccount(medium: SocialMedium) {
    try {
      return await signInWithSocialMedium(medium, (accounts) => choose(medium, accounts));
    } catch (error) {
      // The error ends here. The caller gets the same undefined as when the customer closes the
      // question, so it can't tell a failure from a withdrawal.
      console.debug(`${medium}_login: `, error);
      showMessage(t('social_sign_in_failed', { name: t(medium) }));
      return undefined;
    }
  },

  /** Asks whether the existing account with the same e-mail address is the customer's own. */
  whetherTheirs: (user: UserInfoModel) =>
    navigator.sheet<boolean>(<ExistingAccountBottomSheet user={user} />, {
      title: t('is_it_you'),
      hideTitle: true,
      width: 550,
    }).result,
};
export type SocialQuestions = typeof socialQuestions;

/**
 * The token is the option's value and the way back to the account, so it must differ between
 * accounts: the search at the end returns the first match.
 */
async function choose(medium: SocialMedium, accounts: readonly SocialAccount[]) {
  const options = accounts.map(({ token, name = '', email, picture }) => ({
    value: token,
    label: name,
    note: email,
    icon: <Picture src={picture} alt="" className="size-10 rounded-full" />,
  }));
  const picked = await pickOption(options, { title: `${t(medium)}: ${t('choose_account')}` });
  // Without a pick this looks for an undefined token, which matches no account that has one, so
  // the result is undefined.
  return accounts.find(({ token }) => token === picked?.value);
}

const ExistingAccountBottomSheet = observer(function ExistingAccountBottomSheet({
  user,
}: {
  user: UserInfoModel;
}) {
  // The value given to close becomes the result of the sheet. "No" is therefore false, a real
  // answer, and callers must keep it apart from the undefined of a sheet that was closed without
  // one.
  const layer = useLayer<boolean>();
  return (
    <div className="flex flex-col items-center px-5 pt-6 pb-5 text-center">
      <Picture
        src={user.profileImageFullPath}
        placeholder={Images.userPlaceHolder}
        alt=""
        className="size-24 rounded-full"
      />
      <p className="text-large mt-3 font-medium">{fullName(user)}</p>
      <p className="text-extra-large mt-4 font-bold">{t('is_it_you')}</p>
      <p className="text-hint mt-1.5 max-w-96">
        {richText(t('it_looks_like_the_email'), {
          email: (
            <b className="text-ink font-medium break-all">{StringParser.obfuscateMiddle(user.email ?? '')}</b>
          ),
        })}
      </p>
      <div className="mt-6 flex w-full gap-3 *:flex-1">
        <Button look="soft" onClick={() => layer.close(false)}>
          {word('no')}
        </Button>
        <Button onClick={() => layer.close(true)}>{t('yes_its_me')}</Button>
      </div>
    </div>
  );
});

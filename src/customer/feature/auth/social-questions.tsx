import { observer } from 'mobx-react-lite';

import { fullName, type UserInfoModel } from '#/customer/feature/profile/user-info-model';
import { Images } from '#/customer/util/images';
import type { SocialAccount, SocialMedium } from '#/platform/social-sign-in';
import { StringParser } from '#/shared/form/string-parser';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/picture';
import { richText } from '#/ui/rich-text';
import { pickOption } from '#/ui/select-field';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

/** Lets the customer say which of their Google or Facebook accounts it is. */
export async function askWhichAccount(medium: SocialMedium, accounts: readonly SocialAccount[]) {
  const options = accounts.map(({ token, name = '', email, picture }) => ({
    value: token,
    label: name,
    note: email,
    icon: <Picture src={picture} alt="" className="size-10 rounded-full" />,
  }));
  const picked = await pickOption(options, { title: `${t(medium)}: ${t('choose_account')}` });
  return accounts.find(({ token }) => token === picked?.value);
}

/** Asks whether the account with the same e-mail address is the customer's; nothing when the question was closed. */
export const askWhetherTheirs = (user: UserInfoModel) =>
  navigator.sheet<boolean>(<ExistingAccountBottomSheet user={user} />, {
    title: t('is_it_you'),
    hideTitle: true,
    width: 550,
  }).result;

const ExistingAccountBottomSheet = observer(function ExistingAccountBottomSheet({
  user,
}: {
  user: UserInfoModel;
}) {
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

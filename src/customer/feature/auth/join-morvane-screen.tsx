import { X } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { CustomerScreen } from '#/customer/common/customer-screen';
import { configuration } from '#/customer/helper/configuration';
import { RouteHelper } from '#/customer/route-helper';
import { Images } from '#/customer/util/images';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { richText } from '#/ui/rich-text';
import { t, translate } from '#/ui/texts';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import { OtherWay } from './other-way';
import { SocialLoginWidget } from './social-login-widget';

interface JoinProps {
  /** The page that needs an account, and its title. */
  redirect_to?: string | undefined;
  appbarTitle?: string | undefined;
}

/** Invites a guest who wants something that needs an account. */
const JoinMorvaneScreen = observer(function JoinMorvaneScreen({
  redirect_to: redirect,
  appbarTitle,
}: JoinProps) {
  const terms = <span className="link font-medium">{t('terms_of_service')}</span>;
  const ways = (
    <div className="flex flex-col gap-1">
      <Button wide onClick={() => navigator.to(RouteHelper.getSignUpRoute(redirect))}>
        {t('continue_with_email')}
      </Button>
      <OtherWay
        question={t('already_have_an_account')}
        label={t('sign_in')}
        address={RouteHelper.getSignInRoute({ redirectUrl: redirect })}
      />
    </div>
  );
  return (
    <CustomerScreen
      width={480}
      bar={
        <div className="flex min-h-14 items-center px-2 pt-(--safe-top)">
          {navigator.canGoBack && (
            <button
              type="button"
              className="icon-button size-11"
              aria-label={word('close')}
              onClick={() => navigator.pressBack()}
            >
              <X size={26} />
            </button>
          )}
        </div>
      }
      footer={layout.isPhone && ways}
    >
      <img src={Images.logo} alt="Morvane" className="h-11 self-start" />
      <h1 className="text-huge mt-6 leading-tight font-bold">{t('join_morvane')}</h1>
      <p className="text-large mt-3">
        {appbarTitle && `${t('join_morvane_to_use', { feature: translate(appbarTitle) })} `}
        {t('join_morvane_description')}
      </p>
      <button
        type="button"
        className="text-hint text-default mt-2 min-h-11 self-start text-start"
        onClick={() => navigator.to('/terms-and-conditions')}
      >
        {richText(t('by_joining_you_agree_to'), { terms })}
      </button>
      {configuration().loginSetup?.loginOption?.socialMediaLogin && (
        <div className="mt-6">
          <SocialLoginWidget redirect={redirect} />
        </div>
      )}
      {!layout.isPhone && <div className="mt-8">{ways}</div>}
    </CustomerScreen>
  );
});
export default JoinMorvaneScreen;

/*
 * Connects the shared login form to the provider's side of the app. The form's login goes to
 * `signInAgain`, together with a callback to `welcome()`, which starts loading the profile and
 * replaces the open pages with the home page. The other ways out lead to the forgotten password
 * and the sign-up.
 */
import { Store } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AuthScreen } from '#/mode/auth-screen';
import { LoginForm } from '#/mode/login-form';
import { signInAgain } from '#/mode/shell-login';
import { pages } from '#/provider/pages';
import { openForgotPassword } from '#/shared/auth/open-forgot-password';
import { OtherWay } from '#/shared/auth/other-way';
import { configuration } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvAuthController } from './pv-auth-controller';

/** Sign-in page after a sign-out or an ended session. The first sign-in is on `ProviderLoginScreen`. */
export default observer(function SignInScreen() {
  // The link to sign up appears only if the configuration lets providers register themselves.
  // Otherwise the form has nothing below it.
  return (
    <AuthScreen name={t('sign_in')}>
      <LoginForm
        subtitle={t('sign_in_to_see_your_bookings')}
        fallback={<Store size={40} />}
        remembered="provider"
        submit={(login) => signInAgain(login, () => find(PvAuthController).welcome())}
        besideRemember={
          <Button look="plain" onClick={() => openForgotPassword(pages.sendOtp({}))}>
            {t('forgot_password')}
          </Button>
        }
      >
        {configuration().providerSelfRegistration && (
          <OtherWay question={t('no_business_here_yet')} label={t('apply_here')} address={pages.signUp({})} />
        )}
      </LoginForm>
    </AuthScreen>
  );
});

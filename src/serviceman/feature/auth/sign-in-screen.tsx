/*
 * Joins the shared login form to the serviceman's app. The form hands the entered login to
 * signInAgain, together with a callback to SmAuthController.welcome, which loads the user, passes
 * on language and device token, and replaces all open pages with the root page. The button for a
 * forgotten password starts from this app's own sendOtp page.
 */
import { HardHat } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { AuthScreen } from '#/mode/auth-screen';
import { LoginForm } from '#/mode/login-form';
import { signInAgain } from '#/mode/shell-login';
import { pages } from '#/serviceman/pages';
import { openForgotPassword } from '#/shared/auth/open-forgot-password';
import { Button } from '#/ui/button';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { SmAuthController } from './sm-auth-controller';

/** Page on which a serviceman signs in again, such as after the session has ended. */
export default observer(function SignInScreen() {
  return (
    <AuthScreen name={t('sign_in')}>
      <LoginForm
        subtitle={t('sign_in_to_see_your_jobs')}
        fallback={<HardHat size={40} />}
        remembered="serviceman"
        submit={(login) => signInAgain(login, () => find(SmAuthController).welcome())}
        besideRemember={
          <Button look="plain" onClick={() => openForgotPassword(pages.sendOtp({}))}>
            {t('forgot_password')}
          </Button>
        }
      />
    </AuthScreen>
  );
});

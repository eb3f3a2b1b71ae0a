import { observer } from 'mobx-react-lite';

import { isSignInPage, signInPage } from '#/customer/feature/auth/redirect';
import { AuthScreen } from '#/mode/auth-screen';
import { modeController } from '#/mode/mode-controller';
import type { ForgetPasswordBody } from '#/shared/auth/code-use';
import { NewPasswordForm } from '#/shared/auth/new-password-form';
import { clearSharedData } from '#/shared/session/device-token';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

interface NewPassProps {
  proof?: ForgetPasswordBody | undefined;
  redirect?: string | undefined;
}

/** Opens the sign-in page, and closes all earlier pages of the sign-in. */
function openSignIn(redirectUrl: string | undefined) {
  const past = navigator.pages.filter(({ address }) => isSignInPage(address));
  navigator.to(signInPage(redirectUrl));
  for (const page of past) page.close();
}

const NewPassScreen = observer(function NewPassScreen({ proof, redirect: redirectUrl }: NewPassProps) {
  return (
    <AuthScreen title={t('change_password')}>
      <NewPasswordForm
        proof={proof}
        onDone={(isChanged) => {
          if (isChanged && morvaneSession.isLoggedIn) {
            // The new password has ended all sessions on the server, so end this one on the device too.
            clearSharedData();
            navigator.replaceAll(signInPage(redirectUrl));
          } else if (modeController.intent.forProvider) {
            // Providers and servicemen return to the sign-in page that they came from.
            modeController.goBack();
          } else openSignIn(redirectUrl);
        }}
      />
    </AuthScreen>
  );
});
export default NewPassScreen;

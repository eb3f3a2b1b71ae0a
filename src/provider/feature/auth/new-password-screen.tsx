/*
 * Last step of resetting a forgotten password: passes the proof from the code page to the form,
 * then leads to the sign-in page.
 */
import { observer } from 'mobx-react-lite';

import { AuthScreen } from '#/mode/auth-screen';
import { pages } from '#/provider/pages';
import type { ForgetPasswordBody } from '#/shared/auth/code-use';
import { NewPasswordForm } from '#/shared/auth/new-password-form';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

export default observer(function NewPasswordScreen({ proof }: { proof?: ForgetPasswordBody | undefined }) {
  return (
    <AuthScreen title={t('change_password')}>
      <NewPasswordForm
        proof={proof}
        onDone={(isChanged) => {
          // The password remembered for the provider's sign-in form is out of date now. Without a
          // change it stays.
          if (isChanged) void rememberedSignIn('provider').forgetPassword();
          navigator.replaceAll(pages.signIn({}));
        }}
      />
    </AuthScreen>
  );
});

/*
 * First step of resetting a forgotten password. Once the form has sent a code, the page for
 * entering it opens with the identity split into plain values, so that page has to rebuild it.
 */
import { observer } from 'mobx-react-lite';

import { AuthScreen } from '#/mode/auth-screen';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { ForgotPasswordForm } from '#/shared/auth/forgot-password-form';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

export default observer(function ForgotPasswordScreen() {
  return (
    <AuthScreen title={t('forgot_password')}>
      <ForgotPasswordForm
        picture={Images.forgotPass}
        onSent={({ identity: { kind, value }, session }) =>
          navigator.to(pages.verification({ identity: value, kind, session }))
        }
      />
    </AuthScreen>
  );
});

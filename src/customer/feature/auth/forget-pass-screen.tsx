/*
 * Shows the shared form for a forgotten password and, once that form reports a sent code, opens
 * the page to enter it, passing `redirect` along so that it outlasts the reset.
 */
import { observer } from 'mobx-react-lite';

import { codePage } from '#/customer/feature/auth/redirect';
import { Images } from '#/customer/images';
import { AuthScreen } from '#/mode/auth-screen';
import { ForgotPasswordForm } from '#/shared/auth/forgot-password-form';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

const ForgetPassScreen = observer(function ForgetPassScreen({ redirect }: { redirect?: string | undefined }) {
  return (
    <AuthScreen title={t('forgot_password')}>
      <ForgotPasswordForm
        picture={Images.forgotPass}
        onSent={(sent) => navigator.to(codePage(sent, { redirect }))}
      />
    </AuthScreen>
  );
});
export default ForgetPassScreen;

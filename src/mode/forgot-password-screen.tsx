/*
 * Requests a code for a forgotten password inside the common sign-in frame, then opens the page
 * for entering it.
 */
import { observer } from 'mobx-react-lite';

import { ForgotPasswordForm } from '#/shared/auth/forgot-password-form';
import { SharedImages } from '#/shared/images/pictures';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { AuthScreen } from './auth-screen';

export default observer(function ForgotPasswordScreen() {
  return (
    <AuthScreen title={t('forgot_password')}>
      <ForgotPasswordForm
        picture={SharedImages.forgotPass}
        onSent={(code) => {
          // The link is looked up after sending, and a side that defines no `code` link stays on
          // this page.
          const page = side().links.code?.(code);
          if (page) navigator.to(page);
        }}
      />
    </AuthScreen>
  );
});

import { observer } from 'mobx-react-lite';

import { RouteHelper } from '#/customer/route-helper';
import { Images } from '#/customer/util/images';
import { ForgotPasswordForm } from '#/shared/auth/forgot-password-form';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { AuthScreen } from './auth-screen';
import { customerCodes } from './customer-codes';

const ForgetPassScreen = observer(function ForgetPassScreen({
  redirect_to: redirect,
}: {
  redirect_to?: string | undefined;
}) {
  return (
    <AuthScreen title={t('forgot_password')}>
      <ForgotPasswordForm
        side={customerCodes}
        picture={Images.forgotPass}
        onSent={(sent) => navigator.to(RouteHelper.getVerificationRoute(sent, { redirect }))}
      />
    </AuthScreen>
  );
});
export default ForgetPassScreen;

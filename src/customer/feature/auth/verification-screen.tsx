import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/util/images';
import { CodeForm } from '#/shared/auth/code-form';
import type { CodeUse } from '#/shared/auth/code-use';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AuthController } from './auth-controller';
import { AuthScreen } from './auth-screen';
import { customerCodes } from './customer-codes';

interface VerificationProps {
  identity: string;
  identity_type: 'phone' | 'email';
  fromPage: CodeUse;
  session?: string | undefined;
  unsent?: boolean | undefined;
  redirect_to?: string | undefined;
}

const VerificationScreen = observer(function VerificationScreen({
  identity,
  identity_type: kind,
  fromPage: use,
  session,
  unsent,
  redirect_to: redirect,
}: VerificationProps) {
  return (
    <AuthScreen title={t('otp_verification')}>
      <CodeForm
        side={customerCodes}
        picture={Images.otp}
        code={{ use, session, identity: { kind, value: identity } }}
        unsent={unsent}
        onProved={(answer, sent, code) => find(AuthController).codeProved(answer, sent, code, { redirect })}
      />
    </AuthScreen>
  );
});
export default VerificationScreen;

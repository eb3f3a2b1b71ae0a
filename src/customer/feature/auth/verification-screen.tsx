/*
 * Shows the page where a customer proves a phone number or e-mail address with a code. CodeForm
 * handles the code; once it is proved, the answer goes to AuthController together with the
 * redirect.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { AuthScreen } from '#/mode/auth-screen';
import { CodeForm } from '#/shared/auth/code-form';
import type { CodeUse } from '#/shared/auth/code-use';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AuthController } from './auth-controller';

interface VerificationProps {
  identity: string;
  /**
   * Says how to read `identity`; the two are joined into one object for CodeForm.
   */
  kind: 'phone' | 'email';
  use: CodeUse;
  session?: string | undefined;
  redirect?: string | undefined;
}

const VerificationScreen = observer(function VerificationScreen({
  identity,
  kind,
  use,
  session,
  redirect,
}: VerificationProps) {
  return (
    <AuthScreen title={t('otp_verification')}>
      <CodeForm
        picture={Images.otp}
        code={{ use, session, identity: { kind, value: identity } }}
        onProved={(answer, sent, code) => find(AuthController).codeProved(answer, sent, code, { redirect })}
      />
    </AuthScreen>
  );
});
export default VerificationScreen;

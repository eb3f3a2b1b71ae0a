/*
 * Asks for the one-time code of a password reset and leads on to the page for the new password.
 * `CodeForm` handles the code for the given phone number or e-mail address, and its proof goes
 * into the next page's link.
 */
import { observer } from 'mobx-react-lite';

import { CodeForm } from '#/shared/auth/code-form';
import { provedBy } from '#/shared/auth/one-time-codes';
import { SharedImages } from '#/shared/images/pictures';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { AuthScreen } from './auth-screen';

interface VerificationProps {
  identity: string;
  kind: 'phone' | 'email';
  session?: string | undefined;
}

/** Page for the one-time code that a user with a forgotten password gets. */
export default observer(function VerificationScreen({ identity, kind, session }: VerificationProps) {
  return (
    <AuthScreen title={t('otp_verification')}>
      <CodeForm
        picture={SharedImages.otp}
        code={{ use: 'forget-password', session, identity: { kind, value: identity } }}
        onProved={(_, sent, code) => {
          // The running role's app supplies the link. If it has none, this page stays open.
          const page = side().links.newPassword?.(provedBy(sent, code));
          if (page) navigator.replace(page);
        }}
      />
    </AuthScreen>
  );
});

/*
 * Second step of resetting a forgotten password. A proved code is turned into a proof and handed
 * to the page for the new password, which replaces this one, so that "back" doesn't return to a
 * used code.
 */
import { observer } from 'mobx-react-lite';

import { AuthScreen } from '#/mode/auth-screen';
import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { CodeForm } from '#/shared/auth/code-form';
import { provedBy } from '#/shared/auth/one-time-codes';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

interface VerificationProps {
  /**
   * Only the phone number or email address itself. `kind` tells which, and the two are joined
   * again for the form.
   */
  identity: string;
  kind: 'phone' | 'email';
  session?: string | undefined;
}

/** Takes the code that proves whose forgotten password it is. */
export default observer(function VerificationScreen({ identity, kind, session }: VerificationProps) {
  return (
    <AuthScreen title={t('otp_verification')}>
      <CodeForm
        picture={Images.otp}
        code={{ use: 'forget-password', session, identity: { kind, value: identity } }}
        onProved={(_, sent, code) => navigator.replace(pages.changePassword({ proof: provedBy(sent, code) }))}
      />
    </AuthScreen>
  );
});

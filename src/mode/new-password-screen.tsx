/*
 * Shows the form for a new password and decides where the user goes afterwards. If the current
 * mode was entered at a certain page, `modeController.goBack` takes the user back from it;
 * otherwise the navigator goes to the current side's sign-in link.
 */
import { observer } from 'mobx-react-lite';

import type { ForgetPasswordBody } from '#/shared/auth/code-use';
import { NewPasswordForm } from '#/shared/auth/new-password-form';
import { side } from '#/shared/side/side';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { AuthScreen } from './auth-screen';
import { modeController } from './mode-controller';

export default observer(function NewPasswordScreen({ proof }: { proof?: ForgetPasswordBody | undefined }) {
  return (
    <AuthScreen title={t('change_password')}>
      <NewPasswordForm
        proof={proof}
        onDone={() => {
          // Return to the sign-in page from which the user came.
          if (modeController.intent.page) modeController.goBack();
          else navigator.replaceAll(side().links.signIn());
        }}
      />
    </AuthScreen>
  );
});

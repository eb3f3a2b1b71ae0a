import { configuration } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/**
 * Opens the page for a forgotten password, or shows a message if Morvane's settings allow no way to send a
 * code.
 */
export function openForgotPassword(page: string) {
  const ways = configuration().forgotPasswordVerificationMethod;
  if (ways && !ways.phone && !ways.email) showMessage(t('no_verification_method_found'));
  else navigator.to(page);
}

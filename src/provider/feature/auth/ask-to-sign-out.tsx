/*
 * Asks the provider to confirm before signing out. Only a yes ends the session and replaces the
 * open pages with the sign-in page, and the success message follows.
 */
import { Images } from '#/provider/images';
import { showMessage } from '#/ui/messages';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvAuthController } from './pv-auth-controller';

export async function askToSignOut() {
  const isSure = await confirm({
    title: t('are_you_sure_to_logout'),
    description: t('no_new_requests_while_signed_out'),
    picture: Images.logoutIcon,
    yes: t('logout'),
    danger: true,
  });
  // Closing the dialog without a yes leaves the session and the pages untouched.
  if (!isSure) return;
  find(PvAuthController).signOut();
  showMessage(t('logged_out_successfully'), { type: 'success' });
}

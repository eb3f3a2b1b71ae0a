/*
 * Asks the customer to confirm, and only after a yes ends the session through `AuthController`,
 * which also resets the pages, and then reports the success.
 */
import { Images } from '#/customer/images';
import { showMessage } from '#/ui/messages';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AuthController } from './auth-controller';

export async function askToSignOut() {
  const isSure = await confirm({
    title: t('are_you_sure_to_logout'),
    description: t('cart_stays_with_account'),
    picture: Images.logoutIcon,
    yes: t('logout'),
    danger: true,
  });
  if (!isSure) return;
  find(AuthController).signOut();
  showMessage(t('logged_out_successfully'), { type: 'success' });
}

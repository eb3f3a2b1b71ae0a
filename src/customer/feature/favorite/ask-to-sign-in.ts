import { observable } from 'mobx';

import { signInPage } from '#/customer/feature/auth/redirect';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

/** How often guests wanted a favourite. The sign-in button of the wide layout shakes when this grows. */
export const signInCalls = observable.box(0);

/** Only customers have favourites. Says so to a guest, and shows the way in. */
export function askToSignIn() {
  signInCalls.set(signInCalls.get() + 1);
  const signIn = () => navigator.to(signInPage(navigator.address));
  showMessage(t('please_login_to_add_favorite_list'), {
    type: 'info',
    action: layout.isDesktop ? undefined : { label: t('sign_in'), run: signIn },
  });
}

import { observable } from 'mobx';

import { signInPage } from '#/customer/feature/auth/redirect';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';

/** Count of guests' attempts to add a favourite. On wide windows the sign-in button shakes each time. */
export const signInCalls = observable.box(0);

/** Tells a guest that favourites need an account, and offers the sign-in. */
export function askToSignIn() {
  signInCalls.set(signInCalls.get() + 1);
  const signIn = () => navigator.to(signInPage(navigator.address));
  showMessage(t('please_login_to_add_favorite_list'), {
    type: 'info',
    action: layout.isDesktop ? undefined : { label: t('sign_in'), run: signIn },
  });
}

import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { Images } from '#/serviceman/images';
import { pages } from '#/serviceman/pages';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { clearSharedData, updateToken } from '#/shared/session/device-token';
import { side } from '#/shared/side/side';
import { tellLanguage } from '#/shared/side/workers-language';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { behindLoader } from '#/ui/panels/behind-loader';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

export class SmAuthController {
  /** Opens the first page after a sign-in, and shows a success message. */
  welcome() {
    void find(SmUserController).getUserInfo();
    void tellLanguage();
    void updateToken();
    navigator.replaceAll(pages.root({}));
    showMessage(t('successfully_logged_in'), { type: 'success' });
  }

  async askToSignOut() {
    const isSure = await confirm({
      picture: Images.logoutIcon,
      title: t('are_you_sure_to_logout'),
      yes: t('logout'),
      danger: true,
    });
    if (isSure) await this.logOut();
  }

  /**
   * Signs out on the server first, while the session is still valid. If the session has expired or the
   * account is blocked, the serviceman is signed out anyway.
   */
  async logOut() {
    const answer = await behindLoader(side().client().postData('/api/v1/serviceman/auth/logout', {}));
    const isOut = succeeded(answer) || [401, 422].includes(answer.statusCode);
    if (!isOut) return ApiChecker.checkApi(answer);
    this.leave();
    if (answer.statusCode === 422) showMessage(t('account_blocked_notice'));
    else showMessage(t('logged_out_successfully'), { type: 'success' });
    return undefined;
  }

  leave() {
    clearSharedData();
    navigator.replaceAll(pages.signIn({ page: '/splash' }));
  }
}

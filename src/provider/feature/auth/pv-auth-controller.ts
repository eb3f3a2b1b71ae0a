import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvUserRepo } from '#/provider/feature/profile/pv-user-repo';
import { pages } from '#/provider/pages';
import { change, whenDone } from '#/shared/api/change';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { clearSharedData, endSession, updateToken } from '#/shared/session/device-token';
import { morvaneSession } from '#/shared/session/session';
import { tellLanguage } from '#/shared/side/workers-language';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Signs the provider in and out, and deletes the account. */
export class PvAuthController {
  readonly updateToken = updateToken;
  readonly clearSharedData = clearSharedData;

  /** Loads the profile after a sign-in, and opens the home page. */
  welcome() {
    void find(PvUserProfileController).getProviderInfo();
    void tellLanguage();
    void updateToken();
    navigator.replaceAll(pages.root({}));
    showMessage(t('successfully_logged_in'), { type: 'success' });
  }

  signOut() {
    endSession();
    navigator.replaceAll(pages.signIn({ page: '/splash' }));
  }

  /** Deletes the account for good, and shows the result. */
  removeUser() {
    const removed = change(find(PvUserRepo).deleteUser(), {
      isDone: async () =>
        (await morvaneSession.refreshRoles())
          ? !morvaneSession.isProvider
          : morvaneSession.isRefused || undefined,
      doneText: t('your_account_remove_successfully'),
    });
    return whenDone(removed, () => {
      this.signOut();
      // Both the customer's and the provider's sign-in form may remember the deleted account.
      for (const side of ['customer', 'provider'] as const) void rememberedSignIn(side).forget();
    });
  }
}

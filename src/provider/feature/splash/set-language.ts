/*
 * Switches the app to another language and then fetches again what the server sends in that
 * language. Only `speak` is awaited, so that the requests after it start in the new language. They
 * run in the background while the app goes back to its start page.
 */
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { type LanguageModel, speak } from '#/shared/language/language-model';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { find, forgetAccount } from '#/ui/registry';

import { PvSplashController } from './pv-splash-controller';

export async function setLanguage(language: LanguageModel, { silent = false } = {}) {
  await speak(language);
  // What the server said in the other language is of no use any more.
  forgetAccount();
  const splash = find(PvSplashController);
  void splash.getConfigData();
  if (morvaneSession.isLoggedIn) {
    void find(PvUserProfileController).getProviderInfo();
    // `silent` only hides a failed answer; the request is sent either way.
    void splash.updateLanguage().then((answer) => {
      if (!silent && !succeeded(answer, 'default_200')) ApiChecker.checkApi(answer);
    });
  }
  navigator.replaceAll('/');
}

/*
 * Switches the language, drops what was loaded in the old one, and starts loading it again.
 */
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { succeeded } from '#/shared/api/answer';
import { ApiChecker } from '#/shared/api/api-checker';
import { type LanguageModel, speak } from '#/shared/language/language-model';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { find, forgetAccount } from '#/ui/registry';

import { SmSplashController } from './sm-splash-controller';

/**
 * `silent` only suppresses the message about a failed `updateLanguage`; everything else happens
 * just the same.
 */
export async function setLanguage(language: LanguageModel, { silent = false } = {}) {
  await speak(language);
  // What the server said in the other language is of no use any more.
  forgetAccount();
  const splash = find(SmSplashController);
  void splash.getConfigData();
  if (morvaneSession.isLoggedIn) {
    void find(SmUserController).getUserInfo();
    void splash.updateLanguage().then((answer) => {
      if (!silent && !succeeded(answer, 'default_200')) ApiChecker.checkApi(answer);
    });
  }
  // None of the requests above is awaited, so the first page opens while they are still running.
  navigator.replaceAll('/');
}

import { UserController } from '#/customer/feature/profile/user-controller';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { pages } from '#/customer/pages';
import { type LanguageModel, switchLanguage } from '#/shared/language/language-model';
import { languages } from '#/shared/language/languages';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { find, register, forgetAccount } from '#/ui/registry';

export class LocalizationController {
  readonly languages = languages;

  /**
   * Changes the language and reopens the home page. If the server couldn't save the language, shows a
   * message, except with `silent`.
   */
  async setLanguage(language: LanguageModel, { silent = false } = {}) {
    await switchLanguage(language);
    const splash = find(SplashController);
    // Forget the data loaded so far, because its texts are in the old language.
    forgetAccount();
    void splash.updateLanguage({ silent });
    void splash.getConfigData();
    if (morvaneSession.isLoggedIn) void find(UserController).getUserInfo();
    navigator.replaceAll(pages.home({}));
  }
}

register(LocalizationController, { keepAtSignOut: true });

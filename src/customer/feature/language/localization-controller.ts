import { UserController } from '#/customer/feature/profile/user-controller';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { pages } from '#/customer/pages';
import { type LanguageModel, speak } from '#/shared/language/language-model';
import { languages } from '#/shared/language/languages';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { find, register, forgetAccount } from '#/ui/registry';

/** The languages of the customer's app. */
export class LocalizationController {
  readonly languages = languages;

  /** Starts over in another language. Unless `silent`, the customer hears when the server didn't take it. */
  async setLanguage(language: LanguageModel, { silent = false } = {}) {
    await speak(language);
    const splash = find(SplashController);
    // What the server said in the other language is of no use any more.
    forgetAccount();
    void splash.updateLanguage({ silent });
    void splash.getConfigData();
    if (morvaneSession.isLoggedIn) void find(UserController).getUserInfo();
    navigator.replaceAll(pages.home({}));
  }
}

register(LocalizationController, { keepAtSignOut: true });

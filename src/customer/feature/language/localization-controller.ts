import { UserController } from '#/customer/feature/profile/user-controller';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { pages } from '#/customer/pages';
import { AppConstants } from '#/customer/util/app-constants';
import { morvaneSession } from '#/mode/session';
import { type LanguageModel, speak } from '#/shared/language/language-model';
import { navigator } from '#/ui/navigator';
import { find, forgetAccount, register } from '#/ui/registry';

/** The languages of the customer's app. */
export class LocalizationController {
  readonly languages = AppConstants.languages;

  /** Starts over in another language. Unless `silent`, the customer hears when the server didn't take it. */
  async setLanguage(language: LanguageModel, { silent = false } = {}) {
    await speak(language);
    const splash = find(SplashController);
    splash.disableShowInitialLanguageScreen();
    // What the server said in the other language is of no use any more.
    forgetAccount();
    void splash.updateLanguage({ silent });
    void splash.getConfigData();
    if (morvaneSession.isLoggedIn) void find(UserController).getUserInfo();
    navigator.replaceAll(pages.home({}));
  }
}

register(LocalizationController, () => new LocalizationController(), { keepAtSignOut: true });

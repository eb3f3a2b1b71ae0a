import { change } from '#/shared/api/change';
import { type LanguageModel, speak } from '#/shared/language/language-model';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { forgetAccount } from '#/ui/registry';

import { side } from './side';

/** Tells the server which language its messages to a provider or a serviceman should have: the headers name it. */
export const tellLanguage = () => side().client().postData(`${side().api}/change-language`, {});

/** Starts a provider's or a serviceman's app over in another language. */
export const workersLanguage =
  (loadUser: () => unknown) =>
  async (language: LanguageModel, { silent = false } = {}) => {
    await speak(language);
    // What the server said in the other language is of no use any more.
    forgetAccount();
    void side().settings().getConfigData();
    if (morvaneSession.isLoggedIn) {
      void loadUser();
      const told = tellLanguage();
      if (!silent) void change(told, { codes: ['default_200'] });
    }
    navigator.replaceAll('/');
  };

import { change } from '#/shared/api/change';
import { type LanguageModel, switchLanguage } from '#/shared/language/language-model';
import { morvaneSession } from '#/shared/session/session';
import { navigator } from '#/ui/navigator';
import { forgetAccount } from '#/ui/registry';

import { side } from './side';

/** Tells the server in which language to send its messages. The request's headers name the language. */
export const tellLanguage = () => side().client().postData(`${side().api}/change-language`, {});

/** Restarts a provider's or a serviceman's app in another language. */
export const workersLanguage =
  (loadUser: () => unknown) =>
  async (language: LanguageModel, { silent = false } = {}) => {
    await switchLanguage(language);
    // Drop loaded data, because it contains the server's texts in the old language.
    forgetAccount();
    void side().settings().getConfigData();
    if (morvaneSession.isLoggedIn) {
      void loadUser();
      const told = tellLanguage();
      if (!silent) void change(told, { codes: ['default_200'] });
    }
    navigator.replaceAll('/');
  };

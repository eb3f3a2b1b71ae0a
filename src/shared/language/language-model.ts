import { preferences } from '#/platform/preferences';
import { type LanguageCode, readTable, texts } from '#/ui/texts';

import { initialLanguageKey, languageKey } from './stored-language';

export interface LanguageModel {
  /** URL of the flag beside the name. */
  readonly imageUrl: string;
  /** Name in the language itself, such as "বাংলা". */
  readonly languageName: string;
  readonly languageCode: LanguageCode;
  readonly countryCode: string;
}

/** Switches the whole app to a language and stores it. If its texts can't be loaded, it throws and changes nothing. */
export async function switchLanguage({ languageCode, countryCode }: LanguageModel) {
  texts.use(languageCode, await readTable(languageCode));
  preferences.set(languageKey, languageCode);
  preferences.set(initialLanguageKey, false);
  preferences.set('corben_country_code', countryCode);
}

import { preferences } from '#/platform/preferences';
import { type LanguageCode, readTable, texts } from '#/ui/texts';

import { initialLanguageKey, languageKey } from './stored-language';

/** A language that the app is written in. */
export interface LanguageModel {
  /** The flag beside its name. */
  readonly imageUrl: string;
  /** In its own script. */
  readonly languageName: string;
  readonly languageCode: LanguageCode;
  readonly countryCode: string;
}

/** Puts a language in force in the whole app, now and at its next start. Fails, and changes nothing, without its texts. */
export async function speak({ languageCode, countryCode }: LanguageModel) {
  texts.use(languageCode, await readTable(languageCode));
  preferences.set(languageKey, languageCode);
  preferences.set(initialLanguageKey, false);
  preferences.set('corben_country_code', countryCode);
}

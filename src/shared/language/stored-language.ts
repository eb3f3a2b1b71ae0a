import { preferences } from '#/platform/preferences';
import type { LanguageCode } from '#/ui/texts';

export const languageKey = 'corben_language_code';
/** Storage key of a flag that is `false` once the user has chosen a language. */
export const initialLanguageKey = 'initial-language';

/** Returns the language that was chosen last. All roles share it. */
export const storedLanguage = (): LanguageCode =>
  (preferences.text(languageKey) ?? 'bn') === 'bn' ? 'bn' : 'en';

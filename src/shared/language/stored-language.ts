import { preferences } from '#/platform/preferences';
import type { LanguageCode } from '#/ui/texts';

export const languageKey = 'corben_language_code';
/** Off once the user has chosen a language. */
export const initialLanguageKey = 'initial-language';

/** The language that was chosen last, in whichever role. */
export const storedLanguage = (): LanguageCode =>
  (preferences.text(languageKey) ?? 'bn') === 'bn' ? 'bn' : 'en';

import { preferences } from '#/platform/preferences';
import type { LanguageCode } from '#/ui/texts';

export const languageKey = 'corben_language_code';

/** The language that was chosen last, in whichever role. */
export const storedLanguage = (): LanguageCode =>
  (preferences.text(languageKey) ?? 'bn') === 'bn' ? 'bn' : 'en';

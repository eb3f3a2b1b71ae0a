import { SharedImages } from '#/shared/images/pictures';
import { configuration, side } from '#/shared/side/side';

import type { LanguageModel } from './language-model';

/** All languages of the app. The first one is the default. */
export const languages: readonly [LanguageModel, ...LanguageModel[]] = [
  { imageUrl: SharedImages.bn, languageName: 'বাংলা', languageCode: 'bn', countryCode: 'BD' },
  { imageUrl: SharedImages.us, languageName: 'English', languageCode: 'en', countryCode: 'US' },
];

/** Returns the languages to choose from. For servicemen, Morvane's office may allow only some of them. */
export function offeredLanguages() {
  const named = (side().role === 'serviceman' && configuration().systemLanguage) || [];
  const known = named.flatMap(({ code }) => languages.filter(({ languageCode }) => languageCode === code));
  return named.length > 0 && known.length === named.length ? known : languages;
}

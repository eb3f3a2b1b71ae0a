import { SharedImages } from '#/shared/images/pictures';

import type { LanguageModel } from './language-model';

/** The first one serves until the user has chosen. */
export const languages: readonly [LanguageModel, ...LanguageModel[]] = [
  { imageUrl: SharedImages.bn, languageName: 'বাংলা', languageCode: 'bn', countryCode: 'BD' },
  { imageUrl: SharedImages.us, languageName: 'English', languageCode: 'en', countryCode: 'US' },
];

/*
 * Turns a stored advertisement into its API shape: texts in the language of the request with the
 * default text as fallback, and three files as name and path fields.
 */
import type { Ask } from '../ask.ts';
import type { Advertisement } from '../tables/catalogue.ts';
import { file } from './files.ts';

export function advertisementView(ask: Pick<Ask, 'language'>, ad: Advertisement) {
  const { video, cover, profile, titles, descriptions, ...rest } = ad;
  // Titles come before descriptions. The `default` texts stay out because they have fields of
  // their own, and the ids added below are just positions in this list: 1, 2, 3.
  const translations = (['title', 'description'] as const).flatMap((key) =>
    Object.entries(key === 'title' ? titles : descriptions)
      .filter(([locale]) => locale !== 'default')
      .map(([locale, value]) => ({
        translationable_type: 'Advertisement',
        translationable_id: ad.id,
        locale,
        key,
        value,
      })),
  );
  return {
    ...rest,
    title: titles[ask.language] ?? titles.default ?? '',
    description: descriptions[ask.language] ?? descriptions.default ?? '',
    default_title: titles.default ?? '',
    default_description: descriptions.default ?? '',
    ...file('promotional_video', video),
    ...file('provider_cover_image', cover),
    ...file('provider_profile_image', profile),
    translations: translations.map((translation, index) => ({ id: index + 1, ...translation })),
  };
}

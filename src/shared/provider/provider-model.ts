import { Coordinates } from '#/shared/records/coordinates';
import { amount, as, flag01, integer, type Of, one, readOnly, record, text } from '#/shared/records/record';
import { whenAsked } from '#/shared/records/when-asked';

/** A business as a customer sees it. */
export const ProviderData = record({
  id: text,
  companyName: text,
  companyAddress: text,
  logoFullPath: text,
  ratingCount: integer,
  avgRating: amount,
  isActive: flag01,
  isFavorite: flag01,
  favoriteAsOf: readOnly(as('is_favorite', whenAsked)),
  verifiedBadge: flag01,
  serviceAvailability: flag01,
  totalServiceServed: integer,
  /** How far the business has come, such as "top_rated", and what the server calls that. */
  level: text,
  levelLabel: text,
  coordinates: one(Coordinates),
});
export type ProviderData = Of<typeof ProviderData>;

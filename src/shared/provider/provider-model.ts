import { Coordinates } from '#/shared/records/coordinates';
import { amount, flag01, integer, type Of, one, record, text } from '#/shared/records/record';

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
  verifiedBadge: flag01,
  serviceAvailability: flag01,
  coordinates: one(Coordinates),
});
export type ProviderData = Of<typeof ProviderData>;

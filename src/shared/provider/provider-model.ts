import { Coordinates } from '#/shared/records/coordinates';
import {
  amount,
  as,
  flag,
  flag01,
  integer,
  many,
  type Of,
  one,
  readOnly,
  record,
  text,
} from '#/shared/records/record';
import { whenAsked } from '#/shared/records/when-asked';

/** A business as a customer sees it. */
export const ProviderData = record({
  id: text,
  companyName: text,
  companyPhone: text,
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
  subscribedServicesCount: integer,
  /** How far the business has come, such as "top_rated", and what the server calls that. */
  level: text,
  levelLabel: text,
  coordinates: one(Coordinates),
  contactPersonPhone: text,
  /** Whether the business may take one more booking, and one for a later time. */
  nextBookingEligibility: as('nextBookingEligibility', flag),
  scheduleBookingEligibility: as('scheduleBookingEligibility', flag),
  /** Days off, by their English names in small letters. */
  weekends: many(text),
  /** "customer" and "provider": whose place the work can be done at. */
  serviceLocations: many(text),
  timeSchedule: one(record({ startTime: text, endTime: text })),
});
export type ProviderData = Of<typeof ProviderData>;

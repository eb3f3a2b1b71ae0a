import { Coordinates } from '#/shared/records/coordinates';
import { User } from '#/shared/records/person';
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

/** A kind of services that a provider offers. */
const SubscribedServices = record({ subCategory: one(record({ id: text, name: text })) });

/** When it works, each day. */
export const TimeSchedule = record({ startTime: text, endTime: text });
export type TimeSchedule = Of<typeof TimeSchedule>;

/** A business as a customer sees it. */
export const ProviderData = record({
  id: text,
  userId: text,
  companyName: text,
  companyPhone: text,
  companyAddress: text,
  companyEmail: text,
  contactPersonPhone: text,
  logoFullPath: text,
  coverImageFullPath: text,
  ratingCount: integer,
  avgRating: amount,
  isActive: flag01,
  isFavorite: flag01,
  favoriteAsOf: readOnly(as('is_favorite', whenAsked)),
  verifiedBadge: flag01,
  createdAt: text,
  zoneId: text,
  owner: one(User),
  serviceAvailability: flag01,
  /** False when its plan or a limit keeps it from these. */
  nextBookingEligibility: as('nextBookingEligibility', flag),
  scheduleBookingEligibility: as('scheduleBookingEligibility', flag),
  chatEligibility: as('chatEligibility', flag),
  /** Days off, by their English names in small letters. */
  weekends: many(text),
  /** Where it serves: "customer", "provider" or both. */
  serviceLocations: many(text),
  timeSchedule: one(TimeSchedule),
  subscribedServices: many(SubscribedServices),
  subscribedServicesCount: integer,
  totalServiceServed: integer,
  /** How far the business has come, such as "top_rated", and what the server calls that. */
  level: text,
  levelLabel: text,
  /** "individual" or "company". */
  accountType: text,
  coordinates: one(Coordinates),
});
export type ProviderData = Of<typeof ProviderData>;

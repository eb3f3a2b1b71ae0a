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

/** A subcategory of services that the provider offers. */
const SubscribedServices = record({ subCategory: one(record({ id: text, name: text })) });

/** Opening hours, the same for every day. */
export const TimeSchedule = record({ startTime: text, endTime: text });
export type TimeSchedule = Of<typeof TimeSchedule>;

/** A provider's business, as customers see it. */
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
  /** Whether the provider's plan and its limits allow another booking, scheduled bookings, and chats. */
  nextBookingEligibility: as('nextBookingEligibility', flag),
  scheduleBookingEligibility: as('scheduleBookingEligibility', flag),
  chatEligibility: as('chatEligibility', flag),
  /** Days off by their English names, such as "friday". */
  weekends: many(text),
  /**
   * "customer" if the provider works at the customer's home, "provider" if at the provider's own place, or
   * both.
   */
  serviceLocations: many(text),
  timeSchedule: one(TimeSchedule),
  subscribedServices: many(SubscribedServices),
  subscribedServicesCount: integer,
  totalServiceServed: integer,
  /** The provider's level, such as "top_rated", and the server's name for it. */
  level: text,
  levelLabel: text,
  /** "individual" or "company". */
  accountType: text,
  coordinates: one(Coordinates),
});
export type ProviderData = Of<typeof ProviderData>;

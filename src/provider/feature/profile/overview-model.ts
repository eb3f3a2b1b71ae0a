import { ProfileAdditionalData } from '#/shared/configuration/additional-field-model';
import { Coordinates } from '#/shared/records/coordinates';
import { person } from '#/shared/records/person';
import { amount, as, flag, integer, many, mapOf, type Of, one, record, text } from '#/shared/records/record';

/** What the platform and the provider owe each other. */
export const AccountInfo = record({
  balancePending: amount,
  receivedBalance: amount,
  /** By the provider, of the cash that customers paid. */
  accountPayable: amount,
  /** By the platform, of what customers paid online. */
  accountReceivable: amount,
  totalWithdrawn: amount,
});
export type AccountInfo = Of<typeof AccountInfo>;

const VerificationInfo = record({
  met: flag,
  items: many(record({ key: text, label: text, passed: flag })),
});

const Owner = record({
  ...person,
  identificationImage: many(text),
  identificationImageFullPath: many(text),
  additionalData: many(ProfileAdditionalData),
  verificationInfo: one(VerificationInfo),
  account: one(AccountInfo),
});

/** The provider's own business. */
export const ProviderInfo = record({
  id: text,
  userId: text,
  companyName: text,
  companyPhone: text,
  companyAddress: text,
  companyEmail: text,
  logoFullPath: text,
  coverImageFullPath: text,
  contactPersonName: text,
  contactPersonPhone: text,
  contactPersonEmail: text,
  zoneId: text,
  coordinates: one(Coordinates),
  orderCount: integer,
  serviceManCount: integer,
  serviceCapacityPerDay: integer,
  ratingCount: integer,
  avgRating: amount,
  /** Whether it has a commission of its own, and how many percent that is. */
  commissionStatus: integer,
  commissionPercentage: amount,
  isActive: flag,
  isApproved: flag,
  verifiedBadge: flag,
  isEligibleForBadge: flag,
  /** Whether it takes bookings now. */
  serviceAvailability: flag,
  /** "0" for each tour that the provider hasn't seen. */
  tutorialOptions: mapOf(text),
  createdAt: text,
  owner: one(Owner),
});
export type ProviderInfo = Of<typeof ProviderInfo>;

export const SubscribedPackageDetails = record({
  id: text,
  subscriptionPackageId: text,
  packageName: text,
  description: text,
  packagePrice: amount,
  vatPercentage: amount,
  vatAmount: amount,
  packageStartDate: text,
  packageEndDate: text,
  /** In days; 0 when it is no trial. */
  trialDuration: amount,
  /** How often the provider has taken a package. */
  numberOfUses: integer,
  isCanceled: integer,
  isPaid: integer,
  featureList: many(text),
  /** Each a number or "unlimited". */
  featureLimit: one(record({ booking: text, category: text })),
  featureLimitLeft: one(record({ booking: integer, category: integer })),
});
export type SubscribedPackageDetails = Of<typeof SubscribedPackageDetails>;

export const SubscriptionInfo = record({
  status: text,
  totalSubscription: integer,
  /** In percent. */
  applicableVat: amount,
  subscribedPackageDetails: one(SubscribedPackageDetails),
  renewalPackageDetails: one(
    record({ id: text, name: text, description: text, price: amount, duration: integer }),
  ),
});
export type SubscriptionInfo = Of<typeof SubscriptionInfo>;

/** All that the provider's app knows of who is signed in. */
export const Overview = record({
  providerInfo: one(ProviderInfo),
  bookingOverview: many(record({ bookingStatus: text, total: integer })),
  /** How much of what customers save the provider bears, in percent. */
  promotionalCosts: as(
    'promotional_cost_percentage',
    one(record({ discount: amount, campaign: amount, coupon: amount })),
  ),
  subscriptionInfo: one(SubscriptionInfo),
});
export type Overview = Of<typeof Overview>;

import { ProfileAdditionalData } from '#/shared/configuration/additional-field-model';
import { Coordinates } from '#/shared/records/coordinates';
import { person } from '#/shared/records/person';
import { amount, as, flag, integer, many, mapOf, type Of, one, record, text } from '#/shared/records/record';

/** Balances between Morvane and the provider. */
export const AccountInfo = record({
  balancePending: amount,
  receivedBalance: amount,
  /** Amount that the provider owes Morvane, from bookings that customers paid in cash. */
  accountPayable: amount,
  /** Amount that Morvane owes the provider, from bookings that customers paid online. */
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
  /** 1 when the business has a commission rate of its own: `commissionPercentage`. */
  commissionStatus: integer,
  commissionPercentage: amount,
  isActive: flag,
  isApproved: flag,
  verifiedBadge: flag,
  isEligibleForBadge: flag,
  /** Whether the business takes bookings now. */
  serviceAvailability: flag,
  /** Guided tours and setup steps by name, with "0" for each that the provider hasn't completed. */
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
  /** Length of the free trial in days; 0 when the plan is not a trial. */
  trialDuration: amount,
  /** Number of plans that the provider has taken so far. */
  numberOfUses: integer,
  isCanceled: integer,
  isPaid: integer,
  featureList: many(text),
  /** Limits of the plan: a number as text, or "unlimited". */
  featureLimit: one(record({ booking: text, category: text })),
  featureLimitLeft: one(record({ booking: integer, category: integer })),
});
export type SubscribedPackageDetails = Of<typeof SubscribedPackageDetails>;

export const SubscriptionInfo = record({
  status: text,
  totalSubscription: integer,
  /** VAT on plans, in percent. */
  applicableVat: amount,
  subscribedPackageDetails: one(SubscribedPackageDetails),
  renewalPackageDetails: one(
    record({ id: text, name: text, description: text, price: amount, duration: integer }),
  ),
});
export type SubscriptionInfo = Of<typeof SubscriptionInfo>;

/** Profile of the signed-in provider: the business, its bookings, costs and plan. */
export const Overview = record({
  providerInfo: one(ProviderInfo),
  bookingOverview: many(record({ bookingStatus: text, total: integer })),
  /** The provider's share of the costs of each kind of discount, in percent. */
  promotionalCosts: as(
    'promotional_cost_percentage',
    one(record({ discount: amount, campaign: amount, coupon: amount })),
  ),
  subscriptionInfo: one(SubscriptionInfo),
});
export type Overview = Of<typeof Overview>;

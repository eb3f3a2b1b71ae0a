import { AdditionalFieldModel } from '#/shared/configuration/additional-field-model';
import { baseConfiguration } from '#/shared/configuration/base-configuration';
import { amount, flag, integer, many, type Of, one, record, text } from '#/shared/records/record';

/**
 * Morvane's settings for providers. A missing switch doesn't always mean "off": without
 * `providerCanCancelBooking`, for example, providers can cancel bookings.
 */
export const ConfigContent = record({
  ...baseConfiguration,
  defaultLocation: one(record({ default: one(record({ lat: amount, lon: amount })) })),
  systemLanguage: many(record({ code: text, fullName: text, default: flag, status: flag })),
  providerAdditionalRegistrationFormFields: many(AdditionalFieldModel),

  /** Morvane's share of each booking in percent, for providers without a plan. */
  defaultCommission: text,
  commissionBase: flag,
  /** How many days before the end of a plan the app starts to warn the provider. */
  deadlineWarning: integer,

  /** Maximum amount that a provider may owe Morvane from bookings paid in cash. */
  maxCashInHandLimitProvider: amount,
  suspendOnExceedCashLimitProvider: flag,
  minPayableAmount: amount,
  minimumWithdrawAmount: amount,
  maximumWithdrawAmount: amount,

  providerCanCancelBooking: flag,
  providerCanEditBooking: flag,
  servicemanCanCancelBooking: flag,
  servicemanCanEditBooking: flag,
  bidOffersVisibilityForProviders: flag,
  providerCanReplyReview: flag,
  isVerificationEnabled: flag,
  providerSelfDelete: flag,
});
export type ConfigContent = Of<typeof ConfigContent>;

export const ConfigModel = record({ content: one(ConfigContent) });
export type ConfigModel = Of<typeof ConfigModel>;

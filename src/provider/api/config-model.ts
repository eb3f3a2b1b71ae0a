import { AdditionalFieldModel } from '#/shared/configuration/additional-field-model';
import { baseConfiguration } from '#/shared/configuration/base-configuration';
import { amount, flag, integer, many, type Of, one, record, text } from '#/shared/records/record';

/** The business's settings for providers. A switch that is absent is not the same as one that is off. */
export const ConfigContent = record({
  ...baseConfiguration,
  defaultLocation: one(record({ default: one(record({ lat: amount, lon: amount })) })),
  systemLanguage: many(record({ code: text, fullName: text, default: flag, status: flag })),
  providerAdditionalRegistrationFormFields: many(AdditionalFieldModel),

  /** What providers without a plan pay of each booking, in percent. */
  defaultCommission: text,
  commissionBase: flag,
  /** How many days before its end a plan warns. */
  deadlineWarning: integer,

  /** How much of the platform's money a provider may hold. */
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

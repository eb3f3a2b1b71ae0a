import { AdditionalFieldModel } from '#/shared/configuration/additional-field-model';
import { baseConfiguration } from '#/shared/configuration/base-configuration';
import { Coordinates } from '#/shared/records/coordinates';
import {
  amount,
  flag,
  integer,
  many,
  type Of,
  one,
  type Reader,
  record,
  text,
} from '#/shared/records/record';

const filledText: Reader<string> = { ...text, read: (value) => text.read(value) || undefined };

/** Account of Morvane's administration, with which customers can chat. */
export const AdminDetails = record({ id: text, firstName: text, lastName: text, profileImage: text });

export const AdvanceBooking = record({
  advancedBookingRestrictionValue: integer,
  /** Unit of the shortest time between order and visit: "day" or "hour". */
  advancedBookingRestrictionType: text,
});

export const CustomerLogin = record({
  loginOption: one(record({ manualLogin: flag, otpLogin: flag, socialMediaLogin: flag })),
  socialMediaLoginOptions: one(record({ google: flag, facebook: flag, apple: flag })),
});
export type CustomerLogin = Of<typeof CustomerLogin>;

export const SocialMedia = record({ id: text, media: text, link: text, status: flag });
export type SocialMedia = Of<typeof SocialMedia>;

/** URL whose page no longer exists, and the URL that replaces it. */
export const ErrorLog = record({ url: text, redirectUrl: text });
export type ErrorLog = Of<typeof ErrorLog>;

/** Morvane's settings for the customer's app. */
export const ConfigContent = record({
  ...baseConfiguration,
  defaultLocation: one(Coordinates),
  adminDetails: one(AdminDetails),
  loginSetup: one(CustomerLogin),
  customerAdditionalRegistrationFormFields: many(AdditionalFieldModel),
  socialMedia: many(SocialMedia),
  errorLogs: many(ErrorLog),
  cookiesText: text,
  newsletterTitle: filledText,
  newsletterDescription: filledText,

  walletStatus: flag,
  addToFundWallet: flag,
  loyaltyPointStatus: flag,
  referralEarningStatus: flag,
  isProMemberFeatureEnabled: flag,

  guestCheckout: flag,
  createUserAccountFromGuestInfo: flag,
  cashAfterService: flag,
  offlinePayment: flag,
  partialPayment: flag,
  /**
   * Payment method for the rest if the wallet pays only a part, such as "cash_after_service". "all" allows
   * any.
   */
  partialPaymentCombinator: text,
  isCodToDigitalPaymentEnabled: flag,
  bookingAdditionalCharge: flag,
  additionalChargeFeeAmount: amount,
  minBookingAmount: amount,
  maxBookingAmount: amount,

  directProviderBooking: flag,
  instantBooking: flag,
  scheduleBooking: flag,
  scheduleBookingTimeRestriction: flag,
  advancedBooking: one(AdvanceBooking),
  repeatBooking: flag,
  isRebookingFeatureEnabled: flag,
  confirmOtpForCompleteService: flag,
});
export type ConfigContent = Of<typeof ConfigContent>;

export const ConfigModel = record({ content: one(ConfigContent) });
export type ConfigModel = Of<typeof ConfigModel>;

import { anything, flag, integer, many, type Of, one, record, text } from '#/shared/records/record';

export const DigitalPaymentMethod = record({
  /** Name of the payment method in requests, such as "bkash". */
  gateway: text,
  label: text,
  gatewayImage: text,
  gatewayImageFullPath: text,
});
export type DigitalPaymentMethod = Of<typeof DigitalPaymentMethod>;

export const MinimumVersion = record({ minVersionForAndroid: text, minVersionForIos: text });

export const ForgetPasswordVerificationMethod = record({ phone: flag, email: flag });

export const Language = record({ code: text, default: flag });
export type Language = Of<typeof Language>;

export const BusinessPage = record({ pageKey: text, title: text, isDefault: flag });
export type BusinessPage = Of<typeof BusinessPage>;

export const MaintenanceMode = record({
  maintenanceStatus: flag,
  selectedMaintenanceSystem: one(
    record({ mobileApp: flag, webApp: flag, providerApp: flag, servicemanApp: flag }),
  ),
  maintenanceMessages: one(
    record({
      /**
       * Whether the maintenance page shows Morvane's phone number, and whether it shows the e-mail address.
       */
      businessNumber: flag,
      businessEmail: flag,
      maintenanceMessage: text,
      messageBody: text,
    }),
  ),
  maintenanceTypeAndDuration: one(
    record({
      /** "customize" for a period with a start and an end. */
      maintenanceDuration: text,
      startDate: text,
      endDate: text,
    }),
  ),
});
export type MaintenanceMode = Of<typeof MaintenanceMode>;

/** The fields that the configurations of all role apps have. */
export const baseConfiguration = {
  businessName: text,
  businessAddress: text,
  businessPhone: text,
  businessEmail: text,
  logo: text,
  logoFullPath: text,
  favicon: text,
  faviconFullPath: text,
  footerText: text,
  baseUrl: text,
  aboutUs: text,
  termsAndConditions: text,
  privacyPolicy: text,
  cancellationPolicy: text,
  refundPolicy: text,
  returnPolicy: text,
  businessPages: many(BusinessPage),
  appUrlPlaystore: text,
  appUrlAppstore: text,
  appUrlAndroid: text,
  appUrlIos: text,
  minVersions: one(MinimumVersion),
  /** "demo" on a demonstration server, whose data is reset now and then. */
  appEnvironment: text,
  maintenance: one(MaintenanceMode),
  /** Settings of the realtime connection, read by `RealtimeConfig`. */
  realtime: anything,

  countryCode: text,
  systemLanguage: many(Language),
  /** "24" for a clock of 24 hours. */
  timeFormat: text,
  currencyCode: text,
  currencySymbol: text,
  currencySymbolPosition: text,
  currencyDecimalPoint: integer,

  smsVerification: flag,
  phoneVerification: flag,
  emailVerification: flag,
  firebaseOtpVerification: flag,
  forgotPasswordVerificationMethod: one(ForgetPasswordVerificationMethod),
  /** Seconds before a code may be sent again. */
  otpResendTime: integer,
  providerSelfRegistration: flag,

  paginationLimit: integer,
  /** The maximum size of a picture and of a video, in bytes. */
  maxImageUploadSize: integer,
  maxVideoUploadSize: integer,
  additionalDataImageBaseUrl: text,

  paymentGateways: many(DigitalPaymentMethod),
  digitalPayment: flag,
  biddingStatus: flag,
  serviceAtProviderPlace: flag,
  /**
   * Whether a job can only be completed with a code that the customer has, and whether the serviceman is
   * asked for photos. Customers don't get these settings.
   */
  bookingOtpVerification: flag,
  serviceCompletePhotoEvidence: flag,
  phoneNumberVisibilityForChatting: flag,
  additionalChargeLabelName: text,
};
const Base = record(baseConfiguration);
export type BaseConfiguration = Of<typeof Base>;

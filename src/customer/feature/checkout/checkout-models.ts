import { flag01, many, type Of, type Reader, record, text } from '#/shared/records/record';

/** An account into which customers can pay outside the app. */
export const PaymentInformation = record({ title: text, data: text });
export type PaymentInformation = Of<typeof PaymentInformation>;

/** What customers have to tell about such a payment. */
export const CustomerInformation = record({
  /** Names the answer, with "_" for blanks. */
  fieldName: text,
  placeholder: text,
  paymentNote: text,
  isRequired: flag01,
});
export type CustomerInformation = Of<typeof CustomerInformation>;

/** A way to pay outside the app. */
export const OfflinePaymentModel = record({
  id: text,
  methodName: text,
  paymentInformation: many(PaymentInformation),
  customerInformation: many(CustomerInformation),
});
export type OfflinePaymentModel = Of<typeof OfflinePaymentModel>;

/** What the server tells about an online payment that placed a booking. */
export const PaymentResponseModel = record({
  bookingId: text,
  bookingRepeatId: text,
  /** Only when a guest asked for an account. */
  newUserPhone: text,
  loginToken: text,
});
export type PaymentResponseModel = Of<typeof PaymentResponseModel>;

/** Of several bookings that were placed at once, the first. */
const firstId: Reader<string> = {
  ...text,
  read: (value) => text.read(Array.isArray(value) ? value[0] : value),
};

/** The answer to a placed booking. The token belongs to the account that a guest asked for. */
export const PlacedBooking = record({ bookingId: firstId, readableId: text, token: text });
export type PlacedBooking = Of<typeof PlacedBooking>;

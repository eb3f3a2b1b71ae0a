import { flag01, many, type Of, type Reader, record, text } from '#/shared/records/record';

/** A detail of an account to which customers transfer money, such as its number. */
export const PaymentInformation = record({ title: text, data: text });
export type PaymentInformation = Of<typeof PaymentInformation>;

/** A form field for details of the customer's money transfer, such as the sender's phone number. */
export const CustomerInformation = record({
  /** For example "sender_number". */
  fieldName: text,
  placeholder: text,
  paymentNote: text,
  isRequired: flag01,
});
export type CustomerInformation = Of<typeof CustomerInformation>;

/** An account to which customers transfer money, with the form fields for details of the money transfer. */
export const OfflinePaymentModel = record({
  id: text,
  methodName: text,
  paymentInformation: many(PaymentInformation),
  customerInformation: many(CustomerInformation),
});
export type OfflinePaymentModel = Of<typeof OfflinePaymentModel>;

/** The server's response about an online payment that has placed a booking. */
export const PaymentResponseModel = record({
  bookingId: text,
  bookingRepeatId: text,
  /** Phone number and token of the new account, if a guest asked for one; otherwise undefined. */
  newUserPhone: text,
  loginToken: text,
});
export type PaymentResponseModel = Of<typeof PaymentResponseModel>;

/** Reads a booking's id. If several bookings were placed at once, reads the first id. */
const firstId: Reader<string> = {
  ...text,
  read: (value) => text.read(Array.isArray(value) ? value[0] : value),
};

/** Response to a placed booking. `token` signs a guest in to the account that the booking created. */
export const PlacedBooking = record({ bookingId: firstId, readableId: text, token: text });
export type PlacedBooking = Of<typeof PlacedBooking>;

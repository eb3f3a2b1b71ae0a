import { readJson } from '#/platform/json';
import { unfinished } from '#/platform/unfinished';
import { flag, many, mapOf, type Of, oneOf, record, text } from '#/shared/records/record';
import { audience } from '#/shared/store/audience';

const key = 'payment_note';

/** Path of the page to which a browser returns after a payment. */
export const paymentResultPath = '/payment/result';

/** Data that must survive a payment: a browser reloads the app after it, and a phone may end the app. */
export const PaymentNote = record({
  role: oneOf('customer', 'provider', 'serviceman'),
  /** Account of the payer. After a login with another account, this record is ignored. */
  account: text,
  /** Name of what is paid for, which decides how the app continues. */
  purpose: text,
  /** Further data for `afterPayment`, such as the booking's id. */
  about: mapOf(text),
  /**
   * URLs of the pages that were open before the payment, to reopen them after it. Missing if they are still
   * open.
   */
  pages: many(text),
  /** Whether the user has left the payment page without a result. */
  isLeft: flag,
});
export type PaymentNote = Of<typeof PaymentNote>;

const read = () => PaymentNote.read(readJson(unfinished.read(key)));

export const paymentNote = {
  keep: (note: PaymentNote) => unfinished.keep(key, JSON.stringify(PaymentNote.toJson(note))),

  /** Returns the role whose app the payment page leads back to. */
  role: () => read()?.role,

  forget: () => unfinished.forget(key),

  /** Returns the stored data of the payment and deletes them; undefined if they belong to another account. */
  take() {
    const note = read();
    unfinished.forget(key);
    return note?.account === audience().account ? note : undefined;
  },
};

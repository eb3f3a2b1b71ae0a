import { readJson } from '#/platform/json';
import { unfinished } from '#/platform/unfinished';
import { flag, many, mapOf, type Of, oneOf, record, text } from '#/shared/records/record';
import { audience } from '#/shared/store/audience';

const key = 'payment_note';

/** The page that goes on when a payment page is through. */
export const paymentResultPath = '/payment/result';

/**
 * What the app has to know again when a payment page is through: in a browser it starts anew then, and a phone short of
 * memory may end it meanwhile.
 */
export const PaymentNote = record({
  role: oneOf('customer', 'provider', 'serviceman'),
  /** Whose payment it is; nobody else goes on with it. */
  account: text,
  /** What was paid for: it says what follows. */
  purpose: text,
  /** More that what follows needs, such as the booking's id. */
  about: mapOf(text),
  /** The addresses of the pages that were open. Without them they still are. */
  pages: many(text),
  /** The payment page was left, and its user has been told how that stands. */
  isLeft: flag,
});
export type PaymentNote = Of<typeof PaymentNote>;

const read = () => PaymentNote.read(readJson(unfinished.read(key)));

export const paymentNote = {
  keep: (note: PaymentNote) => unfinished.keep(key, JSON.stringify(PaymentNote.toJson(note))),

  /** Which role's app a payment page leads back to. */
  role: () => read()?.role,

  forget: () => unfinished.forget(key),

  /** Gives the note once, and only to whom it belongs. */
  take() {
    const note = read();
    unfinished.forget(key);
    return note?.account === audience().account ? note : undefined;
  },
};

import { isNative } from '#/platform/device';
import { readJson } from '#/platform/json';
import { preferences } from '#/platform/preferences';
import { tabMemory } from '#/platform/tab-memory';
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

/** Of several tabs each can pay something; a phone has only one, and forgets it with the app. */
const memory = isNative
  ? {
      read: () => preferences.text(key),
      keep: (text: string) => preferences.set(key, text),
      forget: () => preferences.remove(key),
    }
  : {
      read: () => tabMemory.read(key),
      keep: (text: string) => tabMemory.keep(key, text),
      forget: () => tabMemory.forget(key),
    };

const read = () => PaymentNote.read(readJson(memory.read()));

export const paymentNote = {
  keep: (note: PaymentNote) => memory.keep(JSON.stringify(PaymentNote.toJson(note))),

  /** Which role's app a payment page leads back to. */
  role: () => read()?.role,

  forget: () => memory.forget(),

  /** Gives the note once, and only to whom it belongs. */
  take() {
    const note = read();
    memory.forget();
    return note?.account === audience().account ? note : undefined;
  },
};

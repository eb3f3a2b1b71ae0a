import {
  flag,
  flag01,
  integer,
  isObject,
  many,
  type Of,
  one,
  type Reader,
  record,
  text,
} from '#/shared/records/record';
import { translate } from '#/ui/texts';

/** What a withdrawal method wants to know, such as the number of an account. */
export const MethodField = record({
  /** "number", "date", "password", "email" or "phone"; all else is a plain text. */
  inputType: text,
  /** The key of the answer. */
  inputName: text,
  placeholder: text,
  isRequired: integer,
});
export type MethodField = Of<typeof MethodField>;

/** A way in which the platform pays businesses out. */
export const WithdrawalMethod = record({
  id: text,
  methodName: text,
  methodFields: many(MethodField),
  isDefault: flag01,
  isActive: flag01,
});
export type WithdrawalMethod = Of<typeof WithdrawalMethod>;

/** In the server's order. A map without entries may come as an empty list. */
const fieldData: Reader<Readonly<Record<string, string | undefined>>> = {
  read: (value) =>
    isObject(value)
      ? Object.fromEntries(Object.entries(value).map(([name, item]) => [name, text.read(item)]))
      : undefined,
  write: (values) => values,
};

/** An account that the provider keeps to be paid out to. */
export const PaymentMethodItem = record({
  id: text,
  withdrawalMethodId: text,
  methodName: text,
  methodFieldData: one(fieldData),
  isDefault: flag,
  isActive: flag,
});
export type PaymentMethodItem = Of<typeof PaymentMethodItem>;

/** "account_holder" as a label: in the user's language where the app knows the word, else "Account Holder". */
export function fieldLabel(name: string) {
  const known = translate(name);
  if (known !== name) return known;
  return name.replaceAll('_', ' ').replace(/(?<=^|[ -])./g, (letter) => letter.toUpperCase());
}

/** What nobody should read over the provider's shoulder, nor in what the device keeps. */
export const isSecret = (name: string, { methodFields = [] }: WithdrawalMethod = {}) =>
  /cvv|password/i.test(name) ||
  methodFields.some(({ inputName, inputType }) => inputName === name && /^password$/i.test(inputType ?? ''));

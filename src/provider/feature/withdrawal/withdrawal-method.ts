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

/** A field that a withdrawal method requires, such as an account number. */
export const MethodField = record({
  /** "number", "date", "password", "email" or "phone"; all else is a plain text. */
  inputType: text,
  /** Key of the user's input in requests to the server. */
  inputName: text,
  placeholder: text,
  isRequired: integer,
});
export type MethodField = Of<typeof MethodField>;

/** A method by which Morvane pays providers, such as a bank transfer. */
export const WithdrawalMethod = record({
  id: text,
  methodName: text,
  methodFields: many(MethodField),
  isDefault: flag01,
  isActive: flag01,
});
export type WithdrawalMethod = Of<typeof WithdrawalMethod>;

/**
 * Details of an account, in the server's order. If there are none, the server may send an array instead of an
 * object.
 */
const fieldData: Reader<Readonly<Record<string, string | undefined>>> = {
  read: (value) =>
    isObject(value)
      ? Object.fromEntries(Object.entries(value).map(([name, item]) => [name, text.read(item)]))
      : undefined,
  write: (values) => values,
};

/** A saved account that receives the provider's withdrawals. */
export const PaymentMethodItem = record({
  id: text,
  withdrawalMethodId: text,
  methodName: text,
  methodFieldData: one(fieldData),
  isDefault: flag,
  isActive: flag,
});
export type PaymentMethodItem = Of<typeof PaymentMethodItem>;

/** Returns the label of a field: for "account_holder" a translation, or "Account Holder" if there is none. */
export function fieldLabel(name: string) {
  const known = translate(name);
  if (known !== name) return known;
  return name.replaceAll('_', ' ').replace(/(?<=^|[ -])./g, (letter) => letter.toUpperCase());
}

/** Whether a field is secret, and must be neither shown nor stored on the device. */
export const isSecret = (name: string, { methodFields = [] }: WithdrawalMethod = {}) =>
  /cvv|password/i.test(name) ||
  methodFields.some(({ inputName, inputType }) => inputName === name && /^password$/i.test(inputType ?? ''));

import {
  getCountryCallingCode,
  isSupportedCountry,
  Metadata,
  parsePhoneNumberFromString,
} from 'libphonenumber-js/mobile';

import { isEmail } from '#/shared/form/email';
import { westernDigits } from '#/ui/fields/western-digits';

export interface Phone {
  /** Number as the server expects it, such as "+8801712345678". Empty if the text is no phone number. */
  readonly international: string;
  /** Dial code that the number contains, such as "+880", or else the one chosen beside the field. */
  readonly dialCode: string;
  /** Number without its dial code, such as "1712345678". */
  readonly national: string;
  /** Whether the number is possible in its country, as a mobile number or a landline. */
  readonly isValid: boolean;
  /** Whether the number is a mobile number. Accounts and contact persons need one. */
  readonly isMobile: boolean;
}

export type Identity = { readonly kind: 'phone' | 'email'; readonly value: string };

/** Invisible characters that may be copied along with a text. */
const invisible = /\p{Cf}/gu;

/** Reads a phone number in any format that people type or paste. `dialCode` is for texts that contain none. */
export function readPhone(text: string, dialCode: string): Phone {
  const plain = westernDigits(text).replace(invisible, '');
  // "00" and a leading space both stand for "+": in URLs, a plus sign that isn't encoded becomes a space.
  const international = plain.replace(/^(?:00|\s+)(?=[1-9])/, '+');
  const phone = parse(international, dialCode);
  return phone.isValid || international === plain ? phone : parse(plain, dialCode);
}

/** Reads what identifies an account: a mobile number or an e-mail address. */
export function readIdentity(text: string, dialCode: string): Identity | undefined {
  const address = text.replace(invisible, '').trim();
  if (isEmail(address)) return { kind: 'email', value: address };
  const phone = readPhone(text, dialCode);
  return phone.isMobile ? { kind: 'phone', value: phone.international } : undefined;
}

function parse(typed: string, dialCode: string): Phone {
  const code = dialCode.replace(/\D/g, '');
  // Caribbean countries share the code +1, so their dial codes include the area: "+1876" is +1 and area 876.
  const area = /^1(\d{3})$/.exec(code)?.[1] ?? '';
  const text = typed.startsWith('+') || typed.replace(/\D/g, '').startsWith(area) ? typed : area + typed;
  const number = parsePhoneNumberFromString(text, {
    defaultCallingCode: area ? '1' : code,
    extract: false,
  });
  if (!number)
    return {
      international: '',
      dialCode,
      national: text.replace(/\D/g, ''),
      isValid: false,
      isMobile: false,
    };
  return {
    international: number.number,
    dialCode: `+${number.countryCallingCode}`,
    national: number.nationalNumber,
    isValid: fitsItsCountry(number.countryCallingCode, number.nationalNumber),
    isMobile: number.isValid(),
  };
}

/**
 * Returns whether a number is possible in its country, also as a landline. `isValid()` of the library only
 * knows mobile numbers.
 */
function fitsItsCountry(callingCode: string, national: string) {
  const plans = new Metadata() as unknown as {
    selectNumberingPlan(callingCode: string): { numberingPlan: { nationalNumberPattern(): string } };
  };
  const pattern = plans.selectNumberingPlan(callingCode).numberingPlan.nationalNumberPattern();
  return new RegExp(`^(?:${pattern})$`).test(national);
}

/** Splits a stored number into dial code and number, for a form. A text that is no mobile number stays unchanged. */
export function splitPhone(stored: string | undefined, usualDialCode: string) {
  const phone = readPhone(stored ?? '', usualDialCode);
  return phone.isMobile
    ? { dialCode: phone.dialCode, number: phone.national }
    : { dialCode: usualDialCode, number: stored ?? '' };
}

/** Returns the dial code of a country such as "BD", or that of Bangladesh if the country is unknown. */
export const dialCodeOf = (country = '') =>
  isSupportedCountry(country) ? `+${getCountryCallingCode(country)}` : '+880';

import {
  getCountryCallingCode,
  isSupportedCountry,
  Metadata,
  parsePhoneNumberFromString,
} from 'libphonenumber-js/mobile';

import { isEmail } from '#/shared/form/email';
import { westernDigits } from '#/ui/fields/western-digits';

export interface Phone {
  /** "+8801712345678": what the server gets; empty when the text is no number. */
  readonly international: string;
  /** "+880": the number's own, whatever was chosen beside the field. */
  readonly dialCode: string;
  /** "1712345678" */
  readonly national: string;
  /** The number fits its country, landlines included. */
  readonly isValid: boolean;
  /** It is one that accounts and contact persons can have. */
  readonly isMobile: boolean;
}

export type Identity = { readonly kind: 'phone' | 'email'; readonly value: string };

/** Signs that come along when something is copied. */
const invisible = /\p{Cf}/gu;

/** Reads a number as people type, paste and store it; the dial code serves where the text has none of its own. */
export function readPhone(text: string, dialCode: string): Phone {
  const plain = westernDigits(text).replace(invisible, '');
  // "00" stands for the plus sign, and a link that wasn't encoded turns the sign into a blank.
  const international = plain.replace(/^(?:00|\s+)(?=[1-9])/, '+');
  const phone = parse(international, dialCode);
  return phone.isValid || international === plain ? phone : parse(plain, dialCode);
}

/** What an account is found by: a mobile number or an e-mail address. */
export function readIdentity(text: string, dialCode: string): Identity | undefined {
  const address = text.replace(invisible, '').trim();
  if (isEmail(address)) return { kind: 'email', value: address };
  const phone = readPhone(text, dialCode);
  return phone.isMobile ? { kind: 'phone', value: phone.international } : undefined;
}

function parse(typed: string, dialCode: string): Phone {
  const code = dialCode.replace(/\D/g, '');
  // Around the Caribbean countries share a code, and their area is as good as a part of it: "+1876" is +1, and 876.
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

/** The library's small table knows mobile numbers as a kind of their own, and the others by their common pattern. */
function fitsItsCountry(callingCode: string, national: string) {
  const plans = new Metadata() as unknown as {
    selectNumberingPlan(callingCode: string): { numberingPlan: { nationalNumberPattern(): string } };
  };
  const pattern = plans.selectNumberingPlan(callingCode).numberingPlan.nationalNumberPattern();
  return new RegExp(`^(?:${pattern})$`).test(national);
}

/** A stored number as a form shows it: dial code and number apart, what is no mobile number unchanged. */
export function splitPhone(stored: string | undefined, usualDialCode: string) {
  const phone = readPhone(stored ?? '', usualDialCode);
  return phone.isMobile
    ? { dialCode: phone.dialCode, number: phone.national }
    : { dialCode: usualDialCode, number: stored ?? '' };
}

/** The dial code of a country by its two letters; Bangladesh's for one that doesn't exist. */
export const dialCodeOf = (country = '') =>
  isSupportedCountry(country) ? `+${getCountryCallingCode(country)}` : '+880';

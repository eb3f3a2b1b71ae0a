import { openOutside } from '#/platform/links';
import { westernDigits } from '#/ui/fields/western-digits';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

export const isPhone = (contact = '') => /\d/.test(westernDigits(contact)) && !contact.includes('@');

/**
 * Returns the phone number, or an empty text if it has fewer than 6 digits, which is too short for a person's
 * number.
 */
export const unlessShort = (phone = '') => (westernDigits(phone).replace(/\D/g, '').length < 6 ? '' : phone);

/** Separator of two phone numbers: a character that no number contains, or a space or dash before a complete number. */
const between = /[^\d\s()+.-]+|[\s-]+(?=\(?\+|(?:\(?0(?:[\s-]?\d){9,10}[\s-]*){1,5}(?![\s-]*\d))/;
/** Simplifies a number copied from a web page, which may contain special dashes and invisible characters. */
const plain = (phone: string) =>
  westernDigits(phone)
    .replace(/\p{Cf}/gu, '')
    .replace(/[\p{Pd}−]/gu, '-');

/** Returns the first phone number of a text: many people write two into one field. */
export const firstNumber = (phone: string) => plain(phone).split(between).find(unlessShort)?.trim() ?? phone;

export function call(phone: string) {
  if (!openOutside(`tel:${firstNumber(phone)}`)) showMessage(`${t('can_not_launch')} ${phone}`);
}

import { openOutside } from '#/platform/links';
import { westernDigits } from '#/ui/fields/western-digits';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

export const isPhone = (contact = '') => /\d/.test(westernDigits(contact)) && !contact.includes('@');

/** A number that is too short for anybody but a business is none to ring up. */
export const unlessShort = (phone = '') => (westernDigits(phone).replace(/\D/g, '').length < 6 ? '' : phone);

/** Between two numbers stands a sign that neither has, or a blank or dash before whole ones. */
const between = /[^\d\s()+.-]+|[\s-]+(?=\(?\+|(?:\(?0(?:[\s-]?\d){9,10}[\s-]*){1,5}(?![\s-]*\d))/;
/** A number copied from a web page has dashes that keep it on one line, and signs that nobody sees. */
const plain = (phone: string) =>
  westernDigits(phone)
    .replace(/\p{Cf}/gu, '')
    .replace(/[\p{Pd}−]/gu, '-');

/** Many write two numbers into one field: the first one answers. */
export const firstNumber = (phone: string) => plain(phone).split(between).find(unlessShort)?.trim() ?? phone;

export function call(phone: string) {
  if (!openOutside(`tel:${firstNumber(phone)}`)) showMessage(`${t('can_not_launch')} ${phone}`);
}

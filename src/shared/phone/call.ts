import { openOutside } from '#/platform/links';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';
import { westernDigits } from '#/ui/western-digits';

export const isPhone = (contact = '') => /\d/.test(westernDigits(contact)) && !contact.includes('@');

/** A number that is too short for anybody but a business is none to ring up. */
export const unlessShort = (phone = '') => (westernDigits(phone).replace(/\D/g, '').length < 6 ? '' : phone);

/** Between two numbers stands a sign that neither has, or a blank before a whole one. */
const between = /[^\d\s()+.-]+|\s(?=\(?(?:\+|0(?:-?\d){9}))/;

/** Many write two numbers into one field: the first one answers. */
export const firstNumber = (phone: string) =>
  westernDigits(phone).split(between).find(unlessShort)?.trim() ?? phone;

export function call(phone: string) {
  if (!openOutside(`tel:${firstNumber(phone)}`)) showMessage(`${t('can_not_launch')} ${phone}`);
}

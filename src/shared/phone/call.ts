import { openOutside } from '#/platform/links';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

export const isPhone = (contact = '') => /\d/.test(contact) && !contact.includes('@');

/** A number that is too short for anybody but a business is none to ring up. */
export const unlessShort = (phone = '') => (phone.replace(/\D/g, '').length < 6 ? '' : phone);

export function call(phone: string) {
  if (!openOutside(`tel:${phone}`)) showMessage(`${t('can_not_launch')} ${phone}`);
}

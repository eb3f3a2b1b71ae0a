import { openOutside } from '#/platform/links';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

export const isPhone = (contact = '') => /\d/.test(contact) && !contact.includes('@');

export function call(phone: string) {
  if (!openOutside(`tel:${phone}`)) showMessage(`${t('can_not_launch')} ${phone}`);
}

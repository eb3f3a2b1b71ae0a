import { openOutside } from '#/platform/links';
import { side } from '#/shared/side/side';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

/** Businesses may have short numbers, and nobody whom they ring up themselves. */
export const isPhone = (contact = '') =>
  !contact.includes('@') && contact.replace(/\D/g, '').length >= (side().role === 'provider' ? 6 : 1);

export function call(phone: string) {
  if (!openOutside(`tel:${phone}`)) showMessage(`${t('can_not_launch')} ${phone}`);
}

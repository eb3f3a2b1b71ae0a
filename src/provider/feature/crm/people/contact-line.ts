import type { CrmCustomer } from '#/shared/crm/crm-models';
import { phoneText } from '#/shared/phone/phone-text';

/** "+880 1711-000001 • Dhanmondi" */
export const contactLine = ({ phone = '', area }: CrmCustomer) =>
  [phoneText(phone), area].filter(Boolean).join(' • ');

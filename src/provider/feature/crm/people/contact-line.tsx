import type { CrmCustomer } from '#/shared/crm/crm-models';
import { phoneText } from '#/shared/phone/phone-text';

/** A customer's phone number and area. They stand side by side if the text size leaves room. */
export const ContactLine = ({ customer: { phone = '', area } }: { customer: CrmCustomer }) => (
  <span className="text-hint text-small flex flex-wrap gap-x-2 empty:hidden">
    {phone && <span className="whitespace-nowrap">{phoneText(phone)}</span>}
    {area && <span className="max-w-full truncate">{area}</span>}
  </span>
);

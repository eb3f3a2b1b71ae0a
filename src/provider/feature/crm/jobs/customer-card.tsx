/*
 * Shows a customer with initial, name and phone number. The name links to the customer's page, and
 * the call button sits above that link with `z-1`, so that pressing it doesn't open the page.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import type { CrmCustomer } from '#/shared/crm/crm-models';
import { CallButton } from '#/shared/phone/call-button';
import { phoneText } from '#/shared/phone/phone-text';
import { PageLink } from '#/ui/page-link';

import { CustomerInitial } from '../people/customer-initial';

/** Card with the customer of a job or an invoice, and a button to call. */
export const CustomerCard = observer(function CustomerCard({ customer }: { customer: CrmCustomer }) {
  // `name` has no default because the link needs `||`: an empty name must become a dash too, or
  // the link would have no text.
  const { id = '', name, phone } = customer;
  return (
    <section className="card card-link flex items-center gap-3 p-4">
      <CustomerInitial name={name} />
      <div className="min-w-0 flex-1">
        <PageLink to={pages.crmCustomer({ id })} className="card-cover font-medium wrap-anywhere">
          {name || '–'}
        </PageLink>
        {phone && <p className="text-hint text-small">{phoneText(phone)}</p>}
      </div>
      <span className="relative z-1">
        <CallButton round phone={phone} name={name} />
      </span>
    </section>
  );
});

/*
 * Turns a customer into editable values and those into what the server takes. begin fills each gap
 * with a default, CustomerForm holds the values and builds the content from them, and
 * customerRecords bundles the ways to list, get, save, remove and compare. To compare, a listed
 * customer goes through the same form, so the same defaults and trimming apply to it as to what
 * was sent.
 */
import { ask, askForOne } from '#/shared/api/ask';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { phoneKey } from '#/shared/phone/phone-text';
import { many, text } from '#/shared/records/record';
import { find } from '#/ui/registry';

import { type Content, type Records, saysSame } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';

const begin = (customer: CrmCustomer) => ({
  name: customer.name ?? '',
  phone: customer.phone ?? '',
  email: customer.email ?? '',
  address: customer.address ?? '',
  area: customer.area ?? '',
  customerType: customer.customerType ?? 'normal',
  companyName: customer.companyName ?? '',
  stage: customer.stage ?? 'customer',
  source: customer.source ?? 'manual',
  leadStatus: customer.leadStatus ?? '',
  tagIds: (customer.tags ?? []).map(({ id = '' }) => id) as readonly string[],
  note: '',
});

export class CustomerForm extends Fields<ReturnType<typeof begin>> {
  readonly isNew: boolean;

  constructor(customer: CrmCustomer) {
    super(begin(customer));
    this.isNew = !customer.id;
  }

  get isComplete() {
    return this.values.name.trim() !== '';
  }

  /**
   * The company name counts only for 'corporate' and the lead status only for a lead; otherwise
   * they are null, whatever the values still hold. A lead without a status goes out as 'new'.
   */
  get content(): Content {
    const { customerType, stage, source, leadStatus, tagIds, companyName, note, ...contact } = this.values;
    const content = {
      ...Object.fromEntries(Object.entries(contact).map(([name, text]) => [name, text.trim()])),
      customer_type: customerType,
      company_name: customerType === 'corporate' ? companyName.trim() : null,
      stage,
      source,
      lead_status: stage === 'lead' ? leadStatus || 'new' : null,
      tag_ids: tagIds,
    };
    // The note is left out here, as it is only sent along with a new customer.
    if (!this.isNew) return content;
    // A new customer is sent without the empty fields.
    const known = Object.entries({ ...content, note: note.trim() }).filter(([, value]) => value !== '');
    // Only '' is dropped: for a name without a phone number, phone is missing, while a
    // company_name of null stays.
    return Object.fromEntries(known);
  }
}

export function customerRecords(): Records<CrmCustomer, CustomerForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'customer',
    done: ['crm_customer_added', 'crm_customer_updated'],
    form: (customer) => new CustomerForm(customer),
    list({ stage, name, phone } = {}) {
      // This relies on a new customer's content having no phone when it is empty: ?? then moves on
      // to the name, whereas '' would have stopped it.
      const search = text.read(phone ?? name) ?? '';
      const request = stage === 'lead' ? repo.getLeads({ page: 1 }) : repo.getCustomers({ search, page: 1 });
      return ask(request, many(CrmCustomer).read);
    },
    get: (id) => askForOne(repo.getCustomer(id), CrmCustomer.read),
    save: (known, content) => repo.saveCustomer(known?.id, content),
    remove: (id) => repo.deleteCustomer(id),
    isSame(customer, { phone, ...sent }) {
      const { phone: known, ...said } = new CustomerForm(customer).content;
      // Phone numbers are compared by their keys instead of as typed, and apart from the other
      // fields. Both checks must hold.
      return phoneKey(text.read(known)) === phoneKey(text.read(phone)) && saysSame(said, sent);
    },
  };
}

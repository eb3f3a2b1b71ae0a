import { observableRef } from 'mobx';

import type { CrmCustomer } from '#/shared/crm/crm-models';
import { as, many, record, text } from '#/shared/records/record';

import { changesSince } from '../kept-writing';

const begin = (customer: CrmCustomer, stage: string) => ({
  name: customer.name ?? '',
  phone: customer.phone ?? '',
  email: customer.email ?? '',
  address: customer.address ?? '',
  area: customer.area ?? '',
  customerType: customer.customerType ?? 'normal',
  companyName: customer.companyName ?? '',
  stage: customer.stage ?? stage,
  source: customer.source ?? 'manual',
  leadStatus: customer.leadStatus ?? (stage === 'lead' ? 'new' : ''),
  tagIds: (customer.tags ?? []).map(({ id = '' }) => id) as readonly string[],
  note: '',
});
type Values = ReturnType<typeof begin>;

const Written = record({
  name: text,
  phone: text,
  email: text,
  address: text,
  area: text,
  customerType: as('customerType', text),
  companyName: as('companyName', text),
  stage: text,
  source: text,
  leadStatus: as('leadStatus', text),
  tagIds: as('tagIds', many(text)),
  note: text,
});

export type TextName = 'name' | 'phone' | 'email' | 'address' | 'area' | 'companyName' | 'note';

/** What is written about a customer. */
export class CustomerForm {
  @observableRef accessor values: Values;
  /** Whether somebody has left it meanwhile. */
  isOld = false;
  private readonly begun: Values;

  constructor(
    /** The one to change; a new one has no id. */
    readonly customer: CrmCustomer,
    stage: string,
  ) {
    this.begun = begin(customer, customer.stage ?? stage);
    this.values = this.begun;
  }

  get isNew() {
    return !this.customer.id;
  }

  write(values: Partial<Values>) {
    this.values = { ...this.values, ...values };
  }

  /** What was written over that with which it began. */
  get changes(): Partial<Values> {
    return changesSince(this.begun, this.values);
  }

  restore(changes: unknown) {
    this.isOld = true;
    this.write(Written.fromJson(changes));
  }

  get isComplete() {
    return this.values.name.trim() !== '';
  }

  get content() {
    const { customerType, stage, source, leadStatus, tagIds } = this.values;
    const { name, phone, email, address, area, companyName, note } = this.trimmed;
    const written = { name, phone, email, address, area };
    const chosen = {
      customer_type: customerType,
      company_name: customerType === 'corporate' ? companyName : null,
      stage,
      source,
      lead_status: stage === 'lead' ? leadStatus || 'new' : null,
      tag_ids: tagIds,
    };
    if (!this.isNew) return { ...written, ...chosen };
    // Of a new customer only what is known goes out.
    return withoutEmpty({ ...written, ...chosen, note });
  }

  private get trimmed() {
    const { name, phone, email, address, area, companyName, note } = this.values;
    const texts = { name, phone, email, address, area, companyName, note };
    return Object.fromEntries(Object.entries(texts).map(([key, text]) => [key, text.trim()])) as typeof texts;
  }
}

const withoutEmpty = (body: Readonly<Record<string, unknown>>) =>
  Object.fromEntries(Object.entries(body).filter(([, value]) => value !== ''));

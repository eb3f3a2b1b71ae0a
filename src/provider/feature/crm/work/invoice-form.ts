import { observable, observableRef } from 'mobx';

import { crmNow } from '#/shared/crm/crm-clock';
import type { CrmCustomer, CrmInvoice } from '#/shared/crm/crm-models';
import { writeDay } from '#/shared/time/write';
import { t } from '#/ui/texts';

import { PriceDraft } from './price-draft';

export type InvoiceContent = InvoiceForm['content'];

/** An invoice while it is written. */
export class InvoiceForm {
  readonly price: PriceDraft;
  @observableRef accessor customer: CrmCustomer | undefined;
  @observableRef accessor issueDate: Date;
  @observableRef accessor dueDate: Date | undefined;
  @observable accessor notes: string;
  /** "draft" until the customer shall see it. */
  @observable accessor status: string;

  constructor(
    /** The one to change; a new one has no id. */
    readonly record: CrmInvoice,
  ) {
    // An invoice keeps its prices, whatever becomes of the catalogue.
    const items = record.items?.map(({ name, quantity, unitPrice }) => ({ name, quantity, unitPrice }));
    this.price = new PriceDraft({ ...record, items });
    this.customer = record.customer;
    this.issueDate = record.issueDate ?? crmNow();
    this.dueDate = record.dueDate;
    this.notes = record.notes ?? '';
    this.status = record.status === 'draft' ? 'draft' : 'unpaid';
  }

  get isNew() {
    return !this.record.id;
  }

  /** Once it is out, payments decide. */
  get hasStatus() {
    return this.isNew || this.record.status === 'draft';
  }

  get missing() {
    if (!this.customer?.id) return t('crm_choose_customer');
    return this.price.lines.all.length === 0 ? t('crm_items_required') : undefined;
  }

  get content() {
    const { customer, issueDate, dueDate, price, notes, status, hasStatus } = this;
    return {
      customer_id: customer?.id,
      issue_date: writeDay(issueDate),
      due_date: dueDate ? writeDay(dueDate) : null,
      items: price.lines.all.map((line) => line.toJson()),
      ...price.toJson(),
      notes: notes.trim(),
      status: hasStatus ? status : undefined,
    };
  }
}

import { observable, observableRef } from 'mobx';

import { crmNow } from '#/shared/crm/crm-clock';
import { CrmInvoice } from '#/shared/crm/crm-models';
import { writeDay } from '#/shared/time/write';
import { t } from '#/ui/texts';

import { PriceDraft } from './price-draft';
import { WorkForm } from './work-form';

export type InvoiceContent = InvoiceForm['content'];

/** An invoice while it is written. */
export class InvoiceForm extends WorkForm<CrmInvoice> {
  @observableRef accessor issueDate = crmNow();
  @observableRef accessor dueDate: Date | undefined;
  @observable accessor notes = '';
  /** "draft" until the customer shall see it. */
  @observable accessor status = 'unpaid';

  constructor(invoice: CrmInvoice) {
    super(invoice, CrmInvoice);
    this.begin();
  }

  protected fill(invoice: CrmInvoice) {
    // An invoice keeps its prices, whatever becomes of the catalogue.
    const items = invoice.items?.map(({ name, quantity, unitPrice }) => ({ name, quantity, unitPrice }));
    this.price = new PriceDraft({ ...invoice, items });
    this.customer = invoice.customer;
    if (invoice.issueDate) this.issueDate = invoice.issueDate;
    this.dueDate = invoice.dueDate;
    this.notes = invoice.notes ?? '';
    this.status = invoice.status === 'draft' ? 'draft' : 'unpaid';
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

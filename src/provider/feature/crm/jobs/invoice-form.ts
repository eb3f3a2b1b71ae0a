/*
 * Turns an invoice into editable values and those values into the content to save. `begin` fills
 * the form, `InvoiceForm` holds it, and `invoiceRecords` ties the form to the repo calls that
 * list, read, save and delete invoices.
 */
import { clock } from '#/platform/clock';
import { ask, askForOne } from '#/shared/api/ask';
import { CrmInvoice } from '#/shared/crm/crm-models';
import { many } from '#/shared/records/record';
import { writeDay } from '#/shared/time/write';
import { find } from '#/ui/registry';

import type { Records } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { lineToJson } from './lines';
import { PricedForm, pricesOf } from './priced-form';

/**
 * Also used for a new invoice, where everything may be missing: the issue date is then today, the
 * due date is empty and the status is "unpaid".
 */
const begin = (invoice: CrmInvoice) => ({
  ...pricesOf(invoice),
  customer: { id: invoice.customer?.id ?? '', name: invoice.customer?.name ?? '' },
  issueDate: writeDay(invoice.issueDate ?? clock.now),
  dueDate: invoice.dueDate ? writeDay(invoice.dueDate) : '',
  notes: invoice.notes ?? '',
  /** "draft" while the customer shouldn't see the invoice yet. */
  status: invoice.status === 'draft' ? 'draft' : 'unpaid',
});

export class InvoiceForm extends PricedForm<ReturnType<typeof begin>> {
  readonly isNew: boolean;
  /**
   * Whether the user can choose the status. Once an invoice isn't a draft any more, its payments set the
   * status.
   */
  readonly hasStatus: boolean;

  constructor(invoice: CrmInvoice) {
    super(begin(invoice));
    this.isNew = !invoice.id;
    this.hasStatus = this.isNew || invoice.status === 'draft';
  }

  /**
   * An empty due date is sent as null. The status is sent only while the user can choose it:
   * `begin` turns "paid" into "unpaid", and sending that would go against the payments.
   */
  get content() {
    const { customer, issueDate, dueDate, lines, notes, status } = this.values;
    return {
      customer_id: customer.id,
      issue_date: issueDate,
      due_date: dueDate || null,
      items: lines.map(lineToJson),
      ...this.priceContent,
      notes: notes.trim(),
      status: this.hasStatus ? status : undefined,
    };
  }
}

export function invoiceRecords(): Records<CrmInvoice, InvoiceForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'invoice',
    done: ['crm_invoice_created', 'crm_invoice_updated'],
    form: (invoice) => new InvoiceForm(invoice),
    // Asks for the first page only.
    list: () => ask(repo.getInvoices({ page: 1 }), many(CrmInvoice).read),
    get: (id) => askForOne(repo.getInvoice(id), CrmInvoice.read),
    // A new invoice has no id yet, so the repo gets undefined in its place.
    save: (known, content) => repo.saveInvoice(known?.id, content),
    remove: (id) => repo.deleteInvoice(id),
  };
}

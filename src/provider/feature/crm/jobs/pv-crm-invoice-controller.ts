/*
 * Supplies what `WorkDrafts` needs to handle invoices: the form, the requests to the repo, the
 * message keys, and the test whether an invoice from the server equals the content that was sent.
 */
import { CrmInvoice } from '#/shared/crm/crm-models';
import { writeDay } from '#/shared/time/write';

import { type InvoiceContent, InvoiceForm } from './invoice-form';
import { WorkDrafts } from './work-drafts';

export class PvCrmInvoiceController extends WorkDrafts<CrmInvoice, InvoiceContent, InvoiceForm> {
  protected readonly kind = 'invoice';
  protected readonly reader = CrmInvoice;
  protected readonly done = { created: 'crm_invoice_created', updated: 'crm_invoice_updated' } as const;

  protected begin(invoice: CrmInvoice) {
    return new InvoiceForm(invoice);
  }

  protected get(id: string) {
    return this.repo.getInvoice(id);
  }

  /**
   * Uses no search text, so only the first page of invoices is compared.
   */
  protected list() {
    return this.repo.getInvoices({ page: 1 });
  }

  protected send(id: string | undefined, content: InvoiceContent) {
    return this.repo.saveInvoice(id, content);
  }

  /**
   * Compares the items by position, so the same items in another order don't match. The lengths
   * must be compared as well: `every` alone would accept an invoice with one item when two were
   * sent.
   */
  protected isSame({ customer, issueDate, notes = '', items = [] }: CrmInvoice, sent: InvoiceContent) {
    return (
      customer?.id === sent.customer_id &&
      issueDate !== undefined &&
      writeDay(issueDate) === sent.issue_date &&
      notes === sent.notes &&
      items.length === sent.items.length &&
      items.every(
        ({ name, quantity, unitPrice }, index) =>
          name === sent.items[index]?.name &&
          quantity === sent.items[index]?.quantity &&
          unitPrice === sent.items[index]?.unit_price,
      )
    );
  }
}

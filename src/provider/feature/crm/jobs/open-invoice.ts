/*
 * Loads an invoice and carries out the actions of its page. Deleting a payment and voiding go
 * through the inherited `change`, which loads the invoice again afterwards, while sending and
 * deleting the invoice take paths of their own.
 */
import { askForOne } from '#/shared/api/ask';
import { whenDone } from '#/shared/api/change';
import { changeCrm } from '#/shared/crm/change-crm';
import { CrmInvoice, type SendChannel } from '#/shared/crm/crm-models';

import { deleteRecord } from '../crm-records';
import { handOver } from '../hand-over';
import { invoiceRecords } from './invoice-form';
import { OpenRecord } from './open-record';

export class OpenInvoice extends OpenRecord<CrmInvoice> {
  protected ask() {
    return askForOne(this.repo.getInvoice(this.id), CrmInvoice.read);
  }

  async send(channel: SendChannel) {
    // Kept in a variable because it is used twice, for `changeCrm` and for the answer given to
    // `handOver`. Awaiting the same promise again doesn't send a second request.
    const request = this.repo.sendInvoice(this.id, channel);
    const { customer, shareUrl } = this.record.value ?? {};
    await whenDone(changeCrm(request), async () =>
      handOver(channel, await request, { phone: customer?.phone, email: customer?.email, link: shareUrl }),
    );
  }

  deletePayment(id: string) {
    // An invoice that is gone or has no payments counts as done, too, since the payment can't be
    // found there.
    const isDone = (now: CrmInvoice | null) => !now?.payments?.some((payment) => payment.id === id);
    return this.change(this.repo.deletePayment(id), isDone);
  }

  makeVoid() {
    return this.change(this.repo.voidInvoice(this.id), (now) => now?.status === 'void', 'crm_invoice_voided');
  }

  delete() {
    return deleteRecord(invoiceRecords(), this.id, 'crm_deleted');
  }
}

import { observable } from 'mobx';

import { askForOne } from '#/shared/api/ask';
import { changeCrm } from '#/shared/crm/crm-answer';
import { CrmInvoice, type SendChannel } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { writeWallClock } from '#/shared/time/write';
import { showMessage } from '#/ui/messages';
import { t } from '#/ui/texts';

import { handOver } from '../hand-over';
import { OpenWork } from './open-work';

interface Payment {
  amount: number;
  method: string;
  reference: string;
  paidAt: Date;
  note: string;
}

export class OpenInvoice extends OpenWork<CrmInvoice> {
  @observable accessor isSending = false;
  /** A payment that was sent, but nobody answered: it may have arrived. */
  private unsure: Payment | undefined;

  protected ask() {
    return askForOne(this.repo.getInvoice(this.id), CrmInvoice.read);
  }

  async send(channel: SendChannel) {
    this.isSending = true;
    const answer = await changeCrm(this.repo.sendInvoice(this.id, channel));
    this.isSending = false;
    const { customer, shareUrl } = this.record.value ?? {};
    if (answer) handOver(channel, answer, { phone: customer?.phone, text: shareUrl });
  }

  /** `shown` is the invoice as it was when somebody began to write the payment down. */
  async addPayment(written: Payment, shown: CrmInvoice) {
    const payment = { ...written, amount: meantBy(written.amount, shown.dueAmount) };
    // Who saw the last one there means another one now.
    if (this.unsure && arrivedIn(shown, this.unsure)) this.unsure = undefined;
    if (this.unsure) {
      const invoice = await this.load();
      if (!invoice) return false;
      const arrived = arrivedIn(invoice, this.unsure);
      if (arrived && JSON.stringify(payment) === JSON.stringify(this.unsure)) {
        this.unsure = undefined;
        showMessage(t('crm_payment_recorded'), { type: 'success', toast: true });
        return true;
      }
      // It was written anew since, and a payment can't be changed.
      if (arrived && !(await this.deletePayment(arrived.id ?? ''))) return false;
      this.unsure = undefined;
    }
    const { paidAt, ...rest } = payment;
    const request = this.repo.addPayment(this.id, { ...rest, paid_at: writeWallClock(paidAt) });
    const answer = await this.change(request, 'crm_payment_recorded');
    if ((await request).isFailure) this.unsure = payment;
    return Boolean(answer);
  }

  async deletePayment(id: string) {
    const answer = await this.change(this.repo.deletePayment(id));
    return Boolean(answer) || !this.record.value?.payments?.some((payment) => payment.id === id);
  }

  async makeVoid() {
    const answer = await this.change(this.repo.voidInvoice(this.id), 'crm_invoice_voided');
    return Boolean(answer) || this.record.value?.status === 'void';
  }

  delete() {
    return this.remove(this.repo.deleteInvoice(this.id));
  }
}

/** Whoever pays what shows as due has paid it all: where prices show no poisha, nobody can know of them. */
const meantBy = (amount: number, due = 0) =>
  due && PriceConverter.inFull(amount) === PriceConverter.inFull(due) ? Number(due.toFixed(2)) : amount;

const arrivedIn = ({ payments = [] }: CrmInvoice, { amount, method, paidAt }: Payment) =>
  payments.find(
    (known) =>
      known.amount === amount &&
      known.method === method &&
      known.paidAt !== undefined &&
      writeWallClock(known.paidAt) === writeWallClock(paidAt),
  );

import { clock } from '#/platform/clock';
import { succeeded } from '#/shared/api/answer';
import { askForOne, ReadFailure } from '#/shared/api/ask';
import { CrmInvoice, type CrmPayment } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { sumOf } from '#/shared/money/poisha';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { writeWallClock } from '#/shared/time/write';
import { find } from '#/ui/registry';

import type { Content, Records } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { typedNumber } from './typed-number';

const begin = (due: number) => ({
  amount: typedNumber(due),
  method: 'cash',
  reference: '',
  paidAt: writeWallClock(clock.now),
  note: '',
});

/**
 * Formats an amount as the user sees it, which may be without poisha (1/100 taka). If the payment and the due
 * amount look equal in this format, the payment settles the invoice.
 */
const asShown = (sum: number) => PriceConverter.convertPrice(sum, { isShowLongPrice: true });

export class PaymentForm extends Fields<ReturnType<typeof begin>> {
  private readonly due: number;

  constructor({ dueAmount = 0 }: CrmInvoice) {
    const due = sumOf(dueAmount);
    super(begin(due));
    this.due = due;
  }

  get amount() {
    return readAmount(this.values.amount) ?? 0;
  }

  get content() {
    const { amount, due } = this;
    const { method, reference, paidAt, note } = this.values;
    return {
      amount: due && asShown(amount) === asShown(due) ? due : amount,
      method,
      // Send no reference for cash: the field may still hold the one for a payment method that was chosen
      // before.
      reference: method === 'cash' ? '' : reference.trim(),
      paid_at: paidAt,
      note: note.trim(),
    };
  }
}

const written = ({ amount, method, reference, paidAt }: CrmPayment) => ({
  amount,
  method,
  reference,
  paid_at: paidAt && writeWallClock(paidAt),
});

const isSame = ({ amount, method, paidAt }: CrmPayment, sent: Content) =>
  amount === sent.amount &&
  method === sent.method &&
  paidAt !== undefined &&
  writeWallClock(paidAt) === sent.paid_at;

export function paymentRecords(invoice: CrmInvoice): Records<CrmPayment, PaymentForm> {
  const repo = find(PvCrmRepo);
  const { id = '' } = invoice;
  const list = async () => {
    const now = await askForOne(repo.getInvoice(id), CrmInvoice.read);
    return now instanceof ReadFailure ? now : (now?.payments ?? []);
  };
  return {
    name: 'payment',
    done: ['crm_payment_recorded', 'crm_payment_recorded'],
    form: () => new PaymentForm(invoice),
    list,
    async save(known, content) {
      if (!known) return repo.addPayment(id, content);
      // The server can't change a payment, so delete the old one and add the corrected one. If the server
      // refuses the corrected one, add the old one again.
      const payments = await list();
      if (payments instanceof ReadFailure) return payments.answer;
      // Find the old payment by its content, because an earlier attempt may have changed its id.
      const old = payments.find((payment) => isSame(payment, written(known)));
      const removed = old?.id && (await repo.deletePayment(old.id));
      if (removed && !succeeded(removed) && removed.statusCode !== 404) return removed;
      const answer = await repo.addPayment(id, content);
      if (!succeeded(answer) && !answer.isOutage) await repo.addPayment(id, written(known));
      return answer;
    },
    remove: (id) => repo.deletePayment(id),
    isSame,
  };
}

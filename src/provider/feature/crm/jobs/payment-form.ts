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

/** Where prices have no poisha nobody carries any: whoever pays the rounded sum has paid it all. */
const inCash = (sum: number) => PriceConverter.convertPrice(sum, { isShowLongPrice: true });

/** What the customer has paid of an invoice, while it is written down. */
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
      amount: due && inCash(amount) === inCash(due) ? due : amount,
      method,
      // Cash has no reference: one may be left from another method.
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
      // It can't be changed: the corrected one takes its place, unless it is refused.
      const payments = await list();
      if (payments instanceof ReadFailure) return payments.answer;
      // An earlier correction may have removed it already, or brought it back under another id.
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

import { CalendarClock } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';

import { BillRow } from '#/shared/crm/crm-bill';
import { crmNow, showCrmTime } from '#/shared/crm/crm-clock';
import { type CrmInvoice, paymentMethods } from '#/shared/crm/crm-models';
import { PriceConverter } from '#/shared/money/price-converter';
import { readAmount } from '#/shared/money/read-amount';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { FieldButton } from '#/ui/field-button';
import { focusFirstError } from '#/ui/focus-first-error';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { NumberField } from '#/ui/number-field';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { pickCrmTime } from '../pick-crm-time';
import type { OpenInvoice } from './open-invoice';
import { typedNumber } from './typed-number';

interface SheetProps {
  open: OpenInvoice;
  invoice: CrmInvoice;
}

/** Writes down what the customer has paid. */
export const openPaymentSheet = (props: SheetProps) =>
  navigator.sheet(<PvCrmPaymentSheet {...props} />, { title: t('crm_record_payment') });

const PvCrmPaymentSheet = observer(function PvCrmPaymentSheet({ open, invoice }: SheetProps) {
  const { dueAmount = 0 } = invoice;
  const layer = useLayer();
  const form = useRef<HTMLFormElement>(null);
  const [typed, setTyped] = useState(() => typedNumber(Number(dueAmount.toFixed(2))));
  const [method, setMethod] = useState<(typeof paymentMethods)[number]>('cash');
  const [reference, setReference] = useState('');
  const [paidAt, setPaidAt] = useState(crmNow);
  const [note, setNote] = useState('');
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const amount = readAmount(typed) ?? 0;

  const pickTime = async () => {
    const time = await pickCrmTime({ title: t('crm_paid_at'), value: paidAt });
    if (time) setPaidAt(time);
  };
  const save = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (amount <= 0) return focusFirstError(form.current);
    if (busy) return undefined;
    setBusy(true);
    const payment = {
      amount,
      method,
      // Cash has none, and one typed for another method would be wrong.
      reference: method === 'cash' ? '' : reference.trim(),
      paidAt,
      note: note.trim(),
    };
    const isSaved = await open.addPayment(payment, invoice);
    setBusy(false);
    if (isSaved) layer.close();
    return undefined;
  };

  return (
    <form
      ref={form}
      noValidate
      onSubmit={(event) => void save(event)}
      className="flex flex-col gap-4 px-5 pt-2 pb-5"
    >
      <dl>
        <BillRow strong label={t('crm_due')}>
          {PriceConverter.inFull(dueAmount)}
        </BillRow>
      </dl>
      <NumberField
        starred
        label={t('crm_amount')}
        before={PriceConverter.getCurrency()}
        value={typed}
        onChange={setTyped}
        error={checked && amount <= 0 ? t('crm_invalid_amount') : undefined}
      />
      <div role="group" aria-label={t('crm_payment_method')} className="flex flex-wrap gap-2">
        {paymentMethods.map((value) => (
          <Chip key={value} chosen={method === value} onClick={() => setMethod(value)}>
            {t(`crm_method_${value}`)}
          </Chip>
        ))}
      </div>
      {method !== 'cash' && (
        <TextField label={t('crm_reference')} value={reference} onChange={setReference} autoComplete="off" />
      )}
      <FieldButton
        label={t('crm_paid_at')}
        value={showCrmTime(paidAt)}
        icon={<CalendarClock size={20} />}
        onClick={() => void pickTime()}
      />
      <TextField label={t('crm_note')} value={note} onChange={setNote} />
      <Button type="submit" wide busy={busy}>
        {t('crm_record_payment')}
      </Button>
    </form>
  );
});

/*
 * Shows a sheet in which the user records a payment for one invoice. `openPaymentSheet` puts the
 * sheet on screen, and `useRecord` supplies the draft and its `save` from `paymentRecords`. The
 * typed values live in a `PaymentForm`, which the fields read and write directly. Sending saves
 * the form first and then reloads the open invoice, so the amounts shown from it follow the
 * payment.
 */
import { CalendarClock } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { BillRow } from '#/shared/crm/crm-bill';
import { crmTime, showCrmTime } from '#/shared/crm/crm-clock';
import { type CrmInvoice, paymentMethods } from '#/shared/crm/crm-models';
import { SheetForm } from '#/shared/form/sheet-form';
import { PriceConverter } from '#/shared/money/price-converter';
import { writeWallClock } from '#/shared/time/write';
import { ChipChoice } from '#/ui/fields/chip-choice';
import { FieldButton } from '#/ui/fields/field-button';
import { NumberField } from '#/ui/fields/number-field';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

import { useRecord } from '../crm-records';
import { pickCrmTime } from '../pick-crm-time';
import type { OpenInvoice } from './open-invoice';
import { type PaymentForm, paymentRecords } from './payment-form';

/**
 * `invoice` is the one given when the sheet was opened, and the form takes its first amount from
 * it. `open` can be loaded again, so its record may be newer than `invoice`.
 */
interface SheetProps {
  open: OpenInvoice;
  invoice: CrmInvoice;
}

export const openPaymentSheet = (props: SheetProps) =>
  navigator.sheet(<PvCrmPaymentSheet {...props} />, { title: t('crm_record_payment') });

const PvCrmPaymentSheet = observer(function PvCrmPaymentSheet({ open, invoice }: SheetProps) {
  const { draft, save } = useRecord(() => paymentRecords(invoice), {
    about: `of ${open.id}`,
    endsWithPage: true,
  });
  // Reloads whatever the outcome is, because even a refused correction may have changed the
  // payments: `save` deletes the old payment before it adds the new one. The outcome is returned
  // only after the reload has ended.
  const send = async (form: PaymentForm, earlier?: PaymentForm) => {
    const outcome = await save(form, earlier);
    await open.load();
    return outcome;
  };
  // The form holds the time as wall-clock text, so it is read for the picker and written back as
  // text. If the picker returns no time, the form keeps the old one.
  const pickTime = async (form: PaymentForm) => {
    const time = await pickCrmTime({ title: t('crm_paid_at'), value: crmTime.read(form.values.paidAt) });
    if (time) form.write({ paidAt: writeWallClock(time) });
  };
  // `amount` is 0 for text that can't be read as a number, so the one test `amount > 0` refuses
  // empty, unreadable, zero and negative input.
  return (
    <SheetForm
      draft={draft}
      send={send}
      button={t('crm_record_payment')}
      isComplete={({ amount }) => amount > 0}
    >
      {(form, checked) => {
        // Choosing cash hides the reference field but doesn't clear its value, so the text is back
        // if the user returns to another method. `content` leaves it out for cash.
        const { method, paidAt } = form.values;
        return (
          <>
            <dl>
              <BillRow strong label={t('crm_due')}>
                {/* Show the latest amount, because another device may have recorded a payment meanwhile. */}
                {PriceConverter.exactly((open.record.value ?? invoice).dueAmount)}
              </BillRow>
            </dl>
            <NumberField
              starred
              label={t('crm_amount')}
              before={PriceConverter.getCurrency()}
              {...form.field('amount')}
              error={checked && form.amount <= 0 ? t('crm_invalid_amount') : undefined}
            />
            <ChipChoice
              hideLabel
              label={t('crm_payment_method')}
              options={paymentMethods.map((value) => ({ value, label: t(`crm_method_${value}`) }))}
              value={method}
              onChange={(method) => form.write({ method })}
            />
            {method !== 'cash' && (
              <TextField label={t('crm_reference')} {...form.field('reference')} autoComplete="off" />
            )}
            <FieldButton
              label={t('crm_paid_at')}
              value={<span lang="en">{showCrmTime(crmTime.read(paidAt))}</span>}
              icon={<CalendarClock size={20} />}
              onClick={() => void pickTime(form)}
            />
            <TextField label={t('crm_note')} {...form.field('note')} />
          </>
        );
      }}
    </SheetForm>
  );
});

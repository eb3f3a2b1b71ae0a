/*
 * Builds the form for a new or an existing invoice. `PricedFormScreen` is given `invoiceRecords`
 * and the page of an invoice, and calls back with the form and with whether to show errors.
 * `Fields` draws the values of that form, and each change goes back through `form.write` or
 * `form.field`, so the form object is the only place where the input is kept.
 */
import { observer } from 'mobx-react-lite';

import { clock } from '#/platform/clock';
import { pages } from '#/provider/pages';
import { crmDay, showCrmDay } from '#/shared/crm/crm-clock';
import { crmStatusLabel } from '#/shared/crm/crm-status';
import { FormCard } from '#/shared/form/draft-form';
import { writeDay } from '#/shared/time/write';
import { DateField } from '#/ui/fields/date-field';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { t } from '#/ui/texts';

import { CustomerField } from './customer-field';
import { type InvoiceForm, invoiceRecords } from './invoice-form';
import { PvCrmLineItemsEditor } from './line-items-editor';
import { type FormScreenProps, PricedFormScreen } from './priced-form-screen';
import { PvCrmTotalsEditor } from './totals-editor';

/**
 * An id in the props means that an existing invoice is edited. Without one the title is that of a
 * new invoice.
 */
export default observer(function PvCrmInvoiceFormScreen(props: FormScreenProps) {
  return (
    <PricedFormScreen
      {...props}
      title={t(props.id ? 'crm_edit_invoice' : 'crm_new_invoice')}
      kind={invoiceRecords}
      pageOf={(id) => pages.crmInvoice({ id })}
    >
      {(form, checked) => <Fields form={form} checked={checked} />}
    </PricedFormScreen>
  );
});

/**
 * `checked` goes to the customer, the lines and the totals, which can have input errors to show.
 * The dates and notes don't get it.
 */
const Fields = observer(function Fields({ form, checked }: { form: InvoiceForm; checked: boolean }) {
  const { isNew, hasStatus, values } = form;
  const year = clock.now.getFullYear();
  // The range is counted from the current year. In 2027 it runs from 1 January 2024 to 1 January
  // 2030, so the last year offers only its first day.
  const years = { format: showCrmDay, from: new Date(year - 3, 0, 1), to: new Date(year + 3, 0, 1) };
  // The customer can be changed only while the invoice is new, and just the id and name are kept
  // of the chosen one. Both dates are stored as text and read back for the fields. The status
  // offers only "draft" and "unpaid", and only while `hasStatus` allows it.
  return (
    <>
      <FormCard title={t('crm_customer')}>
        <CustomerField
          customer={values.customer}
          checked={checked}
          onChange={isNew ? ({ id = '', name = '' }) => form.write({ customer: { id, name } }) : undefined}
        />
      </FormCard>
      <FormCard title={t('crm_dates')}>
        <div className="tablet:flex-row flex flex-col gap-4">
          <DateField
            {...years}
            label={t('crm_issue_date')}
            value={crmDay.read(values.issueDate)}
            onChange={(day) => form.write({ issueDate: writeDay(day) })}
          />
          <DateField
            {...years}
            label={t('crm_due_date')}
            placeholder="–"
            value={crmDay.read(values.dueDate)}
            onChange={(day) => form.write({ dueDate: writeDay(day) })}
          />
        </div>
      </FormCard>
      <FormCard title={t('crm_items')}>
        <PvCrmLineItemsEditor
          lines={values.lines}
          onChange={(lines) => form.write({ lines })}
          checked={checked}
        />
        <PvCrmTotalsEditor form={form} checked={checked} />
      </FormCard>
      <FormCard title={t('crm_invoice_notes')}>
        <TextField hideLabel rows={3} label={t('crm_invoice_notes')} {...form.field('notes')} />
        {hasStatus && (
          <SelectField
            label={t('crm_status')}
            {...form.field('status')}
            options={['draft', 'unpaid'].map((value) => ({ value, label: crmStatusLabel(value) }))}
          />
        )}
      </FormCard>
    </>
  );
});

import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { pages } from '#/provider/pages';
import { crmNow, showCrmDay } from '#/shared/crm/crm-clock';
import { crmStatusLabel } from '#/shared/crm/crm-status';
import { FormCard } from '#/shared/form/draft-form';
import { DraftForm } from '#/shared/form/old-draft-form';
import { DateField } from '#/ui/date-field';
import { forThisPage } from '#/ui/for-this-page';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { SelectField } from '#/ui/select-field';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { CustomerField } from './customer-field';
import type { InvoiceForm } from './invoice-form';
import { PvCrmLineItemsEditor } from './line-items-editor';
import { PvCrmInvoiceController } from './pv-crm-invoice-controller';
import { saveAndTotal } from './save-and-total';
import { PvCrmTotalsEditor } from './totals-editor';

interface FormScreenProps {
  id?: string;
  /** Whom a new invoice is for. */
  customerId?: string;
}

/** Writes an invoice for one of the provider's own customers, or changes it. */
export default observer(function PvCrmInvoiceFormScreen({ id, customerId }: FormScreenProps) {
  const page = useLayer();
  const invoices = find(PvCrmInvoiceController);
  const [draft] = useState(() => invoices.draftOf(id, customerId));
  const { missing, price } = draft.form.value ?? {};

  const save = async () => {
    if (missing) {
      showMessage(missing);
      return false;
    }
    const invoice = await forThisPage(invoices.save(draft));
    if (invoice?.id && !id) navigator.replace(pages.crmInvoice({ id: invoice.id }));
    else if (invoice) page.close();
    return invoice !== undefined;
  };
  return (
    <Screen bare width={1200} title={t(id ? 'crm_edit_invoice' : 'crm_new_invoice')}>
      <DraftForm
        draft={draft}
        save={save}
        button={saveAndTotal(price)}
        isComplete={(form) => form.price.isComplete}
      >
        {(form, checked) => <Fields form={form} checked={checked} />}
      </DraftForm>
    </Screen>
  );
});

const Fields = observer(function Fields({ form, checked }: { form: InvoiceForm; checked: boolean }) {
  const { isNew, price } = form;
  const year = crmNow().getFullYear();
  const years = { format: showCrmDay, from: new Date(year - 3, 0, 1), to: new Date(year + 3, 0, 1) };
  return (
    <>
      <FormCard title={t('crm_customer')}>
        <CustomerField
          customer={form.customer}
          onChange={isNew ? (customer) => (form.customer = customer) : undefined}
        />
      </FormCard>
      <FormCard title={t('crm_dates')}>
        <div className="tablet:flex-row flex flex-col gap-4">
          <DateField
            {...years}
            label={t('crm_issue_date')}
            value={form.issueDate}
            onChange={(day) => (form.issueDate = day)}
          />
          <DateField
            {...years}
            label={t('crm_due_date')}
            placeholder="–"
            value={form.dueDate}
            onChange={(day) => (form.dueDate = day)}
          />
        </div>
      </FormCard>
      <FormCard title={t('crm_items')}>
        <PvCrmLineItemsEditor lines={price.lines} checked={checked} />
        <PvCrmTotalsEditor price={price} checked={checked} />
      </FormCard>
      <FormCard title={t('crm_invoice_notes')}>
        <TextField
          hideLabel
          rows={3}
          label={t('crm_invoice_notes')}
          value={form.notes}
          onChange={(text) => (form.notes = text)}
        />
        {form.hasStatus && (
          <SelectField
            label={t('crm_status')}
            value={form.status}
            options={['draft', 'unpaid'].map((value) => ({ value, label: crmStatusLabel(value) }))}
            onChange={(status) => (form.status = status)}
          />
        )}
      </FormCard>
    </>
  );
});

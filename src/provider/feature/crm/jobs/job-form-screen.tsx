import { CalendarClock, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { chooseServiceman } from '#/provider/feature/servicemen/choose-serviceman';
import { nameOf } from '#/provider/feature/servicemen/serviceman-model';
import { pages } from '#/provider/pages';
import { showCrmTime } from '#/shared/crm/crm-clock';
import { FormCard } from '#/shared/form/draft-form';
import { DraftForm } from '#/shared/form/old-draft-form';
import { Button } from '#/ui/button';
import { FieldButton } from '#/ui/field-button';
import { forThisPage } from '#/ui/for-this-page';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { NumberField } from '#/ui/number-field';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Switch } from '#/ui/switch';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';
import { cleanInput, westernDigits } from '#/ui/western-digits';

import { pickCrmTime } from '../pick-crm-time';
import { CustomerField } from './customer-field';
import type { JobForm } from './job-form';
import { PvCrmLineItemsEditor } from './line-items-editor';
import { PvCrmJobController } from './pv-crm-job-controller';
import { saveAndTotal } from './save-and-total';
import { PvCrmTotalsEditor } from './totals-editor';

interface FormScreenProps {
  id?: string;
  /** Whom a new job is for. */
  customerId?: string;
}

/** Writes down a job for one of the provider's own customers, or changes it. */
export default observer(function PvCrmJobFormScreen({ id, customerId }: FormScreenProps) {
  const page = useLayer();
  const jobs = find(PvCrmJobController);
  const [draft] = useState(() => jobs.draftOf(id, customerId));
  const { missing, price } = draft.form.value ?? {};

  const save = async () => {
    if (missing) {
      showMessage(missing);
      return false;
    }
    const job = await forThisPage(jobs.save(draft));
    if (job?.id && !id) navigator.replace(pages.crmJob({ id: job.id }));
    else if (job) page.close();
    return job !== undefined;
  };
  return (
    <Screen bare width={1200} title={t(id ? 'crm_edit_job' : 'crm_new_job')}>
      <DraftForm
        draft={draft}
        save={save}
        button={saveAndTotal(price)}
        isComplete={({ isComplete }) => isComplete}
      >
        {(form, checked) => <Fields form={form} checked={checked} />}
      </DraftForm>
    </Screen>
  );
});

interface FieldsProps {
  form: JobForm;
  checked: boolean;
}

const Fields = observer(function Fields({ form, checked }: FieldsProps) {
  const { isNew, price } = form;
  const problems = checked ? form.problems : undefined;
  const pickTime = async () => {
    const time = await pickCrmTime({ title: t('crm_scheduled_at'), value: form.scheduledAt });
    if (time) form.scheduledAt = time;
  };
  return (
    <>
      <Customer form={form} checked={checked} />
      <FormCard title={t('crm_job_details')}>
        <TextField
          starred
          label={t('crm_job_title')}
          value={form.title}
          onChange={(text) => (form.title = text)}
          error={problems?.title}
        />
        <FieldButton
          label={t('crm_scheduled_at')}
          value={showCrmTime(form.scheduledAt)}
          icon={<CalendarClock size={20} />}
          onClick={() => void pickTime()}
        />
        <NumberField
          label={t('crm_duration_minutes')}
          inputMode="numeric"
          maxLength={5}
          value={form.typedMinutes}
          onChange={(text) => (form.typedMinutes = text)}
          error={problems?.minutes}
        />
        <TextField
          rows={2}
          label={t('crm_address')}
          value={form.address}
          onChange={(text) => (form.address = text)}
        />
        <ServicemanField form={form} />
      </FormCard>
      <FormCard title={t('crm_items')}>
        <PvCrmLineItemsEditor lines={price.lines} checked={checked} />
        <PvCrmTotalsEditor price={price} checked={checked} />
      </FormCard>
      <FormCard title={t('crm_notes')}>
        <TextField
          rows={2}
          label={t('crm_internal_note')}
          value={form.note}
          onChange={(text) => (form.note = text)}
        />
        <TextField
          rows={2}
          label={t('crm_customer_note')}
          value={form.customerNote}
          onChange={(text) => (form.customerNote = text)}
        />
      </FormCard>
      {isNew && (
        <div className="card px-4 py-2">
          <Switch
            label={t('crm_send_confirmation')}
            note={t('crm_send_confirmation_hint')}
            on={form.sendConfirmation}
            onChange={(on) => (form.sendConfirmation = on)}
          />
        </div>
      )}
    </>
  );
});

/** Somebody from the book, or somebody new who comes into it with the job. */
const Customer = observer(function Customer({ form, checked }: FieldsProps) {
  const { isNew, isNewCustomer, newCustomer } = form;
  const text = (name: keyof typeof newCustomer) => ({
    value: newCustomer[name],
    onChange: (written: string) => (form.newCustomer = { ...newCustomer, [name]: written }),
    autoComplete: 'off',
  });
  return (
    <FormCard title={t('crm_customer')}>
      {isNewCustomer ? (
        <>
          <TextField
            starred
            label={t('crm_name')}
            autoCapitalize="words"
            error={checked ? form.problems.newName : undefined}
            {...text('name')}
          />
          <TextField
            label={t('crm_phone')}
            type="tel"
            onInput={({ currentTarget }) => cleanInput(currentTarget, westernDigits)}
            {...text('phone')}
          />
          <TextField label={t('crm_address')} {...text('address')} />
        </>
      ) : (
        <CustomerField
          customer={form.customer}
          onChange={isNew ? (customer) => form.choose(customer) : undefined}
        />
      )}
      {isNew && (
        <Button
          look="plain"
          className="self-start"
          icon={<UserRound size={19} aria-hidden />}
          onClick={() => (form.isNewCustomer = !isNewCustomer)}
        >
          {t(isNewCustomer ? 'crm_choose_existing' : 'crm_quick_add')}
        </Button>
      )}
    </FormCard>
  );
});

const ServicemanField = observer(function ServicemanField({ form }: { form: JobForm }) {
  const choose = async () => {
    const chosen = await chooseServiceman({
      current: form.serviceman?.id,
      onNobody: () => (form.serviceman = undefined),
    });
    if (chosen) form.serviceman = { id: chosen.id, name: nameOf(chosen) };
  };
  return (
    <FieldButton
      label={t('crm_serviceman')}
      value={form.serviceman?.name}
      placeholder={t('crm_unassigned')}
      icon={<UserRound size={20} />}
      onClick={() => void choose()}
    />
  );
});

/*
 * Draws the form that creates or edits a job. PricedFormScreen gets jobRecords, which makes and
 * saves the JobForm, and the fields here read form.values and write each change back through the
 * form, which re-renders them as observers. Changes to the customer go through writeCustomer or
 * choose instead of write, because those also keep the job's address in step. When the server
 * refuses a job, mend may alter the form for two known errors.
 */
import { CalendarClock, UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { chooseServiceman } from '#/provider/feature/servicemen/choose-serviceman';
import { nameOf } from '#/provider/feature/servicemen/serviceman-model';
import { pages } from '#/provider/pages';
import type { Answer } from '#/shared/api/answer';
import { askForOne, ReadFailure } from '#/shared/api/ask';
import type { ChangeOptions } from '#/shared/api/change';
import { crmTime, showCrmTime } from '#/shared/crm/crm-clock';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { FormCard } from '#/shared/form/draft-form';
import { writeWallClock } from '#/shared/time/write';
import { Button } from '#/ui/button';
import { FieldButton } from '#/ui/fields/field-button';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { NumberField } from '#/ui/fields/number-field';
import { Switch } from '#/ui/fields/switch';
import { TextField } from '#/ui/fields/text-field';
import { cleanInput, westernDigits } from '#/ui/fields/western-digits';
import { showMessage } from '#/ui/messages';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { pickCrmTime } from '../pick-crm-time';
import { PvCrmRepo } from '../pv-crm-repo';
import { CustomerField } from './customer-field';
import { type JobForm, jobRecords, nobody } from './job-form';
import { PvCrmLineItemsEditor } from './line-items-editor';
import { type FormScreenProps, PricedFormScreen } from './priced-form-screen';
import { PvCrmTotalsEditor } from './totals-editor';

export default observer(function PvCrmJobFormScreen(props: FormScreenProps) {
  return (
    <PricedFormScreen
      {...props}
      title={t(props.id ? 'crm_edit_job' : 'crm_new_job')}
      kind={jobRecords}
      mend={mend}
      pageOf={(id) => pages.crmJob({ id })}
    >
      {(form, checked) => <Fields form={form} checked={checked} />}
    </PricedFormScreen>
  );
});

/**
 * Looks only at the first error of the answer. A result of undefined means that the form is
 * unchanged, while options mean that it has been altered and can be saved.
 */
function mend({ errors: [first] }: Answer, form: JobForm): Promise<ChangeOptions | undefined> | undefined {
  if (first?.code === 'duplicate_phone' && first.existingId) return takeKnown(first.existingId, form);
  // The check for an id keeps this from repeating: once the serviceman is nobody, the same error
  // finds nothing left to mend.
  if (first?.code !== 'serviceman_id' || !form.values.serviceman.id) return undefined;
  // If the chosen serviceman no longer works for the provider, save the job without a serviceman.
  form.write({ serviceman: nobody });
  return Promise.resolve({ doneText: t('crm_saved_for_nobody') });
}

/** Asks whether to use the existing customer who has the same phone number as the new one. */
async function takeKnown(id: string, form: JobForm) {
  showMessage(t('crm_duplicate_phone'));
  // The server's error carries only the id of the existing customer. The name to ask about, and
  // the address for the job, have to be loaded.
  const known = await askForOne(find(PvCrmRepo).getCustomer(id), CrmCustomer.read);
  // Without a customer to show there is nothing to confirm, so the form keeps the new customer as
  // typed.
  if (!known || known instanceof ReadFailure) return undefined;
  if (!(await confirm({ title: t('crm_duplicate_use_q'), description: known.name }))) return undefined;
  // Both steps are needed: the flag makes the form's content send customer_id instead of
  // new_customer, and choose fills in which customer that is.
  form.writeCustomer({ isNewCustomer: false });
  form.choose(known);
  // An empty object still says that the form has changed, with no special text for when it is
  // saved.
  return {};
}

interface FieldsProps {
  form: JobForm;
  checked: boolean;
}

/**
 * Lays out the whole form. The switch for the confirmation is there only for a new job, just as
 * the form's content sends send_confirmation only then.
 */
const Fields = observer(function Fields({ form, checked }: FieldsProps) {
  const { isNew, values } = form;
  // Until checked is true, the fields show no errors, so an untouched form doesn't open full of
  // them.
  const problems = checked ? form.problems : undefined;
  // The form keeps the time as text. It is read here for display and for the picker, and
  // writeWallClock turns a picked time back into text.
  const scheduledAt = crmTime.read(values.scheduledAt);
  const pickTime = async () => {
    const time = await pickCrmTime({ title: t('crm_scheduled_at'), value: scheduledAt });
    // A picker that gives no time leaves the scheduled time as it was.
    if (time) form.write({ scheduledAt: writeWallClock(time) });
  };
  return (
    <>
      <Customer form={form} checked={checked} />
      <FormCard title={t('crm_job_details')}>
        <TextField
          starred
          onKeyDown={enterLeadsOn}
          label={t('crm_job_title')}
          {...form.field('title')}
          error={problems?.title}
        />
        <FieldButton
          label={t('crm_scheduled_at')}
          value={<span lang="en">{showCrmTime(scheduledAt)}</span>}
          icon={<CalendarClock size={20} />}
          onClick={() => void pickTime()}
        />
        <NumberField
          onKeyDown={enterLeadsOn}
          label={t('crm_duration_minutes')}
          inputMode="numeric"
          maxLength={5}
          {...form.field('minutes')}
          error={problems?.minutes}
        />
        <TextField rows={2} label={t('crm_address')} {...form.field('address')} />
        <ServicemanField form={form} />
      </FormCard>
      <FormCard title={t('crm_items')}>
        <PvCrmLineItemsEditor
          lines={values.lines}
          onChange={(lines) => form.write({ lines })}
          checked={checked}
        />
        <PvCrmTotalsEditor form={form} checked={checked} />
      </FormCard>
      <FormCard title={t('crm_notes')}>
        <TextField rows={2} label={t('crm_internal_note')} {...form.field('note')} />
        <TextField rows={2} label={t('crm_customer_note')} {...form.field('customerNote')} />
      </FormCard>
      {isNew && (
        <div className="card px-4 py-2">
          <Switch
            label={t('crm_send_confirmation')}
            note={t('crm_send_confirmation_hint')}
            on={values.sendConfirmation}
            onChange={(sendConfirmation) => form.write({ sendConfirmation })}
          />
        </div>
      )}
    </>
  );
});

/** Fields for the job's customer: an existing one, or a new one who is saved with the job. */
const Customer = observer(function Customer({ form, checked }: FieldsProps) {
  // For a saved job the customer is fixed: CustomerField gets no onChange, and the button that
  // switches between an existing and a new customer is missing. Switching changes only the flag,
  // so the typed details and the chosen customer are both still there after switching back.
  const { isNew } = form;
  const { customer, isNewCustomer, newCustomer } = form.values;
  // Builds the props that the three fields for a new customer share. The name is also the key in
  // newCustomer, so text('phone') reads and writes newCustomer.phone.
  const text = (name: keyof typeof newCustomer) => ({
    value: newCustomer[name],
    // Copies the other two values along, because writeCustomer replaces newCustomer as a whole.
    // Going through it also lets the job's address follow while the customer's address is being
    // typed.
    onChange: (written: string) => form.writeCustomer({ newCustomer: { ...newCustomer, [name]: written } }),
    autoComplete: 'off',
    onKeyDown: enterLeadsOn,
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
          customer={customer}
          checked={checked}
          onChange={isNew ? (customer) => form.choose(customer) : undefined}
        />
      )}
      {isNew && (
        <Button
          look="plain"
          className="self-start"
          icon={<UserRound size={19} aria-hidden />}
          onClick={() => form.writeCustomer({ isNewCustomer: !isNewCustomer })}
        >
          {t(isNewCustomer ? 'crm_choose_existing' : 'crm_quick_add')}
        </Button>
      )}
    </FormCard>
  );
});

const ServicemanField = observer(function ServicemanField({ form }: { form: JobForm }) {
  const { serviceman } = form.values;
  // There are three outcomes: a chosen serviceman is written with id and name, "nobody" arrives
  // through the callback, and closing without a choice writes nothing.
  const choose = async () => {
    const chosen = await chooseServiceman({
      current: serviceman.id,
      onNobody: () => form.write({ serviceman: nobody }),
    });
    if (chosen) form.write({ serviceman: { id: chosen.id, name: nameOf(chosen) } });
  };
  // A serviceman with an id but no name shows as assigned. With neither, the value is empty and
  // the placeholder says that nobody is assigned.
  return (
    <FieldButton
      label={t('crm_serviceman')}
      value={serviceman.name || (serviceman.id && t('crm_assigned'))}
      placeholder={t('crm_unassigned')}
      icon={<UserRound size={20} />}
      onClick={() => void choose()}
    />
  );
});

/*
 * Edits one customer or lead, or adds a new one, in a draft that useRecord supplies. DraftForm
 * gets send for saving and leave for closing the page; send passes the form to save and deals with
 * a phone number that another customer already has. Fields and Tags write into the form's values,
 * so a choice such as the stage changes the title and the visible fields. When the page closes
 * after saving, its opener receives the id, name and address.
 */
import { observer } from 'mobx-react-lite';

import { pages } from '#/provider/pages';
import { customerSources, customerStages, leadStatuses } from '#/shared/crm/crm-models';
import { DraftForm, FormCard } from '#/shared/form/draft-form';
import { useFresh } from '#/shared/news/use-fresh';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { cleanInput, westernDigits } from '#/ui/fields/western-digits';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { useRecord } from '../crm-records';
import { type CustomerForm, customerRecords } from './customer-form';
import { TagChips } from './tag-chips';
import { PvCrmTagsController } from './tags-controller';

interface FormScreenProps {
  id?: string;
  /** Stage of a new record, "customer" or "lead". */
  stage?: string;
}

export default observer(function PvCrmCustomerFormScreen({ id, stage = 'customer' }: FormScreenProps) {
  const page = useLayer();
  const { draft, writing, save } = useRecord(customerRecords, {
    id,
    about: `new ${stage}`,
    // A new record starts with only its stage; the form fills in the other defaults.
    first: () => ({ stage }),
  });
  // The stage in the form wins over the one the page was opened with, which serves until the draft
  // has its form. If a new record is switched from 'customer' to 'lead', the title changes to that
  // of a lead.
  const isLead = (draft.form.value?.values.stage ?? stage) === 'lead';

  const send = async (form: CustomerForm, earlier?: CustomerForm) => {
    // Taken before the wait, because navigator.here may be another page by the time the answer
    // comes.
    const { here } = navigator;
    let existingId: string | undefined;
    const outcome = await save(form, earlier, {
      // Returns true only for a duplicate phone number, which is reported right here, and false
      // for other refusals.
      refused: ({ errors: [first] }) => {
        if (first?.code !== 'duplicate_phone') return false;
        showMessage(t('crm_duplicate_phone'));
        existingId = first.existingId;
        return true;
      },
    });
    // An existingId equal to id is the very customer being edited, so there is nobody else to
    // open. A new customer has no id, so whoever is reported counts.
    if (existingId && existingId !== id && (await confirm({ title: t('crm_duplicate_open_q') }))) {
      void draft.startOver();
      // The provider may have gone elsewhere during the saving or the question; then the page they
      // are on now must not be replaced.
      if (!here.isLeft) navigator.replace(pages.crmCustomer({ id: existingId }));
    }
    return outcome;
  };
  /** Closes the page. If the form of a job or an invoice has opened it, that form gets the saved customer. */
  const leave = () => {
    // Without a saved id the opener gets no customer. Name and address come from the form, not
    // from the server's answer.
    const { savedId } = writing;
    const { name, address } = draft.form.value?.values ?? {};
    page.close(savedId && { id: savedId, name, address });
  };
  return (
    <Screen
      bare
      width={720}
      title={t(id ? 'crm_edit_customer' : isLead ? 'crm_add_lead' : 'crm_add_customer')}
    >
      <DraftForm
        draft={draft}
        send={send}
        leave={leave}
        button={t('save')}
        isComplete={(form) => form.isComplete}
      >
        {(form, checked) => <Fields form={form} checked={checked} />}
      </DraftForm>
    </Screen>
  );
});

/**
 * Hidden fields keep their values: a company name typed for 'corporate' is there again after a
 * switch to 'normal' and back, though the form's content has null for it meanwhile. An empty lead
 * status shows as 'new' without being written, which matches what the content says for a lead.
 */
const Fields = observer(function Fields({ form, checked }: { form: CustomerForm; checked: boolean }) {
  const { values } = form;
  const text = (name: 'name' | 'phone' | 'email' | 'address' | 'area' | 'companyName' | 'note') => ({
    ...form.field(name),
    autoComplete: 'off',
    onKeyDown: enterLeadsOn,
  });
  return (
    <>
      <FormCard title={t('crm_contact')}>
        <TextField
          starred
          label={t('crm_name')}
          autoCapitalize="words"
          error={checked && !form.isComplete ? t('crm_required') : undefined}
          {...text('name')}
        />
        <TextField
          label={t('crm_phone')}
          type="tel"
          onInput={({ currentTarget }) => cleanInput(currentTarget, westernDigits)}
          {...text('phone')}
        />
        <TextField label={t('crm_email')} type="email" {...text('email')} />
        <TextField label={t('crm_address')} rows={2} {...text('address')} />
        <TextField label={t('crm_area')} {...text('area')} />
      </FormCard>
      <FormCard title={t('crm_about_customer')}>
        <SelectField
          label={t('crm_customer_type')}
          {...form.field('customerType')}
          options={(['normal', 'corporate'] as const).map((value) => ({
            value,
            label: t(`crm_type_${value}`),
          }))}
        />
        {values.customerType === 'corporate' && (
          <TextField label={t('crm_company_name')} {...text('companyName')} />
        )}
        <SelectField
          label={t('crm_stage')}
          {...form.field('stage')}
          options={customerStages.map((value) => ({ value, label: t(`crm_status_${value}`) }))}
        />
        {values.stage === 'lead' && (
          <SelectField
            label={t('crm_lead_status')}
            value={values.leadStatus || 'new'}
            options={leadStatuses.map((value) => ({ value, label: t(`crm_status_${value}`) }))}
            onChange={(leadStatus) => form.write({ leadStatus })}
          />
        )}
        <SelectField
          label={t('crm_source')}
          {...form.field('source')}
          options={customerSources.map((value) => ({ value, label: t(`crm_source_${value}`) }))}
        />
      </FormCard>
      <Tags form={form} />
      {form.isNew && (
        <FormCard title={t('crm_first_note')}>
          <TextField hideLabel rows={3} label={t('crm_first_note')} {...text('note')} />
        </FormCard>
      )}
    </>
  );
});

/**
 * Shows nothing while there are no tags to choose from. Tag ids that the form already holds stay
 * in it and are still sent.
 */
const Tags = observer(function Tags({ form }: { form: CustomerForm }) {
  const controller = find(PvCrmTagsController);
  useFresh(() => controller.getTags(), ['crm']);
  const tags = controller.tags.value ?? [];
  if (tags.length === 0) return null;
  return (
    <FormCard title={t('crm_tags')}>
      <TagChips tags={tags} chosen={form.values.tagIds} onChange={(tagIds) => form.write({ tagIds })} />
    </FormCard>
  );
});

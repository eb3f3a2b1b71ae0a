import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { pages } from '#/provider/pages';
import { customerSources, customerStages, leadStatuses } from '#/shared/crm/crm-models';
import { FormCard } from '#/shared/form/draft-form';
import { DraftForm } from '#/shared/form/old-draft-form';
import { confirm } from '#/ui/confirm';
import { forThisPage } from '#/ui/for-this-page';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { SelectField } from '#/ui/select-field';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';
import { cleanInput, westernDigits } from '#/ui/western-digits';

import { CustomerDrafts } from './customer-drafts';
import type { CustomerForm, TextName } from './customer-form';
import { TagChips } from './tag-chips';
import { PvCrmTagsController } from './tags-controller';

interface FormScreenProps {
  id?: string;
  /** What a new one begins as. */
  stage?: string;
}

/** Writes down a customer or a lead, or changes what is known of one. */
export default observer(function PvCrmCustomerFormScreen({ id, stage = 'customer' }: FormScreenProps) {
  const page = useLayer();
  const drafts = find(CustomerDrafts);
  const [draft] = useState(() => drafts.of(id, stage));
  const isLead = (draft.form.value?.values.stage ?? stage) === 'lead';

  const save = async () => {
    const { isSaved, existingId } = await forThisPage(drafts.save(draft));
    if (isSaved) page.close();
    else if (existingId && (await confirm({ title: t('crm_duplicate_open_q') }))) {
      void draft.startOver();
      navigator.replace(pages.crmCustomer({ id: existingId }));
    }
    return isSaved;
  };
  return (
    <Screen
      bare
      width={1200}
      title={t(id ? 'crm_edit_customer' : isLead ? 'crm_add_lead' : 'crm_add_customer')}
    >
      <DraftForm draft={draft} save={save} button={t('save')} isComplete={(form) => form.isComplete}>
        {(form, checked) => <Fields form={form} checked={checked} />}
      </DraftForm>
    </Screen>
  );
});

const Fields = observer(function Fields({ form, checked }: { form: CustomerForm; checked: boolean }) {
  const { values } = form;
  const text = (name: TextName) => ({
    value: values[name],
    onChange: (written: string) => form.write({ [name]: written }),
    autoComplete: 'off',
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
          value={values.customerType}
          options={(['normal', 'corporate'] as const).map((value) => ({
            value,
            label: t(`crm_type_${value}`),
          }))}
          onChange={(customerType) => form.write({ customerType })}
        />
        {values.customerType === 'corporate' && (
          <TextField label={t('crm_company_name')} {...text('companyName')} />
        )}
        <SelectField
          label={t('crm_stage')}
          value={values.stage}
          options={customerStages.map((value) => ({ value, label: t(`crm_status_${value}`) }))}
          onChange={(stage) => form.write({ stage })}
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
          value={values.source}
          options={customerSources.map((value) => ({ value, label: t(`crm_source_${value}`) }))}
          onChange={(source) => form.write({ source })}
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

const Tags = observer(function Tags({ form }: { form: CustomerForm }) {
  const controller = find(PvCrmTagsController);
  useEffect(() => {
    if (!controller.tags.value?.length) void controller.getTags();
  }, [controller]);
  const tags = controller.tags.value ?? [];
  if (tags.length === 0) return null;
  return (
    <FormCard title={t('crm_tags')}>
      <TagChips tags={tags} chosen={form.values.tagIds} onChange={(tagIds) => form.write({ tagIds })} />
    </FormCard>
  );
});

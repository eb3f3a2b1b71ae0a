/*
 * Lets the provider edit the business's own information in four groups: company and cover picture,
 * contact person, identity, and additional questions. The form object comes from the controller
 * through a draft, and the field components read from it and write to it directly, so no copy of
 * the values lives in this component state. Saving passes the same object back to the controller.
 * The completeness check walks a fixed list of field names first and then looks at the additional
 * answers, and both must be free of problems.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { CompanyFields, ContactFields } from '#/provider/feature/business/business-fields';
import type { Asked, BusinessForm } from '#/provider/feature/business/business-form';
import { IdentityFields } from '#/provider/feature/business/identity-fields';
import { PictureField } from '#/provider/feature/business/picture-field';
import { AdditionalFieldsView } from '#/shared/fields/additional-fields-view';
import { DraftForm, FormCard } from '#/shared/form/draft-form';
import { useDraft } from '#/shared/form/use-draft';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvBusinessSettingController } from './pv-business-setting-controller';

/**
 * The order matters, because the search for a problem stops at the first name that has one. If
 * both the documents and the cover are wrong, just the message about the documents appears. A
 * field missing from this list would not stop the form from being sent.
 */
const asked: readonly Asked[] = [
  'documents',
  'cover',
  'company',
  'phone',
  'email',
  'address',
  'place',
  'zone',
  'person',
  'personPhone',
  'personEmail',
  'identityType',
  'identityNumber',
];

/** Checks the form. Some errors also show as a message, because the field may be scrolled out of view. */
function isComplete(form: BusinessForm) {
  // Holds the name of the first field with a problem, or undefined if there is none. With a wrong
  // phone number it is 'phone', so no message is shown here, yet the result is still false.
  const wrong = asked.find((name) => form.problemOf(name));
  if (wrong === 'documents') showMessage(t('please_update_identity_images'), { toast: true });
  else if (wrong === 'cover') showMessage(t('please_update_cover_image'), { toast: true });
  else if (!wrong) showMessage(form.more.problem, { toast: true });
  return !wrong && !form.more.problem;
}

export const BusinessInfoTabItemView = observer(function BusinessInfoTabItemView() {
  const settings = find(PvBusinessSettingController);
  const draft = useDraft('business information', () => settings.beginInformation(), { edits: true });
  return (
    <DraftForm
      draft={draft}
      send={(form) => settings.saveInformation(form)}
      button={t('save_information')}
      isComplete={isComplete}
    >
      {(form, checked) => <Fields form={form} checked={checked} />}
    </DraftForm>
  );
});

const Fields = observer(function Fields({ form, checked }: { form: BusinessForm; checked: boolean }) {
  // The void operator drops the promise, because React takes whatever an effect returns for its
  // cleanup function. The effect runs again if the draft supplies another form object.
  useEffect(() => void form.loadZones(), [form]);
  return (
    <>
      <FormCard title={t('basic_information')}>
        <CompanyFields form={form} checked={checked} />
        <PictureField
          label={t('cover_image')}
          shape="3:1"
          starred
          stored={form.stored.coverImageFullPath}
          picked={form.values.cover}
          onPick={(cover) => form.write({ cover })}
          error={checked ? form.problemOf('cover') : undefined}
        />
      </FormCard>
      <FormCard title={t('contact_person')} hint={t('setup_your_responsible_contact_person_information')}>
        <ContactFields form={form} checked={checked} />
      </FormCard>
      <FormCard title={t('identity_information')} hint={t('setup_your_identity_information')}>
        <IdentityFields form={form} checked={checked} />
      </FormCard>
      {form.more.answers.length > 0 && (
        <div className="card p-4">
          <AdditionalFieldsView fields={form.more} title={t('additional_info')} checked={checked} />
        </div>
      )}
    </>
  );
});

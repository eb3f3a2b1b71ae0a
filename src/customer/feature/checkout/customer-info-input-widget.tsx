/*
 * Edits the contact person of a visit in a sheet. `begin` turns what is known into form values,
 * `PersonForm` checks them and converts them back, and the sheet hands the resulting person to
 * `visit.setContact`. The phone number is split into dial code and number for editing and joined
 * again on saving.
 */
import { observer } from 'mobx-react-lite';

import { LocationController } from '#/customer/feature/location/location-controller';
import { Fields } from '#/shared/form/fields';
import { filled } from '#/shared/form/filled';
import { FormValidation } from '#/shared/form/form-validation';
import { SheetForm } from '#/shared/form/sheet-form';
import { useDraft } from '#/shared/form/use-draft';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { readPhone } from '#/shared/phone/phone';
import { PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import type { Visit } from './visit';

/** Asks for the name and phone number of the contact person at the address. */
export const openCustomerInfo = (visit: Visit) =>
  navigator.sheet(<CustomerInfoInputWidget visit={visit} />, { title: t('edit_details'), width: 480 });

/**
 * Name and number fall back separately. If the address has a name but no number, the name stays
 * and the number comes from the location controller's contact person. A missing name starts out
 * empty.
 */
function begin({ address: { contactPersonName, contactPersonNumber } }: Visit) {
  const known = filled(contactPersonNumber)
    ? contactPersonNumber
    : (find(LocationController).contactPerson().contactPersonNumber ?? '');
  // A number that cannot be read as valid stays in the field as it was, so the customer can
  // correct it instead of typing it anew.
  const phone = readPhone(known, usualDialCode());
  return {
    name: filled(contactPersonName) ? contactPersonName : '',
    number: phone.isValid ? phone.national : known,
    dialCode: phone.dialCode || usualDialCode(),
  };
}

/**
 * Takes its value type from `begin`, so a field added there is known here as well.
 */
class PersonForm extends Fields<ReturnType<typeof begin>> {
  /**
   * Each entry is undefined when its field is fine. `isComplete` relies on this: with `??` it
   * looks at the number only if the name has no problem.
   */
  get problems() {
    const { name, number, dialCode } = this.values;
    return {
      name: FormValidation.isValidLength(name),
      number: FormValidation.isValidPhone(number, dialCode),
    };
  }

  /**
   * Converts whatever the form holds without checking it, so it is meant for use after `problems`
   * came out empty.
   */
  get person() {
    const { name, number, dialCode } = this.values;
    return { contactPersonName: name.trim(), contactPersonNumber: mobileNumber(number, dialCode) };
  }
}

const CustomerInfoInputWidget = observer(function CustomerInfoInputWidget({ visit }: { visit: Visit }) {
  const { address, house } = visit.place;
  // Address and house are part of the key, so that a name typed for one place does not turn up in
  // the form for another.
  const key = `who opens the door at ${address}, ${house}`;
  const draft = useDraft(key, () => new PersonForm(begin(visit)), { endsWithPage: true });
  return (
    <SheetForm
      draft={draft}
      send={({ person }) => visit.setContact(person)}
      button={t('save')}
      isComplete={({ problems }) => !(problems.name ?? problems.number)}
    >
      {(form, checked) => (
        <>
          <TextField
            starred
            label={t('name')}
            placeholder={t('contact_person_name_hint')}
            autoComplete="name"
            autoCapitalize="words"
            {...form.field('name')}
            error={checked ? form.problems.name : undefined}
          />
          <PhoneField
            starred
            label={t('phone_number')}
            dialCode={form.values.dialCode}
            onDialCode={(dialCode) => form.write({ dialCode })}
            {...form.field('number')}
            error={checked ? form.problems.number : undefined}
          />
        </>
      )}
    </SheetForm>
  );
});

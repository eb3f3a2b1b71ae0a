/*
 * Provides the input fields for a business and its contact person, all working on one
 * `BusinessForm` that the parent passes in. Small helpers combine a field's value, label and
 * error, and errors of the form stay hidden until `checked` is true. Refusals by the server come
 * separately through `refused` and show only where the form itself finds no problem. A place
 * picked on the map arrives through the shared `businessPlace` and is taken into the form from
 * there.
 */
import { MapPin } from 'lucide-react';
import { autorun, untracked } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useId } from 'react';

import { businessPlace } from '#/provider/feature/map/business-place';
import { pages } from '#/provider/pages';
import { CheckBox } from '#/ui/fields/check-box';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { PhoneField } from '#/ui/fields/phone-field';
import { SelectField } from '#/ui/fields/select-field';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';
import { word } from '#/ui/words';

import type { Asked, BusinessForm, Name } from './business-form';
import { PictureField } from './picture-field';
import { PvZones } from './pv-zones';

export interface BusinessFieldsProps {
  form: BusinessForm;
  /** Whether to show errors. */
  checked: boolean;
  /** Returns the error text for a phone number or e-mail address that the server has refused. */
  refused?: ((name: 'phone' | 'email') => string | undefined) | undefined;
}

const errorOf = ({ form, checked }: BusinessFieldsProps, name: Asked) =>
  checked ? form.problemOf(name) : undefined;

/**
 * `Name & Asked` admits only fields that hold text and that `problemOf` can check, which leaves
 * out the dial codes.
 */
const textOf = (props: BusinessFieldsProps, name: Name & Asked, label: TextKey) => ({
  label: t(label),
  starred: true,
  ...props.form.field(name),
  error: errorOf(props, name),
  onKeyDown: enterLeadsOn,
});

/**
 * The form keeps a dial code apart from its number, so a phone field needs this second value and
 * callback besides those from `textOf`.
 */
const dialOf = ({ form }: BusinessFieldsProps, name: 'dialCode' | 'personDialCode') => ({
  dialCode: form.values[name],
  onDialCode: (code: string) => form.write({ [name]: code }),
  placeholder: '1712 345678',
});

/** Fields for the name, contact details, place and logo of the business. */
export const CompanyFields = observer(function CompanyFields(props: BusinessFieldsProps) {
  const { form, refused } = props;
  const { place, address, sameContact } = form.values;
  const phone = textOf(props, 'phone', 'phone_number');
  const email = textOf(props, 'email', 'email_address');
  // With `sameContact` the phone number and e-mail address of the business are also those of the
  // contact person, so a refusal shows at these fields. Otherwise `ContactFields` shows it at the
  // person's own fields.
  const refusalOf = (name: 'phone' | 'email') => (sameContact ? refused?.(name) : undefined);
  // The effect returns the function that stops the `autorun`, so it ends when the component
  // unmounts or gets another form.
  useEffect(
    () =>
      autorun(() => {
        // The place is cleared as soon as it is read, so that it is taken only once and not again
        // when these fields mount the next time.
        const { picked } = businessPlace;
        businessPlace.picked = undefined;
        // `take` reads the form's values. Without `untracked` the `autorun` would depend on them
        // as well, and would run again whenever the user edits them.
        if (picked) untracked(() => form.take(picked));
      }),
    [form],
  );
  const problem = errorOf(props, 'place');
  // Connects the button with the error text below it for screen readers, because the button isn't
  // a field that shows its own error.
  const id = useId();
  return (
    <>
      <TextField
        {...textOf(props, 'company', 'business_name')}
        autoComplete="organization"
        autoCapitalize="words"
      />
      <PhoneField {...phone} error={phone.error ?? refusalOf('phone')} {...dialOf(props, 'dialCode')} />
      <TextField {...email} error={email.error ?? refusalOf('email')} type="email" autoComplete="email" />
      <div className="flex flex-col gap-2">
        <TextField {...textOf(props, 'address', 'business_address')} rows={2} />
        <button
          type="button"
          className="button button-outlined"
          data-invalid={Boolean(problem) || undefined}
          aria-describedby={problem && id}
          onClick={() => navigator.to(pages.pickPlace({ start: { ...place, address } }))}
        >
          <MapPin size={18} aria-hidden /> {t(place ? 'change_place_on_map' : 'show_on_map')}
        </button>
        {problem && (
          <p id={id} className="text-danger text-small">
            {problem}
          </p>
        )}
      </div>
      <ZoneField {...props} />
      <PictureField
        label={t('business_logo')}
        shape="1:1"
        stored={form.stored.logoFullPath}
        picked={form.values.logo}
        onPick={(logo) => form.write({ logo })}
      />
    </>
  );
});

const ZoneField = observer(function ZoneField(props: BusinessFieldsProps) {
  // Until the areas are loaded the list is empty, and areas without an id or a name are left out.
  // If loading has failed, the hint offers to try again.
  const { zones } = find(PvZones);
  return (
    <SelectField
      label={t('where_you_work')}
      starred
      {...props.form.field('zoneId')}
      options={(zones.value ?? []).flatMap(({ id, name }) => (id && name ? { value: id, label: name } : []))}
      error={errorOf(props, 'zone')}
      hint={
        zones.failed && (
          <button type="button" className="link min-h-11" onClick={() => void zones.retry()}>
            {t('some_not_loaded')} · {word('try_again')}
          </button>
        )
      }
    />
  );
});

/**
 * Ticking the box only hides the person's phone and e-mail fields. Their values stay in the form
 * and show again when the box is cleared.
 */
export const ContactFields = observer(function ContactFields(props: BusinessFieldsProps) {
  const { form, refused } = props;
  // The check box has room for one error, so a refused phone number goes before a refused e-mail
  // address. It shows there only while the person's own fields are hidden.
  const refusal = refused?.('phone') ?? refused?.('email');
  const phone = textOf(props, 'personPhone', 'phone_number');
  const email = textOf(props, 'personEmail', 'email_address');
  return (
    <>
      <TextField
        {...textOf(props, 'person', 'contact_person_name')}
        autoComplete="name"
        autoCapitalize="words"
      />
      <CheckBox
        checked={form.values.sameContact}
        onChange={(sameContact) => form.write({ sameContact })}
        error={form.values.sameContact ? refusal : undefined}
      >
        {t('same_as_business_info')}
      </CheckBox>
      {!form.values.sameContact && (
        <>
          <PhoneField
            {...phone}
            error={phone.error ?? refused?.('phone')}
            {...dialOf(props, 'personDialCode')}
          />
          <TextField {...email} error={email.error ?? refused?.('email')} type="email" autoComplete="email" />
        </>
      )}
    </>
  );
});

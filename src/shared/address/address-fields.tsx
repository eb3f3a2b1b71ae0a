/*
 * Two exported groups of inputs draw and edit one `AddressForm` that the caller owns; they keep no
 * state of their own. Typed texts go through `form.change`, which may also rewrite related fields,
 * while the label and the dial code are assigned to the form directly. As MobX observers, the
 * components render again when the form changes, whether by typing or by a new point on the map.
 * Enter moves through the inputs in page order, across both groups, provided they stand in the
 * same HTML form.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps, KeyboardEvent } from 'react';

import { doorOf } from '#/shared/booking/service-place';
import { side } from '#/shared/side/side';
import { PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { t, type TextKey } from '#/ui/texts';

import type { AddressField, AddressForm } from './address-form';
import { type AddressLabel, labelIcons } from './label-icons';

/**
 * The order is that of the keys in `labelIcons`: home, office, others. The cast is needed because
 * `Object.keys` is typed as `string[]`.
 */
const labels = Object.keys(labelIcons) as AddressLabel[];

interface Props {
  form: AddressForm;
}

/** Fields for the address line, its label, and details such as house and city. */
export const AddressDetails = observer(function AddressDetails({ form }: Props) {
  // Example: an opened address has house 5 and the line "House 5, Road 3". If the user changes the
  // line to "Road 9", `house` is cleared and `form.emptied` still holds "5", so the hint can name
  // what was lost.
  const emptied = doorOf(form.emptied);
  return (
    <div className="flex flex-col gap-5">
      <div data-sheet-first>
        <Heading text="address_info" />
        <Field
          form={form}
          name="address"
          label={t(side().role === 'customer' ? 'service_address' : 'customer_address')}
          placeholder={t('service_address_hint')}
          hint={emptied ? t('emptied_with_line', { emptied }) : t('pin_shows_way')}
          autoComplete="street-address"
          rows={2}
          starred
        />
      </div>
      <div>
        <Heading text="label_as" />
        <div role="group" aria-label={t('label_as')} className="grid max-w-md grid-cols-3 gap-2">
          {labels.map((label) => {
            const Icon = labelIcons[label];
            // Without `type="button"`, a click on a label would submit the surrounding form.
            return (
              <button
                key={label}
                type="button"
                aria-pressed={form.label === label}
                onClick={() => (form.label = label)}
                className="border-line aria-pressed:border-accent aria-pressed:bg-accent/10 aria-pressed:text-brand flex min-h-12 flex-wrap items-center justify-center gap-x-2 rounded-xl border px-2 py-1.5 font-medium transition-colors"
              >
                <Icon size={18} className="shrink-0" aria-hidden />
                {t(`label_${label}`)}
              </button>
            );
          })}
        </div>
      </div>
      <div className="grid grid-cols-2 gap-x-3 gap-y-4">
        <Field form={form} name="house" label={t('house')} placeholder={t('enter_house_no')} />
        <Field form={form} name="floor" label={t('floor')} placeholder={t('enter_floor_no')} />
        <Field form={form} name="city" label={t('city')} placeholder={t('enter_city')} />
        <Field form={form} name="country" label={t('country')} placeholder={t('enter_country')} />
        <Field form={form} name="zipCode" label={t('zip_code')} placeholder={t('enter_zip_code')} />
        <Field form={form} name="street" label={t('street')} placeholder={t('enter_street')} />
      </div>
    </div>
  );
});

export const ContactInfo = observer(function ContactInfo({ form }: Props) {
  return (
    <div className="flex flex-col gap-4">
      <Heading text="contact_info" />
      <Field
        form={form}
        name="contactPersonName"
        label={t('name')}
        placeholder={t('contact_person_name_hint')}
        autoComplete="name"
        autoCapitalize="words"
        starred
      />
      <PhoneField
        label={t('phone_number')}
        placeholder={t('contact_person_number_hint')}
        starred
        enterKeyHint="done"
        dialCode={form.dialCode}
        onDialCode={(code) => (form.dialCode = code)}
        value={form.texts.contactPersonNumber ?? ''}
        onChange={(text) => form.change('contactPersonNumber', text)}
        error={form.errors.contactPersonNumber}
        onKeyDown={goOn}
      />
    </div>
  );
});

const Heading = ({ text }: { text: TextKey }) => <h2 className="text-large mb-2 font-bold">{t(text)}</h2>;

/**
 * `form` is omitted because the HTML attribute of that name, a form's id, would clash with the
 * `AddressForm` passed here.
 */
type FieldProps = Props & { name: AddressField } & Omit<
    ComponentProps<typeof TextField>,
    'value' | 'onChange' | 'form'
  >;

const Field = observer(function Field({ form, name, ...field }: FieldProps) {
  // Props before the spread are defaults that a caller can replace, such as `enterKeyHint`. Those
  // after it always win, so no caller can detach a field from the form's state.
  return (
    <TextField
      enterKeyHint="next"
      {...field}
      value={form.texts[name] ?? ''}
      onChange={(text) => form.change(name, text)}
      error={form.errors[name]}
      onKeyDown={goOn}
    />
  );
});

/** Makes Enter go to the next field. After the last one it closes the phone's keyboard. */
function goOn(event: KeyboardEvent<HTMLInputElement>) {
  // While an input method is composing, Enter accepts the suggested word and must not leave the
  // field.
  if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
  // Otherwise the browser would submit the form on Enter in a single-line input.
  event.preventDefault();
  const input = event.currentTarget;
  const fields = [...(input.form?.querySelectorAll<HTMLInputElement>('[enterkeyhint]') ?? [])];
  // After the last field, the index is past the end and `next` is undefined. Outside a form the
  // list is empty: `indexOf` gives -1, `fields[0]` is undefined, and the input just loses focus.
  const next = fields[fields.indexOf(input) + 1];
  if (next) next.focus();
  else input.blur();
}

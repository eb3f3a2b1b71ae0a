import { MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { pages } from '#/provider/pages';
import { ConditionCheckBox } from '#/shared/auth/condition-check-box';
import { AdditionalFieldsView } from '#/shared/fields/additional-fields-view';
import { FileUploadField } from '#/shared/fields/file-upload-field';
import type { PlaceInZone } from '#/shared/place/map-point';
import { Button } from '#/ui/button';
import { CheckBox } from '#/ui/check-box';
import { navigator } from '#/ui/navigator';
import { PhoneField } from '#/ui/phone-field';
import { SelectField } from '#/ui/select-field';
import { TextField } from '#/ui/text-field';
import { t, type TextKey } from '#/ui/texts';

import type { JoinForm, Name, Step } from './join-form';

interface StepProps {
  form: JoinForm;
  /** The step has been tried: what is missing shows. */
  checked: boolean;
  /** What the server didn't like. */
  refused: (name: 'phone' | 'email') => string | undefined;
}

const textOf = ({ form, checked }: StepProps, name: Name, label: TextKey) => ({
  label: t(label),
  starred: true,
  value: form.values[name],
  onChange: (value: string) => form.write(name, value),
  error: checked ? form.problemOf(name) : undefined,
});

const phoneOf = ({ form }: StepProps) => ({
  dialCode: form.dialCode,
  onDialCode: (code: string) => {
    form.dialCode = code;
  },
  placeholder: '1712 345678',
});

const Business = observer(function Business(props: StepProps) {
  const { form, checked } = props;
  const pick = async () => {
    const page = navigator.to<PlaceInZone>(pages.pickPlace({ start: form.place }));
    const place = await page.result;
    if (place) form.take(place);
  };
  const problem = checked ? form.problemOf('place') : undefined;
  return (
    <>
      <TextField {...textOf(props, 'company', 'business_name')} autoComplete="organization" />
      <PhoneField {...textOf(props, 'phone', 'phone_number')} {...phoneOf(props)} />
      <TextField {...textOf(props, 'email', 'email_address')} type="email" autoComplete="email" />
      <div className="flex flex-col gap-2">
        <TextField {...textOf(props, 'address', 'business_address')} rows={2} />
        <Button look="outlined" icon={<MapPin size={18} />} onClick={() => void pick()}>
          {t(form.place ? 'change_place_on_map' : 'show_on_map')}
        </Button>
        {problem && <p className="text-danger text-small">{problem}</p>}
      </div>
      <SelectField
        label={t('where_you_work')}
        starred
        value={form.zoneId}
        onChange={(zone) => {
          form.zoneId = zone;
        }}
        options={(form.zones.value ?? []).map(({ id = '', name = '' }) => ({ value: id, label: name }))}
        error={checked ? form.problemOf('zone') : undefined}
      />
      <FileUploadField answer={form.logo} label={t('business_logo')} starred={false} />
    </>
  );
});

const Contact = observer(function Contact(props: StepProps) {
  const { form, refused } = props;
  const refusal = refused('phone') ?? refused('email');
  const phone = textOf(props, 'personPhone', 'phone_number');
  const email = textOf(props, 'personEmail', 'email_address');
  return (
    <>
      <TextField {...textOf(props, 'person', 'contact_person_name')} autoComplete="name" />
      <CheckBox
        checked={form.sameContact}
        onChange={(same) => {
          form.sameContact = same;
        }}
      >
        {t('same_as_business_info')}
      </CheckBox>
      {form.sameContact ? (
        refusal && <p className="text-danger text-small">{refusal}</p>
      ) : (
        <>
          <PhoneField {...phone} error={phone.error ?? refused('phone')} {...phoneOf(props)} />
          <TextField {...email} error={email.error ?? refused('email')} type="email" autoComplete="email" />
        </>
      )}
    </>
  );
});

const identityTypes = ['nid', 'passport', 'trade_license', 'driving_license'] as const;

const Identity = observer(function Identity(props: StepProps) {
  const { form, checked } = props;
  return (
    <>
      <SelectField
        label={t('identity_type')}
        starred
        value={form.identityType}
        onChange={(type) => {
          form.identityType = type;
        }}
        options={identityTypes.map((type) => ({ value: type as string, label: t(type) }))}
        error={checked ? form.problemOf('identityType') : undefined}
      />
      <TextField {...textOf(props, 'identityNumber', 'identity_number')} autoComplete="off" />
      <FileUploadField
        answer={form.documents}
        label={t('identity_pictures')}
        starred
        error={checked ? form.problemOf('documents') : undefined}
      />
    </>
  );
});

const Questions = observer(function Questions({ form, checked }: StepProps) {
  return <AdditionalFieldsView fields={form.more} title="" checked={checked} />;
});

const Password = observer(function Password(props: StepProps) {
  const { form, checked } = props;
  const problem = checked ? form.problemOf('terms') : undefined;
  return (
    <>
      {/* Tells password managers whose password it is. */}
      <input hidden readOnly autoComplete="username" value={form.signIn.phone} />
      <TextField {...textOf(props, 'password', 'password')} type="password" autoComplete="new-password" />
      <TextField
        {...textOf(props, 'confirmation', 'confirm_password')}
        type="password"
        autoComplete="new-password"
      />
      <div>
        <ConditionCheckBox
          checked={form.acceptsTerms}
          onChange={(accepts) => {
            form.acceptsTerms = accepts;
          }}
        />
        {problem && <p className="text-danger text-small">{problem}</p>}
      </div>
    </>
  );
});

interface StepView {
  title: TextKey;
  view: (props: StepProps) => ReactNode;
}

export const stepViews: Record<Step, StepView> = {
  business: { title: 'about_your_business', view: (props) => <Business {...props} /> },
  contact: { title: 'whom_do_we_call', view: (props) => <Contact {...props} /> },
  identity: { title: 'show_who_you_are', view: (props) => <Identity {...props} /> },
  questions: { title: 'a_few_more_questions', view: (props) => <Questions {...props} /> },
  password: { title: 'choose_a_password', view: (props) => <Password {...props} /> },
};

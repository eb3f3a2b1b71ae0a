import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { AuthScreen } from '#/mode/auth-screen';
import { signOutOfSocialMedia } from '#/platform/social-sign-in';
import { AdditionalFieldsView } from '#/shared/fields/additional-fields-view';
import { Fields } from '#/shared/form/fields';
import { FormValidation } from '#/shared/form/form-validation';
import { useRefusals } from '#/shared/form/refusals';
import { useDraft } from '#/shared/form/use-draft';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { Button } from '#/ui/button';
import { Form } from '#/ui/form';
import { showMessage } from '#/ui/messages';
import { PhoneField } from '#/ui/phone-field';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { useAdditionalFields } from './additional-fields';
import { AuthController } from './auth-controller';

interface UpdateProfileProps {
  /** Proved with a code. Without it the customer comes with a Google or Facebook account. */
  phone?: string | undefined;
  email?: string | undefined;
  userName?: string | undefined;
  redirect?: string | undefined;
}

/** Asks a new customer for what the sign-in didn't tell, and makes the account. */
const UpdateProfileScreen = observer(function UpdateProfileScreen({
  phone: provedPhone,
  email: knownEmail,
  userName = '',
  redirect,
}: UpdateProfileProps) {
  const [given = '', ...family] = userName.trim().split(/\s+/);
  const begin = () =>
    new Fields({
      firstName: given,
      lastName: family.join(' '),
      email: knownEmail ?? '',
      phone: '',
      dialCode: usualDialCode(),
    });
  const draft = useDraft(`profile of ${provedPhone ?? knownEmail ?? ''}`, begin);
  const written = draft.form.value;
  const { firstName, lastName, email, phone, dialCode } = written?.values ?? begin().values;
  const [checked, setChecked] = useState(false);
  const more = useAdditionalFields({ onlyNeeded: true });

  const refusals = useRefusals({ email, phone: dialCode + phone });
  const errors = {
    firstName: FormValidation.isValidFirstName(firstName),
    lastName: FormValidation.isValidLastName(lastName),
    email: knownEmail ? undefined : (FormValidation.isValidEmail(email) ?? refusals.of('email')),
    phone: provedPhone ? undefined : (FormValidation.isValidPhone(phone, dialCode) ?? refusals.of('phone')),
  };
  const frame = (name: keyof typeof errors) => ({
    starred: true,
    value: written?.values[name] ?? '',
    onChange: (text: string) => written?.write({ [name]: text }),
    error: checked ? errors[name] : undefined,
  });

  const submit = async () => {
    setChecked(true);
    const isValid = Object.values(errors).every((error) => !error);
    if (isValid && more.problem) showMessage(more.problem);
    if (!isValid || more.problem) return;
    const customer = {
      firstName: firstName.trim(),
      lastName: lastName.trim(),
      email: email.trim(),
      phone: provedPhone ?? mobileNumber(phone, dialCode),
    };
    const auth = find(AuthController);
    await draft.save(async () => {
      const refused = provedPhone
        ? await auth.updateNewUserProfileAndLogin(customer, more.sent, { redirect })
        : await auth.registerWithSocialMedia(customer, more.sent, { redirect });
      refusals.keep(refused);
      return refused === undefined;
    });
  };

  return (
    <AuthScreen
      title={t('complete_your_profile')}
      // Whoever turns back may want another account next time.
      onBack={() => void signOutOfSocialMedia().catch(() => {})}
    >
      <Form send={submit} className="flex flex-col gap-4">
        <p className="text-hint mb-2">{t('complete_your_profile_text')}</p>
        <TextField
          {...frame('firstName')}
          label={t('first_name')}
          autoComplete="given-name"
          autoCapitalize="words"
        />
        <TextField
          {...frame('lastName')}
          label={t('last_name')}
          autoComplete="family-name"
          autoCapitalize="words"
        />
        {!knownEmail && (
          <TextField
            {...frame('email')}
            label={t('email_address')}
            type="email"
            autoComplete="email"
            placeholder={t('enter_email_address')}
          />
        )}
        {!provedPhone && (
          <PhoneField
            {...frame('phone')}
            label={t('phone_number')}
            placeholder={t('please_enter_phone_number')}
            dialCode={dialCode}
            onDialCode={(code) => written?.write({ dialCode: code })}
          />
        )}
        <AdditionalFieldsView fields={more} title={t('additional_info')} checked={checked} />
        <Button type="submit" wide className="mt-2">
          {t('done')}
        </Button>
      </Form>
    </AuthScreen>
  );
});
export default UpdateProfileScreen;

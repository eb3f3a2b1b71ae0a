/*
 * Collects the missing data of a new customer in a form and sends it to AuthController.
 * UpdateProfileScreen derives the starting values from its props and keeps them in a draft; once
 * the draft's form has loaded, ProfileForm shows it and writes changes back. Submitting checks the
 * fields and the additional questions, then takes one of two calls, depending on whether a
 * verified phone was passed in. What that call refuses returns to the form as errors on the e-mail
 * address or phone.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { formOfNewcomer, type PersonForm } from '#/customer/feature/profile/profile-questions';
import { AuthScreen } from '#/mode/auth-screen';
import { signOutOfSocialMedia } from '#/platform/social-sign-in';
import { Loaded } from '#/shared/api/loaded';
import { useReopenAfterRestart } from '#/shared/auth/use-way-back';
import { AdditionalFieldsView } from '#/shared/fields/additional-fields-view';
import type { Draft } from '#/shared/form/draft';
import { EarlierText } from '#/shared/form/earlier-text';
import { FormValidation } from '#/shared/form/form-validation';
import { useRefusals } from '#/shared/form/refusals';
import { useDraft } from '#/shared/form/use-draft';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { AuthController } from './auth-controller';

interface UpdateProfileProps {
  /** Phone number verified with a code; missing after a sign-in with Google or Facebook. */
  phone?: string | undefined;
  /**
   * If this is given, the form neither shows nor checks the e-mail field, but still sends the
   * value from the draft.
   */
  email?: string | undefined;
  userName?: string | undefined;
  redirect?: string | undefined;
}

/**
 * Page that asks a new customer for the data that is still missing after the sign-in, and creates the
 * account.
 */
export default observer(function UpdateProfileScreen(props: UpdateProfileProps) {
  const { phone, email = '', userName = '' } = props;
  // Splits at the first gap: "Ana Maria Silva" gives the first name "Ana" and, joined again below,
  // the last name "Maria Silva". An empty name gives two empty strings.
  const [firstName = '', ...family] = userName.trim().split(/\s+/);
  // The phone starts empty even when a verified one exists, because that one goes from the props
  // straight into the submitted data.
  const begin = () => ({
    firstName,
    lastName: family.join(' '),
    email,
    phone: '',
    dialCode: usualDialCode(),
  });
  // The key contains the verified phone or else the e-mail address, so that what one person typed
  // isn't offered to another.
  const draft = useDraft(`profile of ${phone ?? email}`, () => formOfNewcomer(begin, { onlyNeeded: true }));
  useReopenAfterRestart();
  return (
    <AuthScreen
      title={t('complete_your_profile')}
      // Sign out of Google or Facebook, so that the customer can choose another account there.
      onBack={() => void signOutOfSocialMedia().catch(() => {})}
    >
      <Loaded load={draft.form}>
        {(written) => <ProfileForm {...props} draft={draft} written={written} />}
      </Loaded>
    </AuthScreen>
  );
});

type Newcomer = PersonForm<Record<'firstName' | 'lastName' | 'email' | 'phone' | 'dialCode', string>>;

interface ProfileFormProps extends UpdateProfileProps {
  draft: Draft<Newcomer>;
  written: Newcomer;
}

const ProfileForm = observer(function ProfileForm({
  phone: provedPhone,
  email: knownEmail,
  redirect,
  draft,
  written,
}: ProfileFormProps) {
  const { values, questions } = written;
  const { firstName, lastName, email, phone, dialCode } = values;
  // Becomes true at the first attempt to submit. Errors are computed on each render before that
  // too, but stay hidden so that an untouched form isn't full of them.
  const [checked, setChecked] = useState(false);

  // Customers with a verified phone may leave out the e-mail address.
  const leavesOutEmail = Boolean(provedPhone) && !email.trim();
  // Dial code and number form one value here, so a change to either part makes it a different
  // phone number.
  const refusals = useRefusals({ email, phone: dialCode + phone });
  // Despite their names, the isValid functions return the error, or nothing if the value passes. A
  // refusal from the server therefore only counts once the format is right. Fields that the form
  // hides get undefined, since the customer couldn't correct them.
  const errors = {
    firstName: FormValidation.isValidFirstName(firstName),
    lastName: FormValidation.isValidLastName(lastName),
    email:
      knownEmail || leavesOutEmail ? undefined : (FormValidation.isValidEmail(email) ?? refusals.of('email')),
    phone: provedPhone ? undefined : (FormValidation.isValidPhone(phone, dialCode) ?? refusals.of('phone')),
  };
  // Props written after the spread of this result win over it, which is how the e-mail field
  // replaces `starred` when it is optional.
  const frame = (name: keyof typeof errors, label: TextKey) => ({
    label: t(label),
    starred: true,
    ...written.field(name),
    error: checked ? errors[name] : undefined,
  });

  const submit = async () => {
    setChecked(true);
    // Uses the errors of the current render. They don't depend on `checked`, so it doesn't matter
    // that its new value arrives only with the next render.
    const isValid = Object.values(errors).every((error) => !error);
    // A problem with the additional questions is announced only once the fields above are right,
    // but it stops the submission in either case.
    if (isValid && questions.problem) showMessage(questions.problem);
    if (!isValid || questions.problem) return;
    // An e-mail address that was left out is sent as an empty string.
    const customer = {
      firstName: firstName.trim(),
      lastName: lastName.trim(),
      email: email.trim(),
      phone: provedPhone ?? mobileNumber(phone, dialCode),
    };
    const auth = find(AuthController);
    const way = { redirect, draft };
    // Both calls return their refusals, which reach `errors` through refusals.of.
    refusals.keep(
      await (provedPhone
        ? auth.updateNewUserProfileAndLogin(customer, questions.sent, way)
        : auth.registerWithSocialMedia(customer, questions.sent, way)),
    );
  };

  return (
    <Form send={submit} className="flex flex-col gap-4">
      <EarlierText draft={draft} onForget={() => setChecked(false)} />
      <p className="text-hint mb-2">{t('complete_your_profile_text')}</p>
      <TextField {...frame('firstName', 'first_name')} autoComplete="given-name" autoCapitalize="words" />
      <TextField {...frame('lastName', 'last_name')} autoComplete="family-name" autoCapitalize="words" />
      {!knownEmail && (
        <TextField
          {...frame('email', 'email_address')}
          starred={!provedPhone}
          type="email"
          autoComplete="email"
          placeholder={t('enter_email_address')}
        />
      )}
      {!provedPhone && (
        <PhoneField
          {...frame('phone', 'phone_number')}
          placeholder={t('please_enter_phone_number')}
          dialCode={dialCode}
          onDialCode={(code) => written.write({ dialCode: code })}
        />
      )}
      <AdditionalFieldsView fields={questions} title={t('additional_info')} checked={checked} />
      <Button type="submit" wide className="mt-2">
        {t('done')}
      </Button>
    </Form>
  );
});

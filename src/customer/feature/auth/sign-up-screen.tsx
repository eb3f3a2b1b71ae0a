/*
 * Collects a new customer's details, checks them and hands them to the controller for
 * registration. The screen loads a draft that holds the form's texts and the extra questions, and
 * the form writes each edit back to it, except for the passwords. Errors are worked out on each
 * render but shown only after the customer tries to accept the terms or to send. Refusals from a
 * registration come back into the same errors, beside the field concerned.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { signInPage } from '#/customer/feature/auth/redirect';
import { formOfNewcomer, type PersonForm } from '#/customer/feature/profile/profile-questions';
import { AuthScreen } from '#/mode/auth-screen';
import { modeController } from '#/mode/mode-controller';
import { Loaded } from '#/shared/api/loaded';
import { ConditionCheckBox } from '#/shared/auth/condition-check-box';
import { OtherWay } from '#/shared/auth/other-way';
import { useReopenAfterRestart } from '#/shared/auth/use-way-back';
import { Welcome } from '#/shared/auth/welcome';
import { AdditionalFieldsView } from '#/shared/fields/additional-fields-view';
import type { Draft } from '#/shared/form/draft';
import { EarlierText } from '#/shared/form/earlier-text';
import { FormValidation } from '#/shared/form/form-validation';
import { useRefusals } from '#/shared/form/refusals';
import { useDraft } from '#/shared/form/use-draft';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/fields/focus-first-error';
import { Form } from '#/ui/fields/form';
import { PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { AuthController } from './auth-controller';
import { Or } from './or';
import { offeredMedia, SocialLoginWidget } from './social-login-widget';

interface SignUpProps {
  redirect?: string | undefined;
  referralCode?: string | undefined;
}

/**
 * Starting values for a form without earlier text. An invitation code is taken over only while the
 * configuration has referral earnings switched on; otherwise the field starts empty.
 */
const begin = (invitation = '') => ({
  firstName: '',
  lastName: '',
  email: '',
  phone: '',
  dialCode: usualDialCode(),
  referralCode: configuration().referralEarningStatus ? invitation : '',
});
type Newcomer = PersonForm<ReturnType<typeof begin>>;

const SignUpScreen = observer(function SignUpScreen({ redirect, referralCode }: SignUpProps) {
  // The starting values are passed as functions, so they are read when the form is made and not on
  // each render.
  const draft = useDraft('sign-up', () => formOfNewcomer(() => begin(referralCode)));
  useReopenAfterRestart();
  return (
    <AuthScreen name={t('sign_up')} width={720}>
      <Welcome
        title={t('join_morvane')}
        subtitle={t(modeController.intent.forProvider ? 'join_to_earn' : 'join_morvane_description')}
      />
      <Loaded load={draft.form}>
        {(written) => <SignUpForm draft={draft} written={written} redirect={redirect} />}
      </Loaded>
      <div className="mx-auto w-full max-w-[440px]">
        {offeredMedia().length > 0 && (
          <>
            <Or />
            <SocialLoginWidget redirect={redirect} />
          </>
        )}
        <div className="mt-6">
          <OtherWay
            question={t('already_have_an_account')}
            label={t('sign_in_here')}
            address={signInPage(redirect)}
          />
        </div>
      </div>
    </AuthScreen>
  );
});
export default SignUpScreen;

/**
 * `written` is the loaded content of `draft`. The form edits the first, and needs the second to
 * show earlier text and to pass on to the controller.
 */
interface SignUpFormProps extends Pick<SignUpProps, 'redirect'> {
  draft: Draft<Newcomer>;
  written: Newcomer;
}

const SignUpForm = observer(function SignUpForm({ draft, written, redirect }: SignUpFormProps) {
  const form = useRef<HTMLFormElement>(null);
  const { questions } = written;
  // The dial code belongs to the phone field and has no field of its own, so it is taken out
  // before the texts become the form's values.
  const { dialCode, ...texts } = written.values;
  // Passwords live only in this component and are never written to the draft, so they must be
  // typed again after the form has been closed.
  const [passwords, setPasswords] = useState({ password: '', confirmPassword: '' });
  const values = { ...texts, ...passwords };
  const [checked, setChecked] = useState(false);
  const [acceptTerms, setAcceptTerms] = useState(false);

  // The phone is given with its dial code, so the same digits under another code count as a
  // different value.
  const refusals = useRefusals({ email: values.email, phone: dialCode + values.phone });
  // The form's own check comes first, and a refusal shows only if that check finds nothing. The
  // referral code has no entry, so it can never block the form.
  const errors: Partial<Record<keyof typeof values, string | undefined>> = {
    firstName: FormValidation.isValidFirstName(values.firstName),
    lastName: FormValidation.isValidLastName(values.lastName),
    email: FormValidation.isValidEmail(values.email) ?? refusals.of('email'),
    phone: FormValidation.isValidPhone(values.phone, dialCode) ?? refusals.of('phone'),
    password: FormValidation.isValidPassword(values.password),
    confirmPassword: FormValidation.isValidConfirmPassword(values.password, values.confirmPassword),
  };
  // A refusal counts as an error too, so the form cannot be sent while one applies.
  const isValid = Object.values(errors).every((error) => !error);
  // Gives a field its shared props by name. The name must be a key of `values`, because it selects
  // the value, the error and the place where edits are stored.
  const field = (name: keyof typeof values, label: TextKey) => ({
    label: t(label),
    starred: name !== 'referralCode',
    value: values[name],
    // `name in passwords` sends edits of the two passwords to component state and the others to
    // the draft. The update builds on `current`, so when a password manager fills both fields at
    // once, the second edit does not undo the first.
    onChange: (value: string) =>
      name in passwords
        ? setPasswords((current) => ({ ...current, [name]: value }))
        : written.write({ [name]: value }),
    error: checked ? errors[name] : undefined,
  });

  /** Accepts the terms only if the form is valid; otherwise shows all errors and focuses the first. */
  const agree = (agrees: boolean) => {
    // With an error in the form, a tick leaves the box empty. A later edit that breaks the form
    // does not clear the box, which is why the button and `submit` test `isValid` as well.
    setAcceptTerms(agrees && isValid);
    if (!agrees) return;
    setChecked(true);
    if (!isValid) focusFirstError(form.current);
  };

  // Checks run from the form's own fields to the extra questions, and the first failure stops the
  // sending. All of them come before the request, so a faulty form never reaches the controller.
  const submit = async () => {
    setChecked(true);
    if (!isValid || !acceptTerms) return;
    // Extra questions are not part of `isValid`, so the button can be enabled while one still has
    // a problem. The message tells the customer why nothing was sent.
    if (questions.problem) {
      showMessage(questions.problem);
      return;
    }
    // Trims all values, both passwords included, so " Ann " is sent as "Ann". This works because
    // each value is a string; one of another type would need its own handling.
    const trimmed = Object.fromEntries(Object.entries(values).map(([name, value]) => [name, value.trim()]));
    const phone = mobileNumber(values.phone, dialCode);
    // `phone` must come after the spread to replace the typed number with the result of
    // `mobileNumber`. The body has no separate dial code.
    const body = { ...trimmed, phone };
    // The result of the registration is kept as refusals, which `errors` reads on the next render.
    // The controller also gets the draft and `redirect`, since this form does nothing more after
    // the request.
    refusals.keep(await find(AuthController).registration(body, questions.sent, { redirect, draft }));
  };

  return (
    <Form form={form} send={submit} className="flex flex-col gap-6">
      <EarlierText draft={draft} onForget={() => setChecked(false)} />
      <section>
        <h2 className="text-extra-large mb-4 font-bold">{t('basic_info')}</h2>
        <div className="tablet:grid-cols-2 grid items-start gap-x-5 gap-y-4">
          <TextField {...field('firstName', 'first_name')} autoComplete="given-name" autoCapitalize="words" />
          <TextField {...field('lastName', 'last_name')} autoComplete="family-name" autoCapitalize="words" />
          <TextField {...field('email', 'email_address')} type="email" autoComplete="email" />
          <PhoneField
            {...field('phone', 'phone_number')}
            dialCode={dialCode}
            onDialCode={(code) => written.write({ dialCode: code })}
            placeholder={t('enter_phone_number')}
          />
          <TextField {...field('password', 'password')} type="password" autoComplete="new-password" />
          <TextField
            {...field('confirmPassword', 'confirm_password')}
            type="password"
            autoComplete="new-password"
          />
          <TextField
            {...field('referralCode', 'referral_code')}
            placeholder={t('optional')}
            autoComplete="off"
            autoCapitalize="characters"
          />
        </div>
      </section>
      <AdditionalFieldsView fields={questions} title={t('additional_info')} checked={checked} />
      <div className="mx-auto flex w-full max-w-[440px] flex-col gap-3">
        <ConditionCheckBox checked={acceptTerms} onChange={agree} />
        <Button type="submit" wide disabled={!acceptTerms || !isValid}>
          {t('sign_up')}
        </Button>
      </div>
    </Form>
  );
});

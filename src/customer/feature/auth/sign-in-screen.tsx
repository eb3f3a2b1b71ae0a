/*
 * Builds the sign-in page from the configuration and runs the sign-in by password or one-time
 * code. The outer component decides which methods to show; the form keeps what is typed and checks
 * it on each render. A password goes straight to the controller, while a code is first sent and
 * then entered on another page. `redirect` travels along on both paths, and also to registration,
 * the forgotten password and the social buttons.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { codePage } from '#/customer/feature/auth/redirect';
import { pages } from '#/customer/pages';
import { AuthScreen } from '#/mode/auth-screen';
import { sendCode } from '#/shared/auth/one-time-codes';
import { openForgotPassword } from '#/shared/auth/open-forgot-password';
import { OtherWay } from '#/shared/auth/other-way';
import { rememberedSignIn } from '#/shared/auth/remembered-sign-in';
import { useIdentity } from '#/shared/auth/use-identity';
import { usePassword } from '#/shared/auth/use-password';
import { Welcome } from '#/shared/auth/welcome';
import { FormValidation } from '#/shared/form/form-validation';
import { usualDialCode } from '#/shared/phone/dial-code';
import { readIdentity } from '#/shared/phone/phone';
import { Button } from '#/ui/button';
import { CheckBox } from '#/ui/fields/check-box';
import { Form } from '#/ui/fields/form';
import { IdentityField, looksLikePhone, PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { AuthController } from './auth-controller';
import { Or } from './or';
import { offeredMedia, SocialLoginWidget } from './social-login-widget';

interface SignInProps {
  redirect?: string | undefined;
  /**
   * Path of a page; for '/sign-up' and '/splash' the screen gets `back` as false.
   */
  page?: string | undefined;
}

/** Sign-in page with the methods that Morvane has enabled: password, one-time code, Google, Facebook. */
const SignInScreen = observer(function SignInScreen({ redirect, page = '' }: SignInProps) {
  // While the configuration has no login options, the password counts as enabled and the code as
  // disabled.
  const { manualLogin: wanted = true, otpLogin } = configuration().loginSetup?.loginOption ?? {};
  const hasMedia = offeredMedia().length > 0;
  // If this device supports no other sign-in, offer the password even if the configuration disables it.
  const manualLogin = wanted || !(otpLogin || hasMedia);
  return (
    <AuthScreen name={t('sign_in')} back={!['/sign-up', '/splash'].includes(page)}>
      <Welcome title={t('welcome_to', { name: 'Morvane' })} subtitle={t('sign_in_to_continue')} />
      {(manualLogin || otpLogin) && (
        <SignInForm redirect={redirect} manualLogin={manualLogin} otpLogin={Boolean(otpLogin)} />
      )}
      {hasMedia && (
        <>
          {(manualLogin || otpLogin) && <Or />}
          <SocialLoginWidget redirect={redirect} />
        </>
      )}
      {manualLogin && (
        <div className="mt-6">
          <OtherWay
            question={t('do_not_have_an_account')}
            label={t('sign_up_here')}
            address={pages.signUp({ redirect })}
          />
        </div>
      )}
    </AuthScreen>
  );
});
export default SignInScreen;

interface FormProps {
  /**
   * At least one of `manualLogin` and `otpLogin` is true, since the form is not rendered
   * otherwise.
   */
  redirect: string | undefined;
  manualLogin: boolean;
  otpLogin: boolean;
}

const SignInForm = observer(function SignInForm({ redirect, manualLogin, otpLogin }: FormProps) {
  const [wantsCode, setWantsCode] = useState(false);
  // The typed text and the dial code are kept apart; `readIdentity` combines them on each render
  // and gives nothing usable while the text is incomplete.
  const { text, dialCode, fill: fillIdentity, field: identityField } = useIdentity(usualDialCode());
  const identity = readIdentity(text, dialCode);
  const { password, fill: fillPassword, field: passwordField } = usePassword(identity);
  const [remember, setRemember] = useState(false);
  const [checked, setChecked] = useState(false);
  // Without password sign-in the form is in code mode from the start, whatever `wantsCode` says.
  // With both methods, the button at the end of the form switches between them.
  const byCode = !manualLogin || wantsCode;

  // Fills in the remembered sign-in once, after the first render, because reading it is
  // asynchronous. The empty dependency list keeps later renders from starting another read.
  useEffect(() => {
    const fill = async () => {
      const known = await rememberedSignIn('customer').read();
      fillIdentity(known.number);
      fillPassword(known);
    };
    void fill();
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  // Tell the controller whether "Remember me" is ticked, because some sign-ins continue on other pages.
  useEffect(() => {
    // On each change the cleanup sets `undefined` just before the new value is stored. After the
    // form is gone `undefined` remains, which is distinct from false, the value for a box that is
    // not ticked.
    const auth = find(AuthController);
    auth.rememberMe = remember;
    return () => {
      auth.rememberMe = undefined;
    };
  }, [remember]);

  // Code mode accepts only a phone number, so an email that is fine for a password sign-in is an
  // error here. In password mode the message depends on the text: a faulty number asks for a valid
  // phone number, while an empty field or a faulty email asks for either one.
  const errors = {
    identity: byCode
      ? FormValidation.isValidPhone(text, dialCode)
      : identity
        ? undefined
        : t(text.trim() && looksLikePhone(text) ? 'enter_valid_phone_number' : 'enter_email_or_phone'),
    password: byCode ? undefined : FormValidation.isValidPassword(password),
  };

  // Turning on `checked` first makes the errors visible even when the sign-in stops here.
  // `identity` is tested as well as its error, because in code mode the error comes from a
  // separate phone check. If no code was sent, the page stays open. The password is trimmed, as it
  // is on registration.
  const signIn = async () => {
    setChecked(true);
    if (!identity || errors.identity || errors.password) return;
    if (byCode) {
      const sent = await sendCode('otp-login', identity);
      if (sent) navigator.to(codePage(sent, { redirect }));
    } else await find(AuthController).login({ identity, password: password.trim() }, { redirect });
  };

  // Hides the errors of the former method, and clears an email because the phone field cannot use
  // it. A phone number suits both methods and stays.
  const changeWay = () => {
    setWantsCode(!wantsCode);
    setChecked(false);
    if (!looksLikePhone(text)) identityField.onChange('');
  };

  // `error` comes after the spread so that it wins over any value from `identityField`; it stays
  // empty until the first attempt to sign in.
  const frame = {
    starred: true,
    ...identityField,
    error: checked ? errors.identity : undefined,
  };
  return (
    <Form send={signIn} className="flex flex-col gap-4">
      {byCode ? (
        <PhoneField {...frame} label={t('phone_number')} placeholder={t('please_enter_phone_number')} />
      ) : (
        <>
          <IdentityField {...frame} label={t('email_phone')} placeholder={t('enter_email_or_phone')} />
          <TextField
            type="password"
            label={t('password')}
            starred
            autoComplete="current-password"
            {...passwordField}
            error={checked ? errors.password : undefined}
          />
        </>
      )}
      <div className="flex flex-wrap items-center justify-between gap-x-4">
        <CheckBox checked={remember} onChange={setRemember}>
          {t('remember_me')}
        </CheckBox>
        {!byCode && (
          <Button
            look="plain"
            className="-mx-2"
            onClick={() => openForgotPassword(pages.sendOtp({ redirect }))}
          >
            {t('forgot_password')}
          </Button>
        )}
      </div>
      <Button type="submit" wide>
        {t(byCode ? 'get_otp' : 'sign_in')}
      </Button>
      {manualLogin && otpLogin && (
        <Button look="plain" onClick={changeWay}>
          {t(wantsCode ? 'sign_in_with_password' : 'sign_in_or_join_with_code')}
        </Button>
      )}
    </Form>
  );
});

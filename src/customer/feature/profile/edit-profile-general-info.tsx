import { BadgeCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type FormEvent, useMemo, useRef, useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { codePage } from '#/customer/feature/auth/redirect';
import { sendCode } from '#/shared/auth/one-time-codes';
import { AdditionalFieldsView } from '#/shared/fields/additional-fields-view';
import { PortraitField } from '#/shared/files/portrait-field';
import { FormValidation } from '#/shared/form/form-validation';
import { useRefusals } from '#/shared/form/refusals';
import { mobileNumber, usualDialCode } from '#/shared/phone/dial-code';
import { type Identity, readPhone } from '#/shared/phone/phone';
import { behindLoader } from '#/ui/behind-loader';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { PhoneField } from '#/ui/phone-field';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { questionsTo } from './profile-questions';
import { UserController } from './user-controller';
import type { UserInfoModel } from './user-info-model';

interface GeneralInfoProps {
  user: UserInfoModel;
  onSaved: (fresh: UserInfoModel) => void;
}

/** Picture, name, contacts, and the business's own questions. */
export const EditProfileGeneralInfo = observer(function EditProfileGeneralInfo({
  user,
  onSaved,
}: GeneralInfoProps) {
  const users = find(UserController);
  const form = useRef<HTMLFormElement>(null);
  const stored = readPhone(user.phone ?? '', usualDialCode());
  const [firstName, setFirstName] = useState(user.firstName ?? '');
  const [lastName, setLastName] = useState(user.lastName ?? '');
  const [email, setEmail] = useState(user.email ?? '');
  const [phone, setPhone] = useState(stored.isMobile ? stored.national : (user.phone ?? ''));
  const [dialCode, setDialCode] = useState(stored.isMobile ? stored.dialCode : usualDialCode());
  const [picture, setPicture] = useState<File>();
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const questions = useMemo(() => questionsTo(user), [user]);
  const refusals = useRefusals({ email, phone: dialCode + phone });

  // A contact can be proved while the form is open.
  const proved = users.userInfoModel ?? user;
  // One that was proved to be the customer's stays as it is, however it is written.
  const hasFixedPhone = Boolean(proved.isPhoneVerified) && proved.phone === user.phone;
  const wholePhone = hasFixedPhone ? (user.phone ?? '') : mobileNumber(phone, dialCode);
  const errors = {
    firstName: FormValidation.isValidFirstName(firstName),
    lastName: FormValidation.isValidLastName(lastName),
    email: FormValidation.isValidEmail(email) ?? refusals.of('email'),
    phone: hasFixedPhone ? undefined : (FormValidation.isValidPhone(phone, dialCode) ?? refusals.of('phone')),
  };
  const frame = (name: keyof typeof errors) => ({ starred: true, error: checked ? errors[name] : undefined });
  const { emailVerification, phoneVerification } = configuration();

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (busy) return;
    const isValid = Object.values(errors).every((error) => !error);
    if (isValid && questions.problem) showMessage(questions.problem);
    if (!isValid || questions.problem) return focusFirstError(form.current);
    setBusy(true);
    const {
      isSaved,
      fresh,
      refusals: refused,
    } = await users.updateUserProfile({
      firstName: firstName.trim(),
      lastName: lastName.trim(),
      email: email.trim(),
      phone: wholePhone,
      picture,
      answers: questions.sent,
    });
    setBusy(false);
    if (fresh) return onSaved(fresh);
    // Saved, but nothing newer has come than what stands here.
    if (isSaved) return undefined;
    refusals.keep(refused);
    focusFirstError(form.current);
  };

  return (
    <form ref={form} noValidate onSubmit={(event) => void submit(event)} className="flex flex-col gap-4">
      <PortraitField stored={user.profileImageFullPath} picked={picture} onPick={setPicture} />
      <TextField
        {...frame('firstName')}
        label={t('first_name')}
        autoComplete="given-name"
        autoCapitalize="words"
        value={firstName}
        onChange={setFirstName}
      />
      <TextField
        {...frame('lastName')}
        label={t('last_name')}
        autoComplete="family-name"
        autoCapitalize="words"
        value={lastName}
        onChange={setLastName}
      />
      <TextField
        {...frame('email')}
        label={t('email_address')}
        type="email"
        autoComplete="email"
        value={email}
        onChange={setEmail}
        after={
          <Proof
            isProved={Boolean(proved.isEmailVerified) && email.trim() === proved.email}
            // Only what is saved can be proved.
            offers={emailVerification && email.trim() === user.email}
            identity={{ kind: 'email', value: email.trim() }}
          />
        }
      />
      <div>
        <PhoneField
          {...frame('phone')}
          label={t('phone_number')}
          disabled={hasFixedPhone}
          dialCode={dialCode}
          onDialCode={setDialCode}
          value={phone}
          onChange={setPhone}
        />
        <div className="mt-1 flex justify-end">
          <Proof
            isProved={hasFixedPhone}
            offers={phoneVerification && Boolean(wholePhone) && wholePhone === stored.international}
            identity={{ kind: 'phone', value: wholePhone }}
          />
        </div>
      </div>
      <AdditionalFieldsView fields={questions} title={t('additional_info')} checked={checked} />
      <Button type="submit" wide busy={busy} className="mt-2">
        {t('update_information')}
      </Button>
    </form>
  );
});

interface ProofProps {
  isProved: boolean;
  offers: boolean | undefined;
  identity: Identity;
}

/** Says that a contact is the customer's, or offers to prove it. */
const Proof = observer(function Proof({ isProved, offers, identity }: ProofProps) {
  const prove = async () => {
    const sent = await behindLoader(sendCode('profile', identity));
    if (sent) navigator.to(codePage(sent));
  };
  if (isProved)
    return (
      <span className="text-brand text-small flex items-center gap-1">
        <BadgeCheck size={16} aria-hidden /> {t('verified')}
      </span>
    );
  if (!offers) return null;
  return (
    <button type="button" className="link min-h-11 px-1 whitespace-nowrap" onClick={() => void prove()}>
      {t('verify')}
    </button>
  );
});

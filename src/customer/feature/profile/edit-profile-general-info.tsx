/*
 * Edits the customer's name, contact details, picture and additional answers. The profile is
 * fetched first and becomes a `ProfileForm` inside a draft; the fields then write to that form,
 * and submitting sends its `sent` values. Two copies of the profile are in play: the form keeps
 * the one it was opened with, while `UserController` holds the newest, which may change when a
 * code is confirmed. Comparing the two with the typed values decides whether a phone number or
 * e-mail address shows as verified, can be verified, or neither.
 */
import { BadgeCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { codePage } from '#/customer/feature/auth/redirect';
import { ReadFailure } from '#/shared/api/ask';
import { Loaded } from '#/shared/api/loaded';
import { sendCode } from '#/shared/auth/one-time-codes';
import { AdditionalFieldsView } from '#/shared/fields/additional-fields-view';
import { PortraitField } from '#/shared/files/portrait-field';
import type { Draft } from '#/shared/form/draft';
import { EarlierText } from '#/shared/form/earlier-text';
import { useRefusals } from '#/shared/form/refusals';
import { useDraft } from '#/shared/form/use-draft';
import type { Identity } from '#/shared/phone/phone';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { PhoneField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { behindLoader } from '#/ui/panels/behind-loader';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { ProfileForm } from './profile-form';
import { askForUser, UserController } from './user-controller';

/** Form that loads the profile first, because saving clears all missing fields. */
export const EditProfileGeneralInfo = observer(function EditProfileGeneralInfo() {
  const users = find(UserController);
  const begin = async () => {
    const user = await askForUser();
    // The failure is returned, not thrown, so it reaches `useDraft` as the outcome of `begin` and
    // no form is built from it.
    if (user instanceof ReadFailure) return user;
    // The fields below read the verified flags from the controller, so it has to hold this profile
    // too, not an older one.
    users.setUserInfoModelData(user);
    return new ProfileForm(user);
  };
  const draft = useDraft('profile', begin, { edits: true });
  return <Loaded load={draft.form}>{(form) => <ProfileFields draft={draft} form={form} />}</Loaded>;
});

const ProfileFields = observer(function ProfileFields({
  draft,
  form,
}: {
  draft: Draft<ProfileForm>;
  form: ProfileForm;
}) {
  const users = find(UserController);
  const { user, values, questions, problems, hasFixedPhone, wholePhone } = form;
  // Keeps errors hidden until the first attempt to submit. Forgetting the earlier text sets it
  // back to false, so the fresh form doesn't open full of errors.
  const [checked, setChecked] = useState(false);
  // Holds what the server refused on the last save: `submit` passes `refusals.keep` to the
  // request, and `frame` shows the refusal of a field when its own check finds no problem.
  const refusals = useRefusals({ email: values.email, phone: values.dialCode + values.phone });
  // Use the newest profile: the phone number or e-mail address may be verified while the form is open.
  const proved = users.userInfoModel ?? user;
  // True if the number was already verified when the form was opened, or has been since and still
  // equals the typed one. If A gets verified while the field says B, this is false and the field
  // stays editable; once true, the field is locked.
  const isPhoneProved = hasFixedPhone || (Boolean(proved.isPhoneVerified) && proved.phone === wholePhone);
  const { emailVerification, phoneVerification } = configuration();
  // Builds the props that the text and phone fields share. A prop written after the spread wins,
  // which is how the e-mail field replaces `starred` with its own condition.
  const frame = (name: keyof typeof problems, label: TextKey) => ({
    label: t(label),
    starred: true,
    ...form.field(name),
    error: checked ? (problems[name] ?? refusals.of(name)) : undefined,
  });

  // Errors are switched on first, so they appear even when nothing is sent. A problem in the
  // additional questions is announced only once the main fields are valid, but either kind stops
  // the save.
  const submit = async () => {
    setChecked(true);
    const isValid = Object.values(problems).every((problem) => !problem);
    if (isValid && questions.problem) showMessage(questions.problem);
    if (!isValid || questions.problem) return;
    // The draft hands over the form to send, and gets a second callback that reloads it.
    await draft.save(
      ({ sent }) => users.updateUserProfile(sent, refusals.keep),
      () => draft.reload(),
    );
  };

  return (
    <Form send={submit} className="flex flex-col gap-4">
      <EarlierText draft={draft} onForget={() => setChecked(false)} />
      <PortraitField
        stored={user.profileImageFullPath}
        picked={values.picture}
        onPick={(picture) => form.write({ picture })}
      />
      <TextField {...frame('firstName', 'first_name')} autoComplete="given-name" autoCapitalize="words" />
      <TextField {...frame('lastName', 'last_name')} autoComplete="family-name" autoCapitalize="words" />
      <TextField
        {...frame('email', 'email_address')}
        starred={form.needsEmail}
        type="email"
        autoComplete="email"
        after={
          <Proof
            isProved={Boolean(proved.isEmailVerified) && values.email.trim() === proved.email}
            // Offer to verify the e-mail address only once it is saved.
            offers={emailVerification && form.needsEmail && values.email.trim() === user.email}
            identity={{ kind: 'email', value: values.email.trim() }}
          />
        }
      />
      <div>
        <PhoneField
          {...frame('phone', 'phone_number')}
          disabled={isPhoneProved}
          hint={isPhoneProved ? t('proved_phone_stays') : undefined}
          dialCode={values.dialCode}
          onDialCode={(dialCode) => form.write({ dialCode })}
        />
        <div className="mt-1 flex justify-end">
          <Proof
            isProved={isPhoneProved}
            // Offer to verify the phone number only once it is saved.
            offers={phoneVerification && Boolean(wholePhone) && wholePhone === form.storedPhone}
            identity={{ kind: 'phone', value: wholePhone }}
          />
        </div>
      </div>
      <AdditionalFieldsView fields={questions} title={t('additional_info')} checked={checked} />
      <Button type="submit" wide className="desktop:ms-auto desktop:w-60 mt-2">
        {t('update_information')}
      </Button>
    </Form>
  );
});

interface ProofProps {
  isProved: boolean;
  /**
   * Undefined counts as no, since the configuration may lack the setting.
   */
  offers: boolean | undefined;
  identity: Identity;
}

/** Shows that a phone number or e-mail address is verified, or else a button to verify it. */
const Proof = observer(function Proof({ isProved, offers, identity }: ProofProps) {
  // Moves on to the code page only if a code was really sent; otherwise the customer stays on the
  // form.
  const prove = async () => {
    const sent = await behindLoader(sendCode('profile', identity));
    if (sent) navigator.to(codePage(sent));
  };
  // Being verified comes first, so the button can't appear next to the badge even if `offers` is
  // true.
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

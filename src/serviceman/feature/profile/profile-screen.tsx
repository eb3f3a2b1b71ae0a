import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useRef, useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { PortraitField } from '#/shared/files/portrait-field';
import { ChangePasswordForm } from '#/shared/form/change-password-form';
import { FormValidation } from '#/shared/form/form-validation';
import { phoneText } from '#/shared/phone/phone-text';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { find } from '#/ui/registry';
import { Row, Rows } from '#/ui/rows';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs';
import { TextField } from '#/ui/text-field';
import { digits, t } from '#/ui/texts';

import { type ProfileContent, SmUserController } from './sm-user-controller';

const tabs = ['general_info', 'account_information'] as const;

/** The serviceman's own profile, and a new password. */
export default observer(function ProfileScreen() {
  const users = find(SmUserController);
  const [tab, setTab] = useState<(typeof tabs)[number]>('general_info');
  useEffect(() => void users.getUserInfo(), [users]);
  return (
    <Screen title={t('profile')} width={720}>
      <Tabs
        wide
        label={t('profile')}
        tabs={tabs.map((value) => ({ value, label: t(value) }))}
        value={tab}
        onChange={setTab}
        className="-mt-2 mb-6"
      />
      <div hidden={tab !== 'general_info'}>
        <Loaded load={users.profile}>{(profile) => <GeneralInfo profile={profile} />}</Loaded>
      </div>
      <div hidden={tab !== 'account_information'}>
        <ChangePasswordForm save={(password) => users.changePassword(password)} />
      </div>
    </Screen>
  );
});

const GeneralInfo = observer(function GeneralInfo({ profile }: { profile: ProfileContent }) {
  const users = find(SmUserController);
  const form = useRef<HTMLFormElement>(null);
  const { user = {}, provider, bookingsCount = 0, completedBookingsCount = 0 } = profile;
  // Begins with the profile as it was: a fresh one leaves alone what is being typed.
  const [firstName, setFirstName] = useState(user.firstName ?? '');
  const [lastName, setLastName] = useState(user.lastName ?? '');
  const [email, setEmail] = useState(user.email ?? '');
  const [picture, setPicture] = useState<File>();
  const [checked, setChecked] = useState(false);
  const errors = {
    firstName: FormValidation.isValidFirstName(firstName),
    lastName: FormValidation.isValidLastName(lastName),
    email: FormValidation.isValidEmail(email),
  };
  const frame = (name: keyof typeof errors) => ({ starred: true, error: checked ? errors[name] : undefined });
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (Object.values(errors).some(Boolean)) return focusFirstError(form.current);
    const change = { firstName: firstName.trim(), lastName: lastName.trim(), email: email.trim(), picture };
    if (await users.updateProfile(change)) setPicture(undefined);
  };
  return (
    <form ref={form} noValidate onSubmit={(event) => void submit(event)} className="flex flex-col gap-4">
      <PortraitField stored={user.profileImageFullPath} picked={picture} onPick={setPicture} />
      <Rows>
        <Row title={t('phone_number')} value={phoneText(user.phone ?? '')} />
        <Row title={t('works_for')} value={provider?.companyName} />
        <Row title={t('jobs_done')} value={`${digits(completedBookingsCount)} / ${digits(bookingsCount)}`} />
      </Rows>
      <TextField {...frame('firstName')} label={t('first_name')} value={firstName} onChange={setFirstName} />
      <TextField {...frame('lastName')} label={t('last_name')} value={lastName} onChange={setLastName} />
      <TextField
        {...frame('email')}
        type="email"
        label={t('email_address')}
        value={email}
        onChange={setEmail}
      />
      <Button type="submit" wide busy={users.isLoading}>
        {t('update_information')}
      </Button>
    </form>
  );
});

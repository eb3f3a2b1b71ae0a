import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useRef, useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { PortraitField } from '#/shared/files/portrait-field';
import { ChangePasswordForm } from '#/shared/form/change-password-form';
import { FormValidation } from '#/shared/form/form-validation';
import { imagePages } from '#/shared/images/image-pages';
import { phoneText } from '#/shared/phone/phone-text';
import { readInstant } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { find } from '#/ui/registry';
import { Row, Rows } from '#/ui/rows';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs';
import { TextField } from '#/ui/text-field';
import { digits, t, type TextKey, texts } from '#/ui/texts';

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
  const { user = {}, provider, createdAt, bookingsCount = 0, completedBookingsCount = 0 } = profile;
  const {
    identificationType: type,
    identificationNumber: number,
    identificationImageFullPath: pictures = [],
  } = user;
  // A fresh profile leaves alone what was typed, and only that: a stored one must not be saved over it.
  const [typed, setTyped] = useState<{ firstName?: string; lastName?: string; email?: string }>({});
  const { firstName = '', lastName = '', email = '' } = { ...user, ...typed };
  const [picture, setPicture] = useState<File>();
  const [checked, setChecked] = useState(false);
  const errors = {
    firstName: FormValidation.isValidFirstName(firstName),
    lastName: FormValidation.isValidLastName(lastName),
    email: FormValidation.isValidEmail(email),
  };
  const frame = (name: keyof typeof errors) => ({
    starred: true,
    error: checked ? errors[name] : undefined,
    onChange: (value: string) => setTyped((before) => ({ ...before, [name]: value })),
  });
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (Object.values(errors).some(Boolean)) return focusFirstError(form.current);
    if (await users.updateProfile({ ...typed, picture })) setPicture(undefined);
  };
  return (
    <form ref={form} noValidate onSubmit={(event) => void submit(event)} className="flex flex-col gap-4">
      <PortraitField stored={user.profileImageFullPath} picked={picture} onPick={setPicture} />
      <Rows>
        <Row title={t('phone_number')} value={phoneText(user.phone ?? '')} />
        <Row title={t('works_for')} value={provider?.companyName} />
        <Row title={t('jobs_done')} value={`${digits(completedBookingsCount)} / ${digits(bookingsCount)}`} />
        {createdAt && <Row title={t('since_joined')} value={showDay(readInstant(createdAt))} />}
        {type && <Row title={t('identity_type')} value={type in texts.table ? t(type as TextKey) : type} />}
        {number && <Row title={t('identity_number')} value={number} />}
        {pictures.length > 0 && (
          <Row
            title={t('identity_pictures')}
            value={digits(pictures.length)}
            to={imagePages.imageList({
              imageList: pictures,
              index: 0,
              appBarTitle: t('identity_pictures'),
            })}
          />
        )}
      </Rows>
      <TextField {...frame('firstName')} label={t('first_name')} value={firstName} />
      <TextField {...frame('lastName')} label={t('last_name')} value={lastName} />
      <TextField {...frame('email')} type="email" label={t('email_address')} value={email} />
      <Button type="submit" wide busy={users.isLoading}>
        {t('update_information')}
      </Button>
    </form>
  );
});

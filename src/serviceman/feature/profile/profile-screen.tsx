/*
 * Shows the signed-in serviceman's profile in one tab and the password form in another. The draft
 * starts from `users.begin()`, which also stores the fetched profile in the controller.
 * `GeneralInfo` therefore takes the facts that it merely displays from `users.profile`, and the
 * editable e-mail address and picture from the form. Saving passes through the draft to
 * `users.updateProfile`. Both tabs stay mounted and are only hidden, so switching between them
 * keeps what has been typed.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { PortraitField } from '#/shared/files/portrait-field';
import { ChangePasswordForm } from '#/shared/form/change-password-form';
import type { Draft } from '#/shared/form/draft';
import { EarlierText } from '#/shared/form/earlier-text';
import { FormValidation } from '#/shared/form/form-validation';
import { useDraft } from '#/shared/form/use-draft';
import { imagePages } from '#/shared/images/image-pages';
import { phoneText } from '#/shared/phone/phone-text';
import { readInstant } from '#/shared/time/read';
import { wholeDaysSince } from '#/shared/time/whole-days-since';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { Row, Rows } from '#/ui/lists/rows';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Tabs } from '#/ui/tabs/tabs';
import { digits, t, type TextKey, texts } from '#/ui/texts';

import { type ProfileForm, SmUserController } from './sm-user-controller';

/**
 * These values are also text keys: each tab's label is `t(value)`.
 */
const tabs = ['general_info', 'account_information'] as const;

/** The serviceman's own profile, and a form to change the password. */
export default observer(function ProfileScreen() {
  const users = find(SmUserController);
  const [tab, setTab] = useState<(typeof tabs)[number]>('general_info');
  // `begin()` can resolve to a `ReadFailure` instead of a form, so the form is reached through
  // `Loaded` and not read directly here.
  const draft = useDraft('profile', () => users.begin(), { edits: true });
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
        <Loaded load={draft.form}>{(form) => <GeneralInfo draft={draft} form={form} />}</Loaded>
      </div>
      <div hidden={tab !== 'account_information'}>
        <ChangePasswordForm save={(password) => users.changePassword(password)} />
      </div>
    </Screen>
  );
});

interface GeneralInfoProps {
  draft: Draft<ProfileForm>;
  form: ProfileForm;
}

/**
 * Needs an observer of its own: MobX tracks what a component reads in its own render, so the
 * observer around the screen doesn't cover the reads in here.
 */
const GeneralInfo = observer(function GeneralInfo({ draft, form }: GeneralInfoProps) {
  const users = find(SmUserController);
  // The fallbacks let the rows render without a profile: the job counts then show as 0 / 0, and
  // the row for the time with the business is left out because `createdAt` is undefined.
  const {
    user = {},
    provider,
    createdAt,
    bookingsCount = 0,
    completedBookingsCount = 0,
  } = users.profile.value ?? {};
  // Rows for missing identity details are left out, and an empty picture list counts as missing. A
  // type without an entry in the text table is shown as the server sent it.
  const {
    identificationType: type,
    identificationNumber: number,
    identificationImageFullPath: pictures = [],
  } = user;
  const { email, picture } = form.values;
  // Despite its name, the check gives back the problem to display; a falsy result means that the
  // address is fine. It runs again on each render, so it follows the typing.
  const problem = FormValidation.isValidEmail(email);
  // Keeps the error hidden until the first attempt to send. From then on it appears and disappears
  // as the address changes, until the earlier text is forgotten.
  const [checked, setChecked] = useState(false);
  // Marks the form as checked before anything else, so that a bad address shows its error even
  // though nothing is sent. The save uses the form that the draft hands over as `newest`, not the
  // one from this render.
  const send = async () => {
    setChecked(true);
    if (!problem)
      await draft.save(
        (newest) => users.updateProfile(newest),
        () => draft.reload(),
      );
  };
  return (
    <Form send={send} className="flex flex-col gap-4">
      <EarlierText draft={draft} onForget={() => setChecked(false)} />
      <PortraitField
        stored={user.profileImageFullPath}
        picked={picture}
        onPick={(picture) => form.write({ picture })}
      />
      <Rows>
        <Row title={t('name')} value={[user.firstName, user.lastName].filter(Boolean).join(' ')} />
        <Row title={t('phone_number')} value={phoneText(user.phone ?? '')} />
        <Row title={t('works_for')} value={provider?.companyName} />
        <Row title={t('jobs_done')} value={`${digits(completedBookingsCount)} / ${digits(bookingsCount)}`} />
        {createdAt && (
          <Row
            title={t('with_us_for')}
            value={t('days_count', { count: wholeDaysSince(readInstant(createdAt)) })}
          />
        )}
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
      <TextField
        starred
        type="email"
        label={t('email_address')}
        {...form.field('email')}
        error={checked ? problem : undefined}
      />
      <Button type="submit" wide>
        {t('update_information')}
      </Button>
    </Form>
  );
});

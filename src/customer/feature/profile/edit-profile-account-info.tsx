import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';

import { confirmationProblem, passwordProblem } from '#/shared/form/password';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { questionsTo } from './profile-questions';
import { UserController } from './user-controller';

/** A new password. */
export const EditProfileAccountInfo = observer(function EditProfileAccountInfo() {
  const users = find(UserController);
  const form = useRef<HTMLFormElement>(null);
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const errors = [passwordProblem(password), confirmationProblem(password, confirmation)];

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    const user = users.userInfoModel;
    if (errors.some(Boolean) || !user) return focusFirstError(form.current);
    setBusy(true);
    const { firstName = '', lastName = '', email = '', phone = '' } = user;
    const { isSaved } = await users.updateUserProfile({
      firstName,
      lastName,
      email,
      phone,
      password: password.trim(),
      answers: questionsTo(user).sent,
    });
    setBusy(false);
    if (!isSaved) return;
    setPassword('');
    setConfirmation('');
    setChecked(false);
  };
  return (
    <form ref={form} noValidate onSubmit={(event) => void submit(event)} className="flex flex-col gap-4">
      <TextField
        starred
        type="password"
        autoComplete="new-password"
        label={t('new_password')}
        value={password}
        onChange={setPassword}
        error={checked ? errors[0] : undefined}
      />
      <TextField
        starred
        type="password"
        autoComplete="new-password"
        label={t('confirm_new_password')}
        value={confirmation}
        onChange={setConfirmation}
        error={checked ? errors[1] : undefined}
      />
      <Button type="submit" wide busy={busy}>
        {t('change_password')}
      </Button>
    </form>
  );
});

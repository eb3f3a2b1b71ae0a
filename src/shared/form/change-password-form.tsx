import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';

import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { confirmationProblem, passwordProblem } from './password';

interface ChangePasswordProps {
  /** False when the server refused; the user has been told why. */
  save: (password: string) => Promise<boolean>;
}

/** A new password, typed twice. */
export const ChangePasswordForm = observer(function ChangePasswordForm({ save }: ChangePasswordProps) {
  const form = useRef<HTMLFormElement>(null);
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const errors = [passwordProblem(password), confirmationProblem(password, confirmation)];

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (errors.some(Boolean)) return focusFirstError(form.current);
    setBusy(true);
    const isSaved = await save(password.trim());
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

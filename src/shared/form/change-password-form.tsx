/*
 * Takes a new password twice, checks both entries and hands the trimmed password to `save`. The
 * problems are worked out on every render but shown only after a first attempt to submit, so users
 * aren't corrected while they type.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { type Outcome, whenDone } from '#/shared/api/change';
import { forgetOldPassword } from '#/shared/auth/remembered-sign-in';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { TextField } from '#/ui/fields/text-field';
import { t } from '#/ui/texts';

import { confirmationProblem, passwordProblem } from './password';

interface ChangePasswordProps {
  /** Saves the password and tells the user the outcome. */
  save: (password: string) => Promise<Outcome>;
}

/** A form for a new password, typed twice. */
export const ChangePasswordForm = observer(function ChangePasswordForm({ save }: ChangePasswordProps) {
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [checked, setChecked] = useState(false);
  const errors = [passwordProblem(password), confirmationProblem(password, confirmation)];

  const submit = async () => {
    // Comes before the early return, so that a refused attempt makes the errors visible.
    setChecked(true);
    if (errors.some(Boolean)) return;
    // The password is trimmed only for saving. The callback compares the fields with the untrimmed
    // text from the time of submitting, so an entry with spaces around it is cleared too.
    await whenDone(save(password.trim()), () => {
      forgetOldPassword();
      // If the outcome comes late, the user may have typed another password meanwhile. Only an unchanged one
      // is cleared.
      setPassword((now) => (now === password ? '' : now));
      setConfirmation((now) => (now === confirmation ? '' : now));
      // Without this, the emptied fields would be judged at once instead of at the next attempt.
      setChecked(false);
    });
  };
  return (
    <Form send={submit} className="flex flex-col gap-4">
      <TextField
        starred
        type="password"
        autoComplete="new-password"
        label={t('new_password')}
        value={password}
        onChange={setPassword}
        onKeyDown={enterLeadsOn}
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
      <Button type="submit" wide>
        {t('change_password')}
      </Button>
    </Form>
  );
});

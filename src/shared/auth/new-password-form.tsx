import { Link2Off } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { succeeded } from '#/shared/api/answer';
import { change, whenDone } from '#/shared/api/change';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { confirmationProblem, passwordProblem } from '#/shared/form/password';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import type { ForgetPasswordBody } from './code-use';
import { checkCode, resetPassword } from './one-time-codes';
import { tryLogin } from './password-sign-in';
import { forgetOldPassword } from './remembered-sign-in';

interface NewPasswordProps {
  /**
   * The code that confirms the account. `undefined` after a reload: the user then has to ask for a new code.
   */
  proof: ForgetPasswordBody | undefined;
  /** Called after the password was changed, or with `false` if the user goes back from an invalid link. */
  onDone: (isChanged: boolean) => void;
}

/**
 * Form to set a new password, after a code has confirmed the account. If the code comes from a link, it is
 * checked first.
 */
export const NewPasswordForm = observer(function NewPasswordForm(props: NewPasswordProps) {
  const { proof, onDone } = props;
  const [holds] = useState(() => new Load<boolean>());

  useEffect(() => {
    void holds.from(async () => {
      if (!proof?.fromUrl) return proof !== undefined;
      const { identity = '', identityType: kind = 'email', otp = '' } = proof;
      const answer = await checkCode({ use: 'forget-password', identity: { kind, value: identity } }, otp);
      // Without a response from the server, return `undefined`, so that the user can try again.
      return answer.isOutage ? undefined : succeeded(answer, 'default_200');
    });
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  return (
    <Loaded load={holds}>
      {(good) =>
        good && proof ? (
          <AskForm {...props} proof={proof} />
        ) : (
          <EmptyView
            picture={<Link2Off size={48} strokeWidth={1.5} aria-hidden />}
            title={t('url_session_expired')}
            text={t('ask_for_new_link')}
          >
            <Button onClick={() => onDone(false)}>{t('go_back')}</Button>
          </EmptyView>
        )
      }
    </Loaded>
  );
});

const AskForm = observer(function AskForm({
  proof,
  onDone,
}: NewPasswordProps & { proof: ForgetPasswordBody }) {
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [checked, setChecked] = useState(false);
  const errors = {
    password: passwordProblem(password),
    confirmation: confirmationProblem(password, confirmation),
  };

  const submit = async () => {
    setChecked(true);
    if (errors.password || errors.confirmation) return;
    const { here } = navigator;
    const { identity = '', identityType: kind = 'email' } = proof;
    const login = { identity: { kind, value: identity }, password: password.trim() };
    const changed = change(resetPassword(proof, login.password), {
      codes: ['default_password_reset_200'],
      // If the response gets lost, a sign-in shows whether the password was changed. The code works only
      // once, so the request can't be repeated.
      isDone: () => tryLogin(side().client(), side().role, login),
      doneText: t('password_changed_successfully'),
    });
    await whenDone(changed, () => {
      forgetOldPassword();
      if (!here.isLeft) onDone(true);
    });
  };

  const field = { type: 'password', starred: true, autoComplete: 'new-password', placeholder: '••••••••' };
  return (
    <Form send={submit} className="flex flex-col gap-5">
      {/* Tells password managers which account the password belongs to. */}
      <input hidden readOnly autoComplete="username" value={proof.identity} />
      <TextField
        {...field}
        label={t('new_password')}
        value={password}
        onChange={setPassword}
        error={checked ? errors.password : undefined}
      />
      <TextField
        {...field}
        label={t('confirm_new_password')}
        value={confirmation}
        onChange={setConfirmation}
        error={checked ? errors.confirmation : undefined}
      />
      <Button type="submit" wide>
        {t('change_password')}
      </Button>
    </Form>
  );
});

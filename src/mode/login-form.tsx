/*
 * Collects a phone number or e-mail address and a password, and turns them into one `submit` call.
 * The hooks hold the field texts, `readIdentity` derives the identity from them on each render,
 * and `usePassword` receives that result. `send` checks the input, then hands it to the caller
 * together with the form's own request client. The caller does the signing in; the form shows the
 * message that comes back, if there is one.
 */
import { CircleAlert } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';

import type { RequestClient } from '#/shared/api/request-client';
import { rememberedSignIn, type SignInSide } from '#/shared/auth/remembered-sign-in';
import { useIdentity } from '#/shared/auth/use-identity';
import { usePassword } from '#/shared/auth/use-password';
import { Welcome } from '#/shared/auth/welcome';
import { type Identity, readIdentity } from '#/shared/phone/phone';
import { makeShellClient } from '#/shared/session/shell-client';
import { Button } from '#/ui/button';
import { CheckBox } from '#/ui/fields/check-box';
import { Form } from '#/ui/fields/form';
import { IdentityField } from '#/ui/fields/phone-field';
import { TextField } from '#/ui/fields/text-field';

import { gateText } from './gate-texts';

/**
 * Input that has passed the checks in `send`. Requests must go through `client`, or leaving the
 * form won't abort them.
 */
export interface Login {
  client: RequestClient;
  identity: Identity;
  password: string;
  remember: boolean;
}

interface LoginFormProps {
  subtitle: string;
  /** Picture to show if the logo can't be loaded. */
  fallback: ReactNode;
  /** Role whose remembered phone number and password are filled in. */
  remembered?: SignInSide;
  /** Signs in. Resolves to an error message if that fails. */
  submit: (login: Login) => Promise<string | undefined>;
  besideRemember?: ReactNode;
  children?: ReactNode;
}

/** Sign-in form with a phone number or e-mail address, a password, and "Remember me". */
export const LoginForm = observer(function LoginForm({
  subtitle,
  fallback,
  remembered,
  submit,
  besideRemember,
  children,
}: LoginFormProps) {
  const { text: identity, dialCode, fill: fillIdentity, field: identityField } = useIdentity('+880');
  // Without a readable identity, `send` stops before it calls `submit`.
  const read = readIdentity(identity, dialCode);
  const { password, fill: fillPassword, field: passwordField } = usePassword(read);
  const [remember, setRemember] = useState(false);
  // Set by the first attempt to send and never reset, so empty fields aren't marked as errors
  // before that.
  const [checked, setChecked] = useState(false);
  const [message, setMessage] = useState<string>();
  // React calls the passed function for the initial state only, so the form keeps the same client
  // across renders.
  const [client] = useState(makeShellClient);

  // Aborts the request when the user leaves. Otherwise a late response would sign in a user who has gone back
  // or continues as a guest.
  useEffect(() => () => client.dispose(), [client]);

  useEffect(() => {
    const fill = async (side: SignInSide) => {
      const known = await rememberedSignIn(side).read();
      // Without a stored number, the fields stay as they are and "Remember me" stays unticked.
      if (!known.number) return;
      fillIdentity(known.number);
      fillPassword(known);
      setRemember(true);
    };
    if (remembered) void fill(remembered);
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [remembered]);

  // Blank counts as empty: after an attempt to send, a password of three spaces trims to '' and
  // gets "Required".
  const needed = (text: string) => (checked && !text.trim() ? gateText('Required') : undefined);

  const send = async () => {
    setChecked(true);
    if (!identity.trim() || !password.trim()) return;
    setMessage(undefined);
    if (!read) return setMessage(gateText('Invalid phone/email or password'));
    // The password is sent without outer spaces, so " abc " becomes "abc". If `submit` resolves to
    // undefined, no message is shown.
    setMessage(await submit({ client, identity: read, password: password.trim(), remember }));
  };

  return (
    <Form send={send} className="flex flex-col gap-4">
      <Welcome title={gateText('Welcome to Morvane')} subtitle={subtitle} fallback={fallback} />
      <IdentityField label={gateText('Phone or email')} {...identityField} error={needed(identity)} />
      <TextField
        type="password"
        label={gateText('Password')}
        autoComplete="current-password"
        {...passwordField}
        error={needed(password)}
      />
      <div className="flex flex-wrap items-center justify-between gap-x-4">
        <CheckBox checked={remember} onChange={setRemember}>
          {gateText('Remember me')}
        </CheckBox>
        {besideRemember}
      </div>
      {message && (
        <p role="alert" className="text-danger text-default flex items-start gap-2">
          <CircleAlert size={18} className="mt-0.5 shrink-0" aria-hidden />
          {message}
        </p>
      )}
      <Button type="submit" wide>
        {gateText('Continue')}
      </Button>
      {children}
    </Form>
  );
});

/*
 * Signs a person in with a phone number or an e-mail address. `signInTo` tries the accounts that
 * `workSides` allows for the typed identity. A refusal returns an error message to `LoginForm`,
 * while a success calls `onLoggedIn`, which decides what opens next.
 */
import { Store } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Button } from '#/ui/button';
import { Screen } from '#/ui/screen';

import { gateText } from './gate-texts';
import { LoginForm } from './login-form';
import { reasonOf, signInTo, workSides } from './shell-login';

interface ProviderLoginScreenProps {
  onLoggedIn: () => void;
  onForgotPassword?: (() => void) | undefined;
}

/** Sign-in page for servicemen, who have their own accounts. Owners of a business can sign in here too. */
export const ProviderLoginScreen = observer(function ProviderLoginScreen({
  onLoggedIn,
  onForgotPassword,
}: ProviderLoginScreenProps) {
  return (
    <Screen name={gateText('Sign in')} width={480}>
      <LoginForm
        subtitle={gateText('Serviceman sign in. Use the phone number and password your provider gave you.')}
        fallback={<Store size={40} />}
        submit={async (login) => {
          // For a phone number the provider account is tried before the serviceman's, so it wins
          // if both accept the password.
          const outcome = await signInTo(workSides(login), login);
          if ('refusedWith' in outcome) {
            const isPhone = login.identity.kind === 'phone';
            // Only shown if the refusal is neither an outage nor a switched-off account and brings
            // no message itself.
            const fallback = isPhone ? 'Invalid phone number or password' : 'Invalid email or password';
            return reasonOf(outcome.refusedWith, gateText(fallback));
          }
          onLoggedIn();
          return undefined;
        }}
        besideRemember={
          onForgotPassword && (
            <Button look="plain" className="-mx-2" onClick={onForgotPassword}>
              {gateText('Forgot Password?')}
            </Button>
          )
        }
      />
    </Screen>
  );
});

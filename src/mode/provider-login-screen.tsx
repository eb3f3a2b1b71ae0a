import { Store } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Screen } from '#/ui/screen';

import { gateText } from './gate-texts';
import { LoginForm } from './login-form';
import { reasonOf, signInTo } from './shell-login';

interface ProviderLoginScreenProps {
  onLoggedIn: () => void;
}

/** For servicemen, who have accounts of their own; the owner of a business may sign in here too. */
export const ProviderLoginScreen = observer(function ProviderLoginScreen({
  onLoggedIn,
}: ProviderLoginScreenProps) {
  return (
    <Screen name={gateText('Sign in')} width={480}>
      <LoginForm
        subtitle={gateText('Serviceman sign in. Use the phone number and password your provider gave you.')}
        fallback={<Store size={40} />}
        submit={async (login) => {
          const isPhone = login.identity.kind === 'phone';
          const outcome = await signInTo(isPhone ? ['provider', 'serviceman'] : ['provider'], login);
          if ('refusedWith' in outcome) {
            const fallback = isPhone ? 'Invalid phone number or password' : 'Invalid email or password';
            return reasonOf(outcome.refusedWith, gateText(fallback));
          }
          onLoggedIn();
          return undefined;
        }}
      />
    </Screen>
  );
});

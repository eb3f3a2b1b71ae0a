/*
 * Draws the shared sign-in page and decides what follows each outcome. `LoginForm` collects the
 * login and passes it to `submit`, which tries the sides that fit the purpose of the visit.
 * Success, an unverified identity and the links below the form are all reported through the props,
 * so this page doesn't navigate by itself.
 */
import { Search } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { isUnverified } from '#/shared/auth/password-sign-in';
import type { Identity } from '#/shared/phone/phone';
import { Button } from '#/ui/button';
import { Screen } from '#/ui/screen';

import { gateText } from './gate-texts';
import { LoginForm } from './login-form';
import { ModeStrings } from './mode-strings';
import { reasonOf, signInTo, workSides } from './shell-login';

interface CustomerLoginScreenProps {
  /** Whether the provider mode opens after the sign-in. */
  forProvider: boolean;
  onLoggedIn: () => void;
  /**
   * Called when a visitor continues without signing in, which is offered only if `forProvider` is
   * false.
   */
  onSkip: () => void;
  /**
   * Opens a page of the customer's app: to join, for a forgotten password, or to verify a phone number or
   * e-mail address.
   */
  onPage: (page: 'join' | 'forgotPassword' | { verify: Identity }) => void;
  onServicemanLogin: () => void;
}

/** Sign-in page for customers and providers. With `forProvider`, servicemen can sign in too. */
export default observer(function CustomerLoginScreen(props: CustomerLoginScreenProps) {
  const { forProvider, onLoggedIn, onSkip, onPage, onServicemanLogin } = props;
  const subtitle = forProvider
    ? 'Sign in or join to start getting bookings from customers.'
    : 'Sign in or join to book a service or hire someone.';
  const skip = (
    <button type="button" className="link text-default min-h-11 px-2" onClick={onSkip}>
      {ModeStrings.of('Skip')}
    </button>
  );
  return (
    <Screen name={gateText('Sign in')} width={480} actions={!forProvider && skip}>
      <LoginForm
        subtitle={gateText(subtitle)}
        fallback={<Search size={40} />}
        submit={async (login) => {
          // With `forProvider`, the work sides are listed before the customer's side. If
          // `workSides` returned only "provider", the list would be "provider", "customer";
          // otherwise it is just "customer".
          const outcome = await signInTo([...(forProvider ? workSides(login) : []), 'customer'], login);
          // A refusal for a missing verification must be tested first, or it would be reported as
          // a wrong password. The page that opens gets the identity just typed.
          if ('refusedWith' in outcome && isUnverified(outcome.refusedWith)) {
            onPage({ verify: login.identity });
          } else if ('refusedWith' in outcome) {
            // The returned text is the reason for the refusal. The other two branches return
            // undefined, since they hand over to the parent.
            return reasonOf(outcome.refusedWith, gateText('Invalid phone/email or password'));
          } else onLoggedIn();
          return undefined;
        }}
        besideRemember={
          <Button look="plain" className="-mx-2" onClick={() => onPage('forgotPassword')}>
            {gateText('Forgot Password?')}
          </Button>
        }
      >
        <div className="flex flex-col items-center">
          <Button look="plain" onClick={() => onPage('join')}>
            {gateText('New here? Join Morvane')}
          </Button>
          {forProvider && (
            <Button look="plain" onClick={onServicemanLogin}>
              {gateText('Serviceman (employee) sign in')}
            </Button>
          )}
        </div>
      </LoginForm>
    </Screen>
  );
});

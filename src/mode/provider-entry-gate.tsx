import { ShieldOff, WifiOff } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { onResumed } from '#/platform/life-cycle';
import { pause } from '#/platform/pause';
import { morvanePush } from '#/shared/push/push-hub';
import { forgetOnDevice } from '#/shared/session/account';
import { opening } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';
import { Fetched, fetchWhenIdle } from '#/ui/fetched';

import { isForGuests } from './for-guests';
import { gateText } from './gate-texts';
import { modeController } from './mode-controller';
import { ProviderStatusScreen } from './provider-status-screen';
import { roleApps } from './role-apps';
import { ModeLoadingScreen, ShellPage } from './shell-page';

// Loaded separately, since few users see these screens and their phone fields need a lot of code.
const loginScreen = async () => ({
  default: (await import('./provider-login-screen')).ProviderLoginScreen,
});
const becomeScreen = async () => ({
  default: (await import('./become-provider-screen')).BecomeProviderScreen,
});

/** Returns whether a link or a reload opens a page for users who aren't signed in. */
const leadsToGuests = () => isForGuests(opening.wanted?.pages.at(-1));

const askForLogin = () => modeController.enterMode('customer', { signIn: true, forProvider: true });
const backToCustomer = () => modeController.switchTo('customer');

/**
 * Time limit for loading the account's roles, in ms. After it a message is shown, but a later response still
 * counts.
 */
const rolesTimeout = 8000;

/** Kinds of access to the provider mode that the signed-in account can have. */
type Entrance = 'provider' | 'serviceman' | 'suspended' | 'become' | 'unknown';

function entrance(): Entrance {
  if (morvaneSession.submode === 'serviceman') return 'serviceman';
  if (morvaneSession.canUseProviderMode) return 'provider';
  if (!morvaneSession.rolesLoaded) return 'unknown';
  return morvaneSession.providerStatus === 'suspended' ? 'suspended' : 'become';
}

/** Time between two automatic attempts to load the roles, in ms. */
const retryDelay = 3000;

/**
 * Decides what opens in the provider mode: the provider's or the serviceman's app, a sign-in, or a page that
 * says why there is no access. Once a role's app runs, it handles signing out and in itself.
 */
const ProviderEntryGate = observer(function ProviderEntryGate() {
  const [{ asServiceman, page }] = useState(modeController.intent);
  const [shown, setShown] = useState<Entrance | 'login' | undefined>(
    asServiceman ? (page || leadsToGuests() ? 'serviceman' : 'login') : undefined,
  );

  const refreshRoles = async () => {
    await morvaneSession.refreshRoles();
    if (morvaneSession.isRefused && !morvaneSession.isReplaced) {
      morvanePush.leaving();
      forgetOnDevice({ ranOut: true });
      askForLogin();
    } else void morvanePush.sync();
  };

  useEffect(() => {
    if (asServiceman) return undefined;
    let gone = false;
    const decide = async () => {
      if (!morvaneSession.isLoggedIn) return leadsToGuests() ? setShown('provider') : askForLogin();
      if (morvaneSession.submode === 'serviceman') void morvanePush.sync();
      else {
        const asked = refreshRoles();
        // Wait for the response only if the roles that are already known give no access.
        if (!morvaneSession.canUseProviderMode) await Promise.race([asked, pause(rolesTimeout)]);
      }
      if (!gone) setShown(entrance());
    };
    void decide();
    return () => {
      gone = true;
    };
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  useEffect(() => (shown === 'login' ? fetchWhenIdle([roleApps.serviceman]) : undefined), [shown]);

  // If the account's roles couldn't be loaded, tries again every few seconds, so that the app opens when the
  // connection is back.
  const isUnknown = shown === 'unknown';
  const [tries, setTries] = useState(0);
  useEffect(() => {
    if (!isUnknown) return undefined;
    const timer = setTimeout(() => void refreshRoles().then(() => setTries(tries + 1)), retryDelay);
    return () => clearTimeout(timer);
    // oxlint-disable-next-line react/exhaustive-deps
  }, [isUnknown, tries]);

  // If the account gets access while this page is open, such as when Morvane approves the business, the app
  // opens.
  const isShut = isUnknown || shown === 'become' || shown === 'suspended';
  const opens = (isShut && morvaneSession.canUseProviderMode) || (isUnknown && morvaneSession.rolesLoaded);
  useEffect(() => {
    if (opens) setShown(entrance());
  }, [opens]);
  useEffect(() => {
    return isShut ? onResumed(() => void refreshRoles()) : undefined;
    // oxlint-disable-next-line react/exhaustive-deps
  }, [isShut]);

  switch (shown) {
    case undefined:
      return <ModeLoadingScreen />;
    case 'provider':
    case 'serviceman':
      return <Fetched load={roleApps[shown]} values={{}} waiting={<ModeLoadingScreen />} />;
    case 'login':
      return (
        <ShellPage key="login" back={() => (morvaneSession.isLoggedIn ? backToCustomer() : askForLogin())}>
          <Fetched
            load={loginScreen}
            values={{
              onLoggedIn: () => modeController.enterMode('provider'),
              // The page for a forgotten password only opens for users who aren't signed in.
              onForgotPassword: morvaneSession.isLoggedIn
                ? undefined
                : () => modeController.enterMode('provider', { asServiceman: true, page: 'forgotPassword' }),
            }}
          />
        </ShellPage>
      );
    case 'unknown':
      return (
        <ShellPage key="unknown" back={backToCustomer}>
          <ProviderStatusScreen
            icon={WifiOff}
            title={gateText("Couldn't check your account")}
            message={gateText(
              "We couldn't reach Morvane to see whether you can sell services. Check your connection and try again.",
            )}
            actionLabel={gateText('Try again')}
            action={refreshRoles}
            onBack={backToCustomer}
          />
        </ShellPage>
      );
    case 'suspended':
      return (
        <ShellPage key="suspended" back={backToCustomer}>
          <ProviderStatusScreen
            icon={ShieldOff}
            title={gateText('Provider account suspended')}
            message={gateText(
              'Selling on Morvane is paused for this account, so Provider mode is unavailable. Contact support if you think this is a mistake. You can still book services as a customer.',
            )}
            onBack={backToCustomer}
          />
        </ShellPage>
      );
    case 'become':
      return (
        <ShellPage key="become" back={backToCustomer}>
          <Fetched
            load={becomeScreen}
            values={{ onDone: () => setShown(entrance()), onServicemanLogin: () => setShown('login') }}
          />
        </ShellPage>
      );
  }
});

export default ProviderEntryGate;

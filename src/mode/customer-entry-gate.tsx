/*
 * Chooses between the sign-in page and the customer's app, depending on the intent with which the
 * mode was entered. Signing in as a customer or skipping only switches the local state, while the
 * other ways out go through `modeController`.
 */
import { useEffect, useState } from 'react';

import { Fetched, fetchWhenIdle } from '#/ui/fetched';

import { customerLogin } from './gates';
import { modeController } from './mode-controller';
import { roleApps } from './role-apps';
import { ModeLoadingScreen, ShellPage } from './shell-page';

/** First component of the customer mode: shows the sign-in that all roles share, or the customer's app. */
export default function CustomerEntryGate() {
  // State without a setter keeps the intent of the first render, even if the controller's intent
  // changes later.
  const [{ signIn, forProvider = false }] = useState(modeController.intent);
  const [showLogin, setShowLogin] = useState(signIn);
  useEffect(
    () => (showLogin && forProvider ? fetchWhenIdle([roleApps.provider]) : undefined),
    [showLogin, forProvider],
  );

  if (!showLogin) return <Fetched load={roleApps.customer} values={{}} waiting={<ModeLoadingScreen />} />;
  return (
    <ShellPage back={() => modeController.backToChooser()}>
      <Fetched
        load={customerLogin}
        waiting={<ModeLoadingScreen />}
        values={{
          forProvider,
          // Someone who came to sell leaves for the provider mode and never sees the customer's
          // app here.
          onLoggedIn: () => (forProvider ? modeController.enterMode('provider') : setShowLogin(false)),
          onSkip: () => setShowLogin(false),
          onPage: (page) => modeController.enterMode('customer', { page, forProvider }),
          onServicemanLogin: () => modeController.enterMode('provider', { asServiceman: true }),
        }}
      />
    </ShellPage>
  );
}

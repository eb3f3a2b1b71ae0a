import { useEffect, useState } from 'react';

import { Fetched } from '#/ui/fetched';

import { modeController } from './mode-controller';
import { roleApps } from './role-apps';
import { ModeLoadingScreen, ShellPage } from './shell-page';

// It reads phone numbers, which takes a good part of all the code: those who are signed in start without it.
const loginScreen = () => import('./customer-login-screen');

/** What the customer mode opens with: the sign-in that every role shares, or the customer app. */
export default function CustomerEntryGate() {
  const [forProvider] = useState(modeController.providerAfterLogin);
  const [showLogin, setShowLogin] = useState(modeController.requireCustomerLogin);

  useEffect(() => {
    modeController.requireCustomerLogin = false;
    return () => {
      if (modeController.backToCustomerLogin === backToLogin) modeController.backToCustomerLogin = undefined;
    };
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  const [backToLogin] = useState(() => () => {
    modeController.backToCustomerLogin = undefined;
    modeController.pendingCustomerRoute = undefined;
    setShowLogin(true);
  });

  const proceedToApp = () => {
    modeController.providerAfterLogin = false;
    setShowLogin(false);
  };
  const proceedTo = (route: string) => {
    modeController.backToCustomerLogin = backToLogin;
    modeController.pendingCustomerRoute = route;
    proceedToApp();
  };
  const enterProvider = () => {
    modeController.providerAfterLogin = false;
    modeController.enterMode('provider');
  };
  const back = () => {
    modeController.providerAfterLogin = false;
    modeController.backToChooser();
  };

  if (!showLogin) return <Fetched load={roleApps.customer} values={{}} waiting={<ModeLoadingScreen />} />;
  return (
    <ShellPage back={back}>
      <Fetched
        load={loginScreen}
        waiting={<ModeLoadingScreen />}
        values={{
          forProvider,
          onLoggedIn: () => (modeController.providerAfterLogin ? enterProvider() : proceedToApp()),
          onUnverified: async (identity) => {
            const { codePage } = await import('#/customer/feature/auth/redirect');
            proceedTo(codePage({ use: 'verification', identity }, { unsent: true }));
          },
          onSkip: proceedToApp,
          onJoin: () => proceedTo('/sign-up'),
          onForgotPassword: () => proceedTo('/send-otp'),
          onServicemanLogin: () => {
            modeController.servicemanLoginRequested = true;
            enterProvider();
          },
        }}
      />
    </ShellPage>
  );
}

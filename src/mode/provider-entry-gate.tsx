import { ShieldOff, WifiOff } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { morvanePush } from '#/shared/push/push-hub';
import { signedOut } from '#/shared/session/account';
import { morvaneSession } from '#/shared/session/session';
import { Fetched } from '#/ui/fetched';

import { BecomeProviderScreen } from './become-provider-screen';
import { modeController } from './mode-controller';
import { ModeStrings } from './mode-strings';
import { ProviderLoginScreen } from './provider-login-screen';
import { ProviderStatusScreen } from './provider-status-screen';
import { roleApps } from './role-apps';
import { ModeLoadingScreen, ShellPage } from './shell-page';

const askForLogin = () => {
  modeController.providerAfterLogin = true;
  modeController.enterMode('customer', { requireCustomerLoginGate: true });
};
const backToCustomer = () => modeController.switchTo('customer');

/** After this time without the account's roles the user is told. They still count when they come. */
const patience = 8000;

const refreshRoles = async () => {
  await morvaneSession.refreshRoles();
  if (morvaneSession.isRefused) {
    signedOut();
    askForLogin();
  } else void morvanePush.sync();
};

/** What the provider mode opens with: whatever the signed-in account may see of it. */
const ProviderEntryGate = observer(function ProviderEntryGate() {
  const [showServicemanLogin, setShowServicemanLogin] = useState(modeController.servicemanLoginRequested);
  const [loading, setLoading] = useState(!showServicemanLogin);
  const [servicemanMode, setServicemanMode] = useState(false);

  useEffect(() => {
    modeController.servicemanLoginRequested = false;
    if (showServicemanLogin) return undefined;
    let gone = false;
    const decide = async () => {
      if (!morvaneSession.isLoggedIn) return askForLogin();
      const isServiceman = morvaneSession.submode === 'serviceman';
      if (isServiceman) void morvanePush.sync();
      else {
        const asked = refreshRoles();
        const tooLong = new Promise((goOn) => setTimeout(goOn, patience));
        // Who may enter as far as is known needn't wait for news.
        if (!morvaneSession.canUseProviderMode) await Promise.race([asked, tooLong]);
      }
      if (gone) return;
      setServicemanMode(isServiceman);
      setLoading(false);
    };
    void decide();
    return () => {
      gone = true;
    };
    // oxlint-disable-next-line react/exhaustive-deps
  }, []);

  if (loading) return <ModeLoadingScreen />;
  if (servicemanMode)
    return <Fetched load={roleApps.serviceman} values={{}} waiting={<ModeLoadingScreen />} />;
  if (showServicemanLogin) {
    const back = () => (morvaneSession.isLoggedIn ? backToCustomer() : askForLogin());
    return (
      <ShellPage key="login" back={back}>
        <ProviderLoginScreen
          onLoggedIn={(isProvider) => {
            setShowServicemanLogin(false);
            setServicemanMode(!isProvider);
          }}
        />
      </ShellPage>
    );
  }
  if (morvaneSession.canUseProviderMode) {
    return <Fetched load={roleApps.provider} values={{}} waiting={<ModeLoadingScreen />} />;
  }
  if (!morvaneSession.rolesLoaded) {
    return (
      <ShellPage key="unknown" back={backToCustomer}>
        <ProviderStatusScreen
          icon={WifiOff}
          title={ModeStrings.of("Couldn't check your account")}
          message={ModeStrings.of(
            "We couldn't reach Morvane to see whether you can sell services. Check your connection and try again.",
          )}
          actionLabel={ModeStrings.of('Try again')}
          action={refreshRoles}
          onBack={backToCustomer}
        />
      </ShellPage>
    );
  }
  if (morvaneSession.providerStatus === 'suspended') {
    return (
      <ShellPage key="suspended" back={backToCustomer}>
        <ProviderStatusScreen
          icon={ShieldOff}
          title={ModeStrings.of('Provider account suspended')}
          message={ModeStrings.of(
            'Selling on Morvane is paused for this account, so Provider mode is unavailable. Contact support if you think this is a mistake. You can still book services as a customer.',
          )}
          onBack={backToCustomer}
        />
      </ShellPage>
    );
  }
  return (
    <ShellPage key="become" back={backToCustomer}>
      <BecomeProviderScreen />
    </ShellPage>
  );
});

export default ProviderEntryGate;

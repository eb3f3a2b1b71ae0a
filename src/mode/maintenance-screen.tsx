/*
 * Shows the maintenance notice with the texts and contacts from the current side's settings, and
 * offers ways out to users who have one. It requests the configuration on opening and again
 * whenever the app resumes, so a user who comes back later gets its current state. Texts that the
 * server leaves out or sends empty are replaced by the app's own.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { onResumed } from '#/platform/life-cycle';
import { openOutside } from '#/platform/links';
import { SharedImages } from '#/shared/images/pictures';
import { firstNumber } from '#/shared/phone/call';
import { phoneText } from '#/shared/phone/phone-text';
import { morvaneSession } from '#/shared/session/session';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { usePressAgain } from '#/ui/press-again';
import type { TextKey } from '#/ui/texts';
import { t } from '#/ui/texts';

import { modeController } from './mode-controller';

/** Page that is shown as long as the server's configuration says that Morvane is under maintenance. */
export default observer(function MaintenanceScreen() {
  const holder = side().settings();
  usePressAgain();
  useEffect(() => {
    // The first request runs at once, the later ones on each resume. The result of `onResumed` is
    // returned so that React uses it as the cleanup.
    void holder.getConfigData();
    return onResumed(() => void holder.getConfigData());
  }, [holder]);

  const { maintenance, businessPhone, businessEmail } = holder.content;
  const { maintenanceMessage, messageBody, ...contacts } = maintenance?.maintenanceMessages ?? {};
  // `businessNumber` and `businessEmail` only switch the contacts on; the values come from the
  // general configuration. If a switch is on but its value is empty, the contact is left out.
  const phone = contacts.businessNumber ? businessPhone : undefined;
  const email = contacts.businessEmail ? businessEmail : undefined;
  // Names just the contacts that are shown below it: with an e-mail address alone it is
  // 'any_query_feel_free_to_email', and with neither the whole block disappears.
  const question: TextKey | undefined =
    phone && email
      ? 'any_query_feel_free_to_call_or_email'
      : phone
        ? 'any_query_feel_free_to_call'
        : email
          ? 'any_query_feel_free_to_email'
          : undefined;

  const { role } = side();
  // For a serviceman this gives 'customer', but `isWayOut` then hides the button that uses it.
  const other = role === 'customer' ? 'provider' : 'customer';
  // Whether the user can switch to another role's app. A serviceman's account has only one app.
  const isWayOut = role !== 'serviceman' && morvaneSession.canUseProviderMode;

  return (
    <main className="m-auto flex w-full max-w-lg flex-col items-center px-6 py-10 text-center">
      <img src={SharedImages.maintenance} alt="" className="desktop:w-[350px] mb-10 w-[250px] max-w-full" />
      <h1 className="text-extra-large font-bold text-balance">
        {maintenanceMessage || t('maintenance_title')}
      </h1>
      <p className="text-hint mt-3 text-pretty">{messageBody || t('maintenance_subtitle')}</p>
      {question && (
        <div className="border-line mt-8 w-full border-t border-dashed pt-6">
          <p>{t(question)}</p>
          <div className="mt-2 flex flex-col items-center">
            {phone && <Contact address={`tel:${firstNumber(phone)}`}>{phoneText(phone)}</Contact>}
            {email && <Contact address={`mailto:${email}`}>{email}</Contact>}
          </div>
        </div>
      )}
      {isWayOut && (
        <Button look="outlined" className="mt-8" onClick={() => modeController.enterMode(other)}>
          {t(`morvane_switch_to_${other}`)}
        </Button>
      )}
      {!morvaneSession.isLoggedIn && (
        <Button look="outlined" className="mt-8" onClick={() => modeController.backToChooser()}>
          {t('go_back')}
        </Button>
      )}
    </main>
  );
});

function Contact({ address, children }: { address: string; children: string }) {
  return (
    <button type="button" className="link min-h-11 px-3 break-all" onClick={() => openOutside(address)}>
      {children}
    </button>
  );
}

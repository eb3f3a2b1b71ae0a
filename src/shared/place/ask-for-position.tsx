/*
 * Asks the platform for the device's position and turns each kind of failure into a message or a
 * dialog. Callers get either a position or `undefined`, and needn't explain the failure
 * themselves.
 */
import { MapPinOff, SatelliteDish } from 'lucide-react';

import { currentPosition, permissionSettings, type Position } from '#/platform/position';
import { showMessage } from '#/ui/messages';
import { behindLoaderOrBack } from '#/ui/panels/behind-loader';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

/** Returns the device's position. If it can't be determined, tells the user what to do. */
export async function askForPosition(): Promise<Position | undefined> {
  // Without an answer there is no failure to explain, so nothing is shown.
  const answer = await behindLoaderOrBack(currentPosition(), t('finding_your_location'));
  if (!answer) return undefined;
  if ('found' in answer) return answer.found;
  if (answer.failed === 'denied') {
    showMessage(t('you_have_to_allow'), { type: 'info', seconds: 4 });
    return undefined;
  }
  // Where the app can't open the permission settings, this case goes on to the dialog below, whose
  // text is about the browser instead.
  if (answer.failed === 'deniedForever' && permissionSettings) {
    await confirm({
      icon: <MapPinOff size={48} strokeWidth={1.5} className="text-brand" />,
      title: t('you_denied_location_permission'),
      description: t('allow_location_in_settings'),
      yes: t('settings'),
      no: word('close'),
      run: permissionSettings,
    });
    // Even if the user has gone to the settings, the position isn't requested again here. The
    // caller has to ask anew.
    return undefined;
  }
  const Icon = answer.failed === 'slow' ? SatelliteDish : MapPinOff;
  const again = await confirm({
    icon: <Icon size={48} strokeWidth={1.5} className="text-brand" />,
    ...whatToDo(answer.failed),
    yes: word('try_again'),
    no: word('close'),
  });
  // Each new try starts from the beginning and may fail for another reason, so this repeats until
  // a try ends otherwise or the user declines.
  return again ? askForPosition() : undefined;
}

/**
 * "denied" has been handled before, so it isn't among the failures here.
 */
function whatToDo(failure: 'deniedForever' | 'switchedOff' | 'slow') {
  switch (failure) {
    case 'deniedForever':
      return { title: t('you_denied_location_permission'), description: t('allow_location_in_browser') };
    case 'switchedOff':
      return { title: t('location_switched_off'), description: t('switch_location_on') };
    case 'slow':
      return { title: t('location_takes_long'), description: t('location_needs_sky') };
  }
}

import { when } from 'mobx';

import { keptFiles } from '#/platform/kept-files';
import { clearNotifications } from '#/platform/notifications';
import { preferences } from '#/platform/preferences';
import { tabMemory } from '#/platform/tab-memory';
import { unfinishedKey } from '#/platform/unfinished';
import { leftHome } from '#/shared/address/left-home';
import { morvanePush } from '#/shared/push/push-hub';
import { namesAtHand } from '#/shared/store/at-hand';
import { audience } from '#/shared/store/audience';
import { database } from '#/shared/store/database';
import { showMessage } from '#/ui/messages';
import { find, forgetAccount } from '#/ui/registry';
import { t, texts } from '#/ui/texts';

import { RunningRole } from './running-role';
import { morvaneSession, type ProviderSubmode } from './session';
import { activeModeKey } from './stored-session';

/** Every sign-in ends here, whatever road led to it. */
export async function signedIn(token: string, submode: ProviderSubmode = 'owner') {
  // What was loaded for a guest isn't the account's, and nothing goes on in its name for somebody else.
  forgetAccount({ signsOut: morvaneSession.hasRunOut });
  morvaneSession.hasRunOut = false;
  // The contact person that a guest has named isn't the account's either.
  leftHome.forgetContact();
  forgetNotices();
  if (!morvaneSession.saveToken(token, submode)) void tellNotKept();
  noteMode();
  if (submode === 'owner') await morvaneSession.refreshRoles();
  void morvanePush.sync();
}

/** Whoever signs in where a link has led begins there next time, whatever app was used in this browser before. */
function noteMode() {
  const { role } = find(RunningRole);
  if (role) preferences.set(activeModeKey, role === 'customer' ? 'customer' : 'provider');
}

/** What they tell is for the account before, and a tap would open it: such as that this account has been signed out. */
const forgetNotices = () => void clearNotifications().catch((error: unknown) => console.debug(error));

async function tellNotKept() {
  // Who signs in before a role's app runs is told once its texts are here.
  await when(() => 'sign_in_not_kept' in texts.table);
  showMessage(t('sign_in_not_kept'), { type: 'info', toast: true });
}

/** How many notifications the provider has seen. */
export const seenNotificationsKey = 'provider_notifications_seen';
/** The place of which the customer has said that there is no house number. */
export const houselessKey = 'place_without_house';
/** The customer's name and number as the saved place has them. */
export const ownContactKey = 'own_contact';
/** What is written and not sent yet. */
export const unsentKey = 'unsent';

/**
 * What the apps note about an account; the next one begins without it. It is named here, since the code that wrote it may
 * not have been loaded since the app started.
 */
const notesOnAccount = [
  'corben_search_history',
  'displaced_cart_lines',
  'referred_bottom_sheet',
  seenNotificationsKey,
  houselessKey,
  unfinishedKey,
  ...namesAtHand,
];

/** Whether the server has ended the session, and not the user. */
export interface End {
  ranOut?: boolean;
}

/**
 * Every sign-out ends here, on whatever side; what needs the old token has been sent before. The guest id, the place and
 * the remembered sign-in stay, and what was being written when the session ran out.
 */
export function signedOut({ ranOut = false }: End = {}) {
  void database.forget(audience());
  leftHome.leave({ waitsFor: ranOut ? morvaneSession.userId : undefined });
  for (const key of notesOnAccount) preferences.remove(key);
  if (!ranOut) {
    preferences.remove(unsentKey);
    preferences.remove(ownContactKey);
    void keptFiles.forgetAll();
  }
  tabMemory.forgetAll();
  void import('#/platform/social-sign-in')
    .then(({ signOutOfSocialMedia }) => signOutOfSocialMedia())
    .catch((error: unknown) => console.debug('Error: ', error));
  morvaneSession.clear();
  morvaneSession.hasRunOut = ranOut;
  void morvanePush.clearAll();
  forgetNotices();
  forgetAccount({ signsOut: !ranOut });
}

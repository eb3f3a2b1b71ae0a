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

/** Stores the token of a sign-in and deletes data of the previous user. Every sign-in calls this. */
export async function signedIn(token: string, submode: ProviderSubmode = 'owner') {
  // Drops data that was loaded before the sign-in, and requests of an expired session.
  forgetAccount({ signsOut: morvaneSession.hasRunOut });
  morvaneSession.hasRunOut = false;
  // Deletes the contact person that a guest has entered for the saved address.
  leftHome.forgetContact();
  forgetNotices();
  if (!morvaneSession.saveToken(token, submode)) void tellNotKept();
  noteMode();
  if (submode === 'owner') await morvaneSession.refreshRoles();
  void morvanePush.sync();
}

/** Saves which app the user has signed in to, so that the next start opens it. */
function noteMode() {
  const { role } = find(RunningRole);
  if (role) preferences.set(activeModeKey, role === 'customer' ? 'customer' : 'provider');
}

/** Removes shown notifications, since they are for the previous account. */
const forgetNotices = () => void clearNotifications().catch((error: unknown) => console.debug(error));

async function tellNotKept() {
  // The app's texts may not be loaded yet.
  await when(() => 'sign_in_not_kept' in texts.table);
  showMessage(t('sign_in_not_kept'), { type: 'info', toast: true });
}

/** Storage key for the number of notifications that the user has seen. */
export const seenNotificationsKey = 'provider_notifications_seen';
/** Key under which an address is stored if the customer has said that it has no house number. */
export const houselessKey = 'place_without_house';
/** Storage key for the name and phone number in the customer's last loaded profile. */
export const ownContactKey = 'own_contact';
/** Key of the forms that were filled in and not sent yet. */
export const unsentKey = 'unsent';

/**
 * Keys of what the apps store about an account. Each sign-out deletes them. They are listed here because the
 * code that writes them may not be loaded at that moment.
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

/** How a session has ended: `ranOut` if the server has ended it, otherwise the user has signed out. */
export interface End {
  ranOut?: boolean;
}

/**
 * Deletes the account's data on this device. Every sign-out calls this, after the requests that need the old
 * token. Guest id, chosen address and remembered sign-in stay. After an expired session unsent forms stay
 * too.
 */
export function forgetOnDevice({ ranOut = false }: End = {}) {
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

import { modeController } from '#/mode/mode-controller';
import { preferences } from '#/platform/preferences';
import { places } from '#/provider/feature/bottom-nav/places';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { pages } from '#/provider/pages';
import { NotificationHelper } from '#/provider/push/notification-helper';
import { initialLanguageKey } from '#/shared/language/stored-language';
import { updateTokenSoon } from '#/shared/session/device-token';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';

import { PvSplashController } from './pv-splash-controller';

/** Prepares the provider's app. Returns the page to open unless the URL already names another one. */
export async function startProviderApp(isOver: () => boolean = () => false) {
  // Read this before the first `await`, because `modeController.intent` may change while the app waits.
  const { switched } = modeController.intent;
  void find(PvSplashController).getConfigData();
  if (morvaneSession.isLoggedIn) void find(PvUserProfileController).getProviderInfo();
  updateTokenSoon();
  await NotificationHelper.initialize(isOver);
  // After a switch from the customer's app, open the account page: it has the button to switch back.
  if (switched) return pages.root({ pageIndex: places.account });
  const isNew = preferences.flag(initialLanguageKey) !== false;
  return isNew ? pages.language({ fromPage: 'fromOthers' }) : pages.root({});
}

import { modeController } from '#/mode/mode-controller';
import { preferences } from '#/platform/preferences';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { pages } from '#/serviceman/pages';
import { NotificationHelper } from '#/serviceman/push/notification-helper';
import { offeredLanguages } from '#/shared/language/languages';
import { initialLanguageKey } from '#/shared/language/stored-language';
import { updateTokenSoon } from '#/shared/session/device-token';
import { opening } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';
import { waitForConfiguration, side } from '#/shared/side/side';
import { find } from '#/ui/registry';

import { SmSplashController } from './sm-splash-controller';

/**
 * Prepares the serviceman's app and returns the URL of its first page. If a link or a reload has asked for
 * another page, that page opens instead.
 */
export async function startServicemanApp(isOver: () => boolean = () => false) {
  // Read this before the first `await`, because `modeController.intent` may change while the app waits.
  const { page } = modeController.intent;
  // Forget the page that a link or reload has asked for: the user has opened another page since.
  if (page) opening.take('serviceman');
  void find(SmSplashController).getConfigData();
  if (morvaneSession.isLoggedIn) void find(SmUserController).getUserInfo();
  updateTokenSoon();
  await NotificationHelper.initialize(isOver);
  if (page) return pages.sendOtp({});
  const isNew = preferences.flag(initialLanguageKey) !== false && !opening.wanted;
  return isNew && (await hasChoice(isOver)) ? pages.language({ fromPage: 'fromOthers' }) : pages.root({});
}

/**
 * Returns whether servicemen can choose their language. If Morvane offers them only one language, this sets it
 * without asking.
 */
async function hasChoice(isOver: () => boolean) {
  await waitForConfiguration();
  const [only, ...others] = offeredLanguages();
  if (only && others.length === 0 && !isOver()) await side().setLanguage(only, { silent: true });
  return others.length > 0;
}

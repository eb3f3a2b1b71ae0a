import { modeController } from '#/mode/mode-controller';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { pages } from '#/serviceman/pages';
import { NotificationHelper } from '#/serviceman/push/notification-helper';
import { updateTokenSoon } from '#/shared/session/device-token';
import { opening } from '#/shared/session/opening';
import { morvaneSession } from '#/shared/session/session';
import { find } from '#/ui/registry';

import { SmSplashController } from './sm-splash-controller';

/** Prepares the serviceman's app, and gives the page that it opens with when no link or reload asks for another. */
export async function startServicemanApp(isOver: () => boolean = () => false) {
  // Before any wait: who leaves meanwhile may come back for something else.
  const { page } = modeController.intent;
  // The sign-in that a link or a reload asked for has led on to it.
  if (page) opening.take('serviceman');
  void find(SmSplashController).getConfigData();
  if (morvaneSession.isLoggedIn) void find(SmUserController).getUserInfo();
  updateTokenSoon();
  await NotificationHelper.initialize(isOver);
  return page ? pages.sendOtp({}) : pages.root({});
}

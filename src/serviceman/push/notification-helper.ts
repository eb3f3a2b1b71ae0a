import { SmAuthController } from '#/serviceman/feature/auth/sm-auth-controller';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { SmSplashController } from '#/serviceman/feature/splash/sm-splash-controller';
import { hearPushes, type PushTable } from '#/shared/push/hear-pushes';
import type { NotificationBody } from '#/shared/push/notification-body';
import { morvaneRealtime } from '#/shared/realtime/realtime';
import { morvaneSession } from '#/shared/session/session';
import { showDemoResetDialog } from '#/shared/start/demo-reset-dialog';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';

import { isChatShown, pagesFor } from './push-routes';

function leave({ title, body }: NotificationBody) {
  if (!morvaneSession.isLoggedIn) return;
  find(SmAuthController).leave();
  showMessage(body || title, { seconds: 4 });
}

const table: PushTable = {
  pagesFor,
  isChatShown,
  reactions: async () => ({
    reactTo(body) {
      if (body.type === 'logout') leave(body);
      if (body.type === 'demo_reset' && find(SmSplashController).content?.appEnvironment === 'demo')
        showDemoResetDialog();
      return body.type === 'demo_reset';
    },
  }),
  onTap(body) {
    if (body.type !== 'logout') return false;
    leave(body);
    return true;
  },
  zone: () => find(SmUserController).profile.value?.provider?.zoneId,
};

/** The serviceman's side of push messages and of what the server tells while the app is open: no banner, no sound. */
export const NotificationHelper = {
  initialize: async (isOver: () => boolean = () => false) => {
    if (!(await hearPushes('serviceman', table, isOver))) return;
    morvaneRealtime.registerMode('serviceman', () => {});
  },
};

import { signInPage } from '#/customer/feature/auth/redirect';
import { preferences } from '#/platform/preferences';
import { savedAddress } from '#/shared/address/saved-address';
import { hearPushes, type PushTable } from '#/shared/push/hear-pushes';
import { clearSharedData } from '#/shared/session/device-token';
import { navigator } from '#/ui/navigator';

import { CuRealtime } from './cu-realtime';
import { isChatShown, pagesFor } from './push-routes';

const table: PushTable = {
  pagesFor,
  isChatShown,
  reactions: () => import('./push-reactions'),
  onTap({ type }) {
    if (type !== 'logout') return false;
    clearSharedData();
    navigator.replaceAll(signInPage());
    return true;
  },
  isSilent: () => preferences.flag('corben_notification') === false,
  zone: () => savedAddress.read()?.zoneId,
};

/** The customer's side of push messages. */
export const NotificationHelper = {
  initialize: async (isOver: () => boolean = () => false) => {
    if (await hearPushes('customer', table, isOver)) CuRealtime.register();
  },
};

import { PvAuthController } from '#/provider/feature/auth/pv-auth-controller';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { hearPushes, type PushTable } from '#/shared/push/hear-pushes';
import { find } from '#/ui/registry';

import { isChatShown, pagesFor } from './push-routes';
import { PvRealtime } from './pv-realtime';

const table: PushTable = {
  pagesFor,
  isChatShown,
  reactions: () => import('./push-reactions'),
  onTap({ type }) {
    if (type !== 'logout') return false;
    find(PvAuthController).signOut();
    return true;
  },
  zone: () => find(PvUserProfileController).providerInfo?.zoneId,
};

/** The provider's side of push messages. */
export const NotificationHelper = {
  initialize: async (isOver: () => boolean = () => false) => {
    if (await hearPushes('provider', table, isOver)) PvRealtime.register();
  },
};

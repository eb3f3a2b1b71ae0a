import { pages } from '#/provider/pages';
import { hearPushes } from '#/shared/push/hear-pushes';

import { pageFor } from './push-routes';
import { PvRealtime } from './pv-realtime';

export const pushTable = {
  pageFor,
  home: pages.root({ pageIndex: 0 }),
  reactions: () => import('./push-reactions'),
};

/** Setup of push messages and live events for the provider's app. */
export const NotificationHelper = {
  initialize: async (isOver?: () => boolean) => {
    if (await hearPushes(pushTable, isOver)) PvRealtime.register();
  },
};

import { pages } from '#/provider/pages';
import { hearPushes } from '#/shared/push/hear-pushes';

import { pageFor } from './push-routes';
import { PvRealtime } from './pv-realtime';

export const pushTable = {
  pageFor,
  home: pages.root({ pageIndex: 0 }),
  reactions: () => import('./push-reactions'),
};

/** The provider's side of push messages. */
export const NotificationHelper = {
  initialize: async (isOver?: () => boolean) => {
    if (await hearPushes(pushTable, isOver)) PvRealtime.register();
  },
};

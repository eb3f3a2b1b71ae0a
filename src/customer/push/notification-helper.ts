/*
 * Ties push messages to the customer's pages, reactions and notification setting, and registers
 * for realtime events only once hearPushes has resolved to a truthy value.
 */
import { pages } from '#/customer/pages';
import { preferences } from '#/platform/preferences';
import { hearPushes } from '#/shared/push/hear-pushes';

import { CuRealtime } from './cu-realtime';
import { pageFor } from './push-routes';

const table = {
  pageFor,
  home: pages.home({}),
  reactions: () => import('./push-reactions'),
  // Only an explicit false silences pushes; undefined doesn't.
  isSilent: () => preferences.flag('corben_notification') === false,
};

export const NotificationHelper = {
  initialize: async (isOver?: () => boolean) => {
    if (await hearPushes(table, isOver)) CuRealtime.register();
  },
};

import { PvApiClient } from '#/provider/api/api-client';
import { failures } from '#/provider/api/failures';
import { PvNotificationController } from '#/provider/feature/notification/pv-notification-controller';
import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { setLanguage } from '#/provider/feature/splash/set-language';
import type { Side } from '#/shared/side/side';
import { find } from '#/ui/registry';

import { pages } from './pages';

/** What the screens that all sides share need to know of the provider's. */
export const providerSide: Side = {
  role: 'provider',
  api: '/api/v1/provider',
  userType: 'provider-admin',
  prices: { gap: ' ', short: 'units' },
  failures,
  links: {
    signIn: () => pages.signIn({}),
    terms: () => pages.termsAndConditions({}),
    chats: () => pages.chats({}),
    chat: (channelId) => pages.chat({ channelId }),
  },
  payments: {
    payer: async () => (await import('#/provider/feature/dues/payer')).payer(),
    afterPayment: async (result, note) =>
      (await import('#/provider/feature/dues/after-payment')).afterPayment(result, note),
  },
  notifications: {
    path: '/api/v1/provider/push-notifications?limit=20',
    markSeen: (total) => find(PvNotificationController).markSeen(total),
  },
  setLanguage,
  client: () => find(PvApiClient),
  settings: () => find(PvSplashController),
};

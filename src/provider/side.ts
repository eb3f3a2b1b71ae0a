/*
 * Describes the provider's app to the shared code, which reads paths, links, rights and
 * controllers from this one object instead of importing them. Most members are functions, so
 * controllers are looked up when they are needed and not while this module loads.
 */
import { PvApiClient } from '#/provider/api/api-client';
import { configuration } from '#/provider/api/configuration';
import { PvUserProfileController } from '#/provider/feature/profile/pv-user-profile-controller';
import { PvSplashController } from '#/provider/feature/splash/pv-splash-controller';
import { rememberSignInPage } from '#/shared/auth/sign-in-pages';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import type { Side } from '#/shared/side/side';
import { workerFailures } from '#/shared/side/worker-failures';
import { workersLanguage } from '#/shared/side/workers-language';
import { find } from '#/ui/registry';

import { pages } from './pages';

/** URLs, permissions and other settings of the provider's app. The code in `shared/` reads them. */
export const providerSide: Side = {
  role: 'provider',
  api: '/api/v1/provider',
  userType: 'provider-admin',
  prices: { gap: ' ', short: 'units' },
  // Undefined as long as the provider's profile is missing.
  zone: () => find(PvUserProfileController).providerInfo?.zoneId,
  failures: workerFailures,
  pages,
  links: {
    signIn: () => pages.signIn({}),
    // Goes through rememberSignInPage because the verification page is guarded by
    // onlyWhereSignInBegan; a bare URL would skip that step.
    code: ({ identity: { kind, value }, session }) =>
      rememberSignInPage(pages.verification({ identity: value, kind, session })),
    newPassword: (proof) => pages.changePassword({ proof }),
    crmJob: (id) => pages.crmJob({ id }),
    suggestions: () => pages.suggestedServices({}),
    editBooking: (kind, id) => pages.editBooking({ kind, id }),
  },
  payments: {
    // The code for dues is imported only when a payment needs it, as is the offer sheet below.
    payer: async () => (await import('#/provider/feature/dues/payer')).payer(),
    afterPayment: async (result, note) =>
      (await import('#/provider/feature/dues/after-payment')).afterPayment(result, note),
  },
  notifications: {
    path: '/api/v1/provider/push-notifications?limit=20',
    markSeen: (total) => find(UnseenNotifications).markSeen(total),
  },
  checkChatPlan: () => find(PvUserProfileController).checkAvailableFeatureInSubscriptionPlan('chat'),
  makeOffer: async (conversation) =>
    (await import('#/provider/feature/crm/home/offer-sheet')).openOfferSheet(conversation),
  business: () => find(PvUserProfileController).providerInfo,
  workRights() {
    const { providerCanCancelBooking, providerCanEditBooking } = configuration();
    // A missing setting counts differently for the two rights: cancelling is allowed unless it is
    // false, editing only if it is true. Empty settings thus give cancel true and edit false.
    return { cancel: providerCanCancelBooking !== false, edit: providerCanEditBooking === true };
  },
  suggestions: {
    send: '/api/v1/provider/service-request',
    list: '/api/v1/provider/service-request?limit=50&offset=1&status=all',
  },
  setLanguage: workersLanguage(() => find(PvUserProfileController).getProviderInfo()),
  // Looked up on each call, so no caller gets a client kept here from before.
  client: () => find(PvApiClient),
  settings: () => find(PvSplashController),
};

/*
 * Gives the shared screens their way to the serviceman's API, pages, rights and controllers.
 * Controllers are looked up inside functions, so loading this module creates none of them, and
 * each call sees the current state.
 */
import { SmApiClient } from '#/serviceman/api/api-client';
import { configuration } from '#/serviceman/api/configuration';
import { SmUserController } from '#/serviceman/feature/profile/sm-user-controller';
import { SmSplashController } from '#/serviceman/feature/splash/sm-splash-controller';
import { rememberSignInPage } from '#/shared/auth/sign-in-pages';
import { UnseenNotifications } from '#/shared/notification/unseen-notifications';
import type { Side } from '#/shared/side/side';
import { workerFailures } from '#/shared/side/worker-failures';
import { workersLanguage } from '#/shared/side/workers-language';
import { find } from '#/ui/registry';

import { pages } from './pages';

/** Everything in which the serviceman's app differs from the others, for the screens that all roles share. */
export const servicemanSide: Side = {
  role: 'serviceman',
  api: '/api/v1/serviceman',
  userType: 'provider-serviceman',
  prices: { gap: ' ', short: 'units' },
  // Undefined until the profile has been loaded, or when it names no provider.
  zone: () => find(SmUserController).profile.value?.provider?.zoneId,
  failures: workerFailures,
  pages,
  links: {
    signIn: () => pages.signIn({}),
    // The verification page is guarded by `onlyWhereSignInBegan`, so its address is passed through
    // `rememberSignInPage` before it is handed out.
    code: ({ identity: { kind, value }, session }) =>
      rememberSignInPage(pages.verification({ identity: value, kind, session })),
    newPassword: (proof) => pages.changePassword({ proof }),
    editBooking: (kind, id) => pages.editBooking({ kind, id }),
  },
  // Servicemen receive payments but never pay, so these functions do nothing.
  payments: { payer: async () => undefined, afterPayment: async () => undefined },
  notifications: {
    path: '/api/v1/serviceman/push-notifications?limit=20',
    markSeen: (total) => find(UnseenNotifications).markSeen(total),
  },
  // The two rights treat missing values differently. Cancelling is allowed unless the
  // configuration or the booking says false, while editing needs true from both. With neither
  // value set, he can cancel but not edit. A booking with at least one entry in `repeats` can't be
  // edited, whatever the settings say.
  workRights(booking) {
    const { servicemanCanCancelBooking, servicemanCanEditBooking } = configuration();
    // Servicemen can't edit a whole series of visits; only the business can.
    const isSeries = Boolean(booking?.repeats?.length);
    return {
      cancel: servicemanCanCancelBooking !== false && booking?.providerServicemanCanCancelBooking !== false,
      edit:
        !isSeries && servicemanCanEditBooking === true && booking?.providerServicemanCanEditBooking === true,
    };
  },
  setLanguage: workersLanguage(() => find(SmUserController).getUserInfo()),
  client: () => find(SmApiClient),
  settings: () => find(SmSplashController),
};

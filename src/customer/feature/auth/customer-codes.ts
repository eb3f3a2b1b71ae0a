/*
 * Ties the shared one-time code logic to the customer side, looking services up only when a member
 * is called.
 */
import { ApiChecker } from '#/customer/api/api-checker';
import { ApiClient, guestIdKey } from '#/customer/api/api-client';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { configuration } from '#/customer/helper/configuration';
import { preferences } from '#/platform/preferences';
import type { CodeSide } from '#/shared/auth/one-time-codes';
import { find } from '#/ui/registry';

const patience = 5000;

/** How customers get and prove one-time codes. */
export const customerCodes: CodeSide = {
  client: () => find(ApiClient),
  userType: 'customer',
  configuration,
  // Settles with whichever comes first, so a configuration that is still missing after 5000 ms no
  // longer holds up the caller.
  configured: () =>
    Promise.race([
      find(SplashController).untilConfigured(),
      new Promise((goOn) => setTimeout(goOn, patience)),
    ]),
  guestId: () => preferences.text(guestIdKey) ?? '',
  checkApi: ApiChecker.checkApi,
};

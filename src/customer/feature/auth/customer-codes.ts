import { ApiClient, guestIdKey } from '#/customer/api/api-client';
import { configuration } from '#/customer/helper/configuration';
import { preferences } from '#/platform/preferences';
import type { CodeSide } from '#/shared/auth/one-time-codes';
import { find } from '#/ui/registry';

/** How customers get and prove one-time codes. */
export const customerCodes: CodeSide = {
  client: () => find(ApiClient),
  userType: 'customer',
  configuration,
  guestId: () => preferences.text(guestIdKey) ?? '',
};

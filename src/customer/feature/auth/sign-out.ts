import { ApiClient } from '#/customer/api/api-client';
import { audience } from '#/customer/api/audience';
import { savedAddress } from '#/customer/common/saved-address';
import { signedOut } from '#/mode/account';
import { preferences } from '#/platform/preferences';
import { signOutOfSocialMedia } from '#/platform/social-sign-in';
import type { Answer } from '#/shared/api/answer';
import { database } from '#/shared/store/database';
import { find } from '#/ui/registry';

/**
 * Forgets the customer's account on this device; `response` is the answer that caused it, if one did. The guest id, the
 * place and the remembered sign-in stay.
 */
export function clearSharedData(response?: Answer) {
  // Leaves with the old token, which is gone a few lines below.
  void find(ApiClient).postData('/api/v1/customer/update/fcm-token', { _method: 'put', fcm_token: '@' });
  void database.forget(audience());
  const address = savedAddress.read();
  if (address) {
    const zoneId = response?.code === 'zone_404' ? '' : address.zoneId;
    savedAddress.write({ ...address, contactPersonName: '', contactPersonNumber: '', zoneId });
  }
  void signOutOfSocialMedia().catch((error: unknown) => console.debug('Error: ', error));
  preferences.remove('referred_bottom_sheet');
  preferences.remove('corben_search_history');
  signedOut();
}

/*
 * Sends the zone and address book requests and returns the answers unjudged: `LocationController`
 * checks for success and parses the content. Address requests carry the guest id, the zone lookup
 * doesn't.
 */
import { ApiClient, neutralHeaders } from '#/customer/api/api-client';
import type { Position } from '#/platform/position';
import { AddressModel } from '#/shared/address/address-model';
import { path } from '#/shared/api/path';
import { guestId } from '#/shared/session/guest-id';
import { find } from '#/ui/registry';

export class LocationRepo {
  private readonly apiClient = find(ApiClient);

  getZone({ latitude, longitude }: Position) {
    return this.apiClient.getData(
      path`/api/v1/customer/config/get-zone-id?lat=${latitude}&lng=${longitude}`,
      neutralHeaders,
    );
  }

  /**
   * Makes a single request with a limit of 100, so searches by id see only the entries in that
   * answer.
   */
  getAddressList() {
    return this.apiClient.getData(path`/api/v1/customer/address?limit=100&offset=1&guest_id=${guestId()}`);
  }

  addAddress(address: AddressModel) {
    return this.apiClient.postData(
      path`/api/v1/customer/address?guest_id=${guestId()}`,
      AddressModel.toJson(address),
    );
  }

  /**
   * `id` selects the entry, because a form's address may have no id of its own when it is sent
   * again.
   */
  updateAddress(address: AddressModel, id: string) {
    return this.apiClient.putData(
      path`/api/v1/customer/address/${id}?guest_id=${guestId()}`,
      AddressModel.toJson(address),
    );
  }

  /**
   * Posts with `_method` set to delete, so the guest id travels in the body.
   */
  deleteAddress(id: string) {
    return this.apiClient.postData(path`/api/v1/customer/address/${id}`, {
      _method: 'delete',
      guest_id: guestId(),
    });
  }
}

import { ApiClient } from '#/customer/api/api-client';
import { AddressModel } from '#/customer/common/address-model';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { AppConstants } from '#/customer/util/app-constants';
import type { Position } from '#/platform/position';
import { path } from '#/shared/api/path';
import { find, register } from '#/ui/registry';

const guestId = () => find(SplashController).getGuestId();

/** Zones and the customer's address book. */
export class LocationRepo {
  constructor(private readonly apiClient: ApiClient) {}

  getZone({ latitude, longitude }: Position) {
    return this.apiClient.getData(
      path`/api/v1/customer/config/get-zone-id?lat=${latitude}&lng=${longitude}`,
      AppConstants.configHeader,
    );
  }

  getAddressList() {
    return this.apiClient.getData(path`/api/v1/customer/address?limit=100&offset=1&guest_id=${guestId()}`);
  }

  addAddress(address: AddressModel) {
    return this.apiClient.postData(
      path`/api/v1/customer/address?guest_id=${guestId()}`,
      AddressModel.toJson(address),
    );
  }

  updateAddress(address: AddressModel, id: string) {
    return this.apiClient.putData(
      path`/api/v1/customer/address/${id}?guest_id=${guestId()}`,
      AddressModel.toJson(address),
    );
  }

  deleteAddress(id: string) {
    return this.apiClient.postData(path`/api/v1/customer/address/${id}`, {
      _method: 'delete',
      guest_id: guestId(),
    });
  }
}

register(LocationRepo, () => new LocationRepo(find(ApiClient)), { keepAtSignOut: true });

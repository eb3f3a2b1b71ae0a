import type { AddressModel } from '#/customer/common/address-model';
import { LocationController } from '#/customer/feature/location/location-controller';
import { knownPlace } from '#/customer/feature/map-pick/known-place';
import { PhoneVerificationHelper } from '#/customer/helper/phone-verification-helper';
import { AddressForm } from '#/shared/address/address-form';
import { PointPicker } from '#/shared/map/point-picker';
import { find } from '#/ui/registry';

/** A form of its own for each opening: nothing stays from the one before. */
export function openAddressForm(edited: AddressModel | undefined, fromCheckout: boolean) {
  const locations = find(LocationController);
  const start = knownPlace(edited) ?? locations.startOfMap();
  const contactPersonNumber = edited?.contactPersonNumber || locations.contactPerson().contactPersonNumber;
  return new AddressForm({
    picker: new PointPicker(locations.mapPoint({ start: edited, fromCheckout }), start),
    address: edited && { ...edited, contactPersonNumber },
    dialCode: PhoneVerificationHelper.configuredDialCode(),
  });
}

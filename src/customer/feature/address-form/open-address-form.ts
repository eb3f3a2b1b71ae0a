/*
 * Builds the form in which a customer writes or corrects an address, together with the picker that
 * gives it a point on the map.
 */
import type { AddressModel } from '#/customer/common/address-model';
import { LocationController } from '#/customer/feature/location/location-controller';
import { placePicker } from '#/customer/feature/map-pick/place-picker';
import { PhoneVerificationHelper } from '#/customer/helper/phone-verification-helper';
import { AddressForm } from '#/shared/address/address-form';
import { find } from '#/ui/registry';

/** A form of its own for each opening: nothing stays from the one before. */
export function openAddressForm(edited: AddressModel | undefined, fromCheckout: boolean) {
  const locations = find(LocationController);
  // `||` also skips an empty number, so an address saved with '' opens with the contact person's
  // number.
  const contactPersonNumber = edited?.contactPersonNumber || locations.contactPerson().contactPersonNumber;
  return new AddressForm({
    picker: placePicker({ start: edited, fromCheckout }),
    address: edited && { ...edited, contactPersonNumber },
    dialCode: PhoneVerificationHelper.configuredDialCode(),
  });
}
